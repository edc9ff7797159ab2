/*
 * Turns the difficulty of an operation into the colours, the chest and the bells that stand for
 * it. The colours and bells are worked out from the number behind the difficulty, so a new order
 * in that enum changes both.
 */
namespace Game;

/// <summary>The colours, the chest and the number of bell icons for each difficulty of an operation.</summary>
public static class OpeartionElementReference
{
    static readonly ButtonLook[] faces =
    [
        Face("#5FD6A0", "#23895F", "#135640", "#C9FFE6", "#0D4130"),
        Face("#62A8FF", "#2C5BD2", "#1B3A92", "#CFE4FF", "#16307C"),
        Face("#B78BFF", "#6A3BD0", "#44238E", "#EADCFF", "#37197A"),
        Face("#FF7F8E", "#C02A58", "#7E1740", "#FFD6DC", "#681034"),
    ];

    /// <summary>
    /// A number outside the table takes the nearest end: 7 would get the fourth look.
    /// </summary>
    public static ButtonLook GetFace(OperationDifficulty difficulty) => faces[Math.Clamp((int)difficulty, 0, faces.Length - 1)];

    public static string GetLootbox(OperationDifficulty difficulty) => $"CallChest_{difficulty}";

    public static Icon GetChestIcon(OperationDifficulty difficulty) => Icon.Of(GetLootbox(difficulty));

    public static int GetBells(OperationDifficulty difficulty) => (int)difficulty + 1;

    static ButtonLook Face(string top, string foot, string lip, string edge, string line) =>
        new(Color.Hex(top), Color.Hex(foot), Color.Hex(lip), Color.Hex(edge), Color.Hex(line));
}
