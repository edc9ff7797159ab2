/*
 * Builds the widgets of the possible loot dialog and stores them in the fields that Setup later
 * fills. From top to bottom these are the world's name, a row of numbers, the grid of weapons and
 * the close button.
 */
namespace Game;

public sealed partial class MenuPossibleLootPopup
{
    /// <summary>
    /// MaxWeapons is calculated from this, so changing it changes the number of weapons shown as
    /// well as the grid.
    /// </summary>
    const int CellsPerRow = 4;

    const float Padding = 34;

    public Label labelWorldName;
    public Label labelLootLevel;
    public Label labelXp;
    public Rect blockPassXp;
    public Label labelPassXp;

    public Rect blockWeapons;
    public Rect rowsWeapons;
    public Button closeButton;

    public static readonly Template<MenuPossibleLootPopup> Template = Dialog<MenuPossibleLootPopup>((possible, card) =>
    {
        possible.labelWorldName = card.Label(TextLook.PopupTitle);
        var numbers = card.Row(gap: 44);
        possible.labelLootLevel = numbers.Pair("loot_level", TextLook.Number with { Size = 72, Color = Theme.Power });
        (_, possible.labelXp) = Gain("Experience");
        (possible.blockPassXp, possible.labelPassXp) = Gain("SeasonStar");

        var block = possible.blockWeapons = card.Column(gap: Padding).Padded(Padding);
        block.Object.Add<WellFace>().Corner = Theme.PanelCorner;
        block.Text("possible_weapons", TextLook.QuietText);
        possible.rowsWeapons = block.Grid(PossibleLootWeaponCell.Size, PossibleLootWeaponCell.Size, columns: CellsPerRow);

        possible.closeButton = card.CloseButton(possible.OnExitButton);
        // The weapon cells show their names through Popover.Instance, so the dialog brings a
        // popover with it.
        possible.Rect.Part(Popover.Template);
        possible.scaleLaterObjects = [numbers, block, possible.closeButton.Rect];

        (Rect, Label) Gain(string look)
        {
            // Icon and number share one row, which is returned with the label so that Setup can
            // hide both together.
            var gain = numbers.Row(gap: 6);
            gain.Icon(Icon.Of(look), 110);
            return (gain, gain.Label(TextLook.BigNumber with { Size = 72 }));
        }
    }, Theme.PopupWidth);
}
