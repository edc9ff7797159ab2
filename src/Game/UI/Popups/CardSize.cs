/*
 * Recomputes the card's size and scale on enabling and in every late frame, so it follows changes
 * of the window or the content.
 */
namespace Game;

/// <summary>Fits a popup's card into the window. If the window is wide and high enough, the card's texts become larger.</summary>
public sealed class CardSize : Component
{
    const float Above = 196, Below = 100;
    const float WideSides = 84, NarrowSides = 40;

    const float LargestScale = 1.2f;

    const float LeastPictureHeight = 820;

    public Rect? picture;

    protected override void Enabled() => Place();

    protected override void LateFrame() => Place();

    void Place()
    {
        var (frame, window) = (this.Rect, Screen.WindowSize.X);
        var isWide = window >= Theme.WideWindow;
        var room = Screen.Size - new Vector2(2 * (isWide ? WideSides : NarrowSides), Above + Below);
        // If the picture's column needs 180 units besides the picture, a room 1100 high gives 1100
        // / (820 + 180) = 1.1.
        var scale = isWide && picture != null ? room.Y / (LeastPictureHeight + OtherHeight(picture)) : 1;
        // The inner clamp keeps the upper limit at 1 or more, so the card is never scaled below 1.
        scale = Math.Clamp(scale, 1, Math.Clamp((window - 2 * WideSides) / room.X, 1, LargestScale));
        frame.Object.LocalScale = new(scale);
        (frame.Size, frame.AnchoredPosition) = (new(room.X, room.Y / scale), new(0, (Below - Above) / 2));
    }

    static float OtherHeight(Rect picture) => picture.Parent!.Layout!.PreferredSize(axis: 1) - picture.Height;
}
