namespace Game;

public sealed partial class FloatingErrorText
{
    const float SidePadding = 44;

    /// <summary>The label that shows the message. If null, the first label in this object's tree is used.</summary>
    public Label? label;

    public WellFace? ground;

    public static readonly Template<FloatingErrorText> Template = Recipe.Of<FloatingErrorText>((message, root) =>
    {
        root.Pin(Align.Center).Size = new(900, 100);
        root.Object.Add<OwnOrder>().Order = 100;
        // A long message grows upwards, so that it doesn't cover the element below it.
        var line = root.Row().Padded(SidePadding, 12).Pin(Align.Bottom);
        message.ground = line.Object.Add<WellFace>();
        message.ground.Corner = Theme.ButtonCorner;
        message.ground.Strength = 1;
        message.ground.TakesPointer = false;
        message.label = line.Label(TextLook.Number with { Size = 66 });
        message.floatTextAppearSfx = ContentLibrary.Game.Get<SoundEffect>("Refused");
    });
}
