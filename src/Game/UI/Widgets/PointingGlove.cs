namespace Game;

/// <summary>The agency's white glove, which taps what the player should press.</summary>
public sealed class PointingGlove : Component
{
    const float Size = 900, ComeSeconds = 0.3f, StartDistance = 700, TapEvery = 1.2f, TapSeconds = 0.22f, TapDistance = 130, HandRoom = 640;

    /// <summary>The angle from which the hand comes, in degrees: 0 is from straight below, 90 from the side.</summary>
    const float Lean = 38, LeanFromAbove = 158;

    /// <summary>The angle for a target near the foot of the window, where a hand from below would be out of sight.</summary>
    const float LeanAtFoot = 102;

    const float FootHeight = 330;

    /// <summary>Where the finger touches its target: 0 is the middle, 1 the edge.</summary>
    const float TouchX = 0.72f, TouchY = -0.45f;

    /// <summary>Where the fingertip is in the picture of the glove: 0 is the middle, 1 the edge.</summary>
    const float TipX = 0.14f, TipY = 0.93f;

    const float RingSeconds = 0.6f, RingSize = 300, RingWidth = 10;

    /// <summary>Whether the hand comes from above, so that it does not cover the elements beside and below the target.</summary>
    public bool ComesFromAbove;

    public Image glove = null!;
    public Image innerRing = null!;
    public Image outerRing = null!;

    Rect? target;
    float secondsShown;
    bool hasTapped;

    public static readonly Template<PointingGlove> Template = Recipe.Of<PointingGlove>((pointing, root) =>
    {
        root.Pin(Align.Center).Size = default;
        root.Object.Add<OwnOrder>().Order = 200;
        var group = root.Object.Add<CanvasGroup>();
        group.IgnoresParents = true;
        group.BlocksPointer = false;
        group.Interactable = false;
        pointing.outerRing = Ring();
        pointing.innerRing = Ring();
        pointing.glove = root.Icon(Icon.Of("GuideGlove"), Size);
        root.Object.Active = false;

        Image Ring()
        {
            var ring = root.Child().Pin(Align.Center).Object.Add<Image>();
            (ring.Shape, ring.TakesPointer) = (QuadShape.Arc, false);
            return ring;
        }
    });

    /// <summary>Null hides the glove.</summary>
    public void PointAt(Rect? at)
    {
        if (at != target) secondsShown = 0;
        target = at;
        Object.Active = at != null;
    }

    protected override void LaidOut()
    {
        if (!target.Exists()) return;
        secondsShown += Time.RealDelta;
        // The hand comes from the nearer side of the window. If the target is too close to that side, the hand comes from the other side.
        var middle = target.ToScreen((target.Min + target.Max) / 2);
        var side = middle.X < Screen.Width / 2 ? -1 : 1;
        if (MathF.Min(middle.X - Screen.WindowLowest.X, Screen.WindowHighest.X - middle.X) < HandRoom) side = -side;
        var touched = (target.Min + target.Max) / 2 + (target.Max - target.Min) / 2 * new Vector2(TouchX * side, ComesFromAbove ? -TouchY : TouchY);
        Object.Position = target.Object.TransformPoint(new(touched, 0));
        var remaining = 1 - Ease.OutCubic.Evaluate(MathF.Min(secondsShown / ComeSeconds, 1));
        var tap = (secondsShown - ComeSeconds) % TapEvery;
        var drawnBack = secondsShown < ComeSeconds ? 0 : 1 - MathF.Abs(Math.Clamp(tap / TapSeconds, 0, 2) - 1);
        Tap(secondsShown > ComeSeconds && tap >= TapSeconds, tap - TapSeconds);

        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(ComesFromAbove ? LeanFromAbove : middle.Y < FootHeight ? LeanAtFoot : Lean) * side);
        var offset = (StartDistance * remaining + TapDistance * drawnBack) * new Vector2(sin, -cos);
        var tip = new Vector2(TipX * side, TipY) * Size / 2;
        var turned = new Vector2(tip.X * cos - tip.Y * sin, tip.X * sin + tip.Y * cos);
        glove.Object.LocalEulerAngles = new(0, 0, float.RadiansToDegrees(MathF.Atan2(sin, cos)));
        glove.Object.LocalScale = new(side, 1, 1);
        glove.Rect.AnchoredPosition = offset - turned;
    }

    void Tap(bool isDown, float ago)
    {
        // Only the first tap is heard, because a sound every second would annoy the player.
        if (isDown && !hasTapped && secondsShown < ComeSeconds + TapEvery) SceneReferences.MenuSounds.clickFastDown?.Play();
        hasTapped = isDown;
        Show(innerRing, ago);
        Show(outerRing, ago - 0.12f);

        void Show(Image ring, float seconds)
        {
            var share = Math.Clamp(seconds / RingSeconds, 0, 1);
            var size = RingSize * Ease.OutQuad.Evaluate(share);
            (ring.Rect.Size, ring.Count) = (new(size), RingWidth);
            ring.Color = Color.White.WithAlpha(isDown ? 1 - share : 0);
        }
    }
}
