namespace Game;

public sealed partial class FloatingErrorText
{
    /// <summary>The first label below when not said.</summary>
    public Label? label;

    public static readonly Template<FloatingErrorText> Template = Recipe.Of<FloatingErrorText>((message, root) =>
    {
        root.Pin(Align.Center).Size = new(900, 100);
        root.Object.Add<OwnOrder>().Order = 100;
        message.label = root.Label(TextLook.Number with { Size = 66 });
        message.floatTextAppearSfx = ContentLibrary.Game.Get<SoundEffect>("Refused");
    });
}
