namespace Game;

/// <summary>Fits a popup's card into the window. In a wide window the card's content may be larger.</summary>
public sealed class CardSize : Component
{
    const float Above = 196, Below = 100;
    const float LeastWideWindow = 1600, WideSides = 84, NarrowSides = 40;

    /// <summary>The largest scale of a card's content.</summary>
    const float Largest = 1.2f;

    /// <summary>The least height of the card's picture, in canvas units.</summary>
    const float LeastPicture = 820;

    /// <summary>The picture fills the rest of the card.</summary>
    public Rect? picture;

    protected override void Enabled() => Place();

    protected override void LateFrame() => Place();

    void Place()
    {
        var (frame, window) = (this.Rect, Screen.WindowSize.X);
        var isWide = window >= LeastWideWindow;
        var room = Screen.Size - new Vector2(2 * (isWide ? WideSides : NarrowSides), Above + Below);
        var times = isWide && picture != null ? room.Y / (LeastPicture + OtherHeight(picture)) : 1;
        times = Math.Clamp(times, 1, Math.Clamp((window - 2 * WideSides) / room.X, 1, Largest));
        frame.Object.LocalScale = new(times);
        (frame.Size, frame.AnchoredPosition) = (new(room.X, room.Y / times), new(0, (Below - Above) / 2));
    }

    static float OtherHeight(Rect picture) => picture.Parent!.Layout!.PreferredSize(axis: 1) - picture.Height;
}
