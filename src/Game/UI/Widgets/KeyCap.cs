/*
 * Draws a key from three layers and writes its name on top. AddTo creates the cap and its label,
 * NameOf supplies the text, and Paint reads the key's state to place the upper face.
 */
namespace Game;

/// <summary>A picture of a key on the keyboard. It sinks while the player holds that key down.</summary>
public sealed class KeyCap : Graphic
{
    const float Height = 118, Lip = 14;

    static readonly Color side = Color.Hex("#7C86C4"), foot = Color.Hex("#DDE2FA");

    public Key Key;
    Label name = null!;

    public KeyCap() => TakesPointer = false;

    protected override void Enabled()
    {
        base.Enabled();
        // The player may have changed the keyboard layout.
        name.Text = NameOf(Key);
    }

    public override void Paint(CanvasPainter painter)
    {
        var (size, corner) = (painter.Size, painter.Size.Y * 0.25f);
        // A held key moves the face down by 9.8 of the 14 that the side shows, so a rim of 4.2
        // remains.
        var sunk = Input.IsDown(Key) ? Lip * 0.7f : 0;
        painter.Shadow(size, corner, drop: Lip + 4, 0.5f * Color.A);
        // The side is painted before the face, which covers all of it but the lower rim.
        painter.Box(new(0, -Lip), size, Tone(side), corner);
        painter.Box(new(0, -sunk), size, Color, Tone(foot), corner, Color, 4);
    }

    /// <summary>
    /// Letters go through Input, so they can follow the keyboard layout. Digits are counted from
    /// D0: D7 gives "7".
    /// </summary>
    public static string NameOf(Key key) => key switch
    {
        Key.Escape => "Esc",
        >= Key.A and <= Key.Z => Input.Letters(key),
        >= Key.D0 and <= Key.D9 => $"{key - Key.D0}",
        _ => $"{key}",
    };

    internal static void AddTo(Rect place, Key key)
    {
        var name = NameOf(key);
        // Names of four or more characters get a cap of 472, while "Esc" still fits the square one
        // of 118. The width is chosen only here.
        var rect = place.Child().Sized(name.Length > 3 ? 4 * Height : Height, Height);
        var cap = rect.Object.Add<KeyCap>();
        (cap.Key, cap.name) = (key, rect.Label(new(Typeface.Loud, name.Length > 1 ? Height * 0.46f : Height * 0.6f, Theme.Ink), name));
    }
}

public static class KeyCaps
{
    extension(Rect rect)
    {
        public void KeyCap(Key key) => Game.KeyCap.AddTo(rect, key);
    }
}
