/*
 * Keeps a bobbing arrow above one element, which PointAt chooses; LateFrame places it anew each
 * time, so it follows an element that moves.
 */
namespace Game;

/// <summary>Nods above an element that the player should press.</summary>
public sealed class PointingFinger : Component
{
    const float Size = 150, Above = 40, Nod = 34, NodSeconds = 0.45f;

    public static PointingFinger AddTo(Rect screen)
    {
        var place = screen.Child(nameof(PointingFinger)).Sized(Size, Size).Loose();
        var mark = place.Sign(Sign.Down, Size);
        (mark.Color, mark.TakesPointer) = (Theme.Power, false);
        return place.Object.Add<PointingFinger>();
    }

    Rect? element;

    /// <summary>None puts it away.</summary>
    public void PointAt(Rect? at)
    {
        element = at;
        Object.Active = at != null;
    }

    protected override void LateFrame()
    {
        if (!element.Exists()) return;
        // The absolute sine swings between 0 and 34 and repeats every 0.9 seconds, twice
        // NodSeconds.
        var nod = MathF.Abs(MathF.Sin(Time.RealNow * MathF.PI / 2 / NodSeconds)) * Nod;
        // Works in the element's own coordinates: the arrow's middle is 115 to 149 above the upper
        // edge.
        Object.Position = element.Object.TransformPoint(new((element.Min.X + element.Max.X) / 2, element.Max.Y + Size / 2 + Above + nod, 0));
    }
}
