namespace Game;

/// <summary>A world, or the areas of an episode, as a dark shape under a lock that springs open; beside it the one before.</summary>
public sealed class WorldUnlockElement : Component
{
    const float WorldSize = 1180, PreviousSize = 420, TraySize = 560, LockSize = 420, BeamsSize = 2600;
    const float ShakeSeconds = 0.6f, FallSeconds = 0.4f, FillSeconds = 0.35f;

    public Image icon = null!;
    public Image silhouette = null!;
    public Image previousIcon = null!;
    public Rect previous = null!;
    public Image lockCover = null!;
    public RaysGround beams = null!;
    public Confetti paper = null!;
    public InterfaceAnimator animator = null!;

    Action onUnlockFinished = static () => { };

    public static readonly Template<WorldUnlockElement> Template = Recipe.Of<WorldUnlockElement>((element, root) =>
    {
        root.Pin(Align.Center).Size = new(WorldSize);
        element.beams = root.Rays(BeamsSize);
        element.silhouette = root.Icon(null, WorldSize);
        (element.silhouette.Flat, element.silhouette.Color) = (1, Theme.WellFoot);
        element.icon = root.Icon(null, WorldSize);
        element.icon.Fill = ImageFill.Vertical;
        element.lockCover = root.Icon(Icon.Of("Lock"), LockSize);
        element.animator = root.Object.Add<InterfaceAnimator>().State("Locked", () => Tween.Sequence(element)).State("Unlock", element.Unlock);
    });

    public void Setup(bool isEpisode)
    {
        var world = isEpisode ? EpisodeController.GetEpisodeConfig().areas[0].type : WorldController.GetSelectedWorldType();
        icon.Icon = silhouette.Icon = Icon.Of(world);
        icon.FillAmount = 0;
        (lockCover.Object.Active, lockCover.Rect.AnchoredPosition, lockCover.Color) = (true, default, Color.White);
        beams.Object.LocalScale = default;
    }

    /// <param name="callback">called when it stands there unlocked</param>
    public void PlayUnlockAnimation(Action callback, float delay)
    {
        onUnlockFinished = callback;
        AfterReal(delay, () => animator.Play("Unlock"));
    }

    Tween Unlock() => Tween.Sequence(animator)
        .Append(lockCover.Object.ShakeTurn(new(0, 0, 24), ShakeSeconds))
        .Append(lockCover.Rect.AnchorBy(new(0, -900), FallSeconds).With(Ease.InBack))
        .Join(lockCover.FadeTo(0, FallSeconds))
        .Join(icon.FillTo(1, FillSeconds))
        .Join(beams.Rect.ScaleTo(1, FillSeconds).With(Ease.OutQuint))
        .Append(Object.PunchScale(new(0.06f), FillSeconds, 4))
        .Then(() => onUnlockFinished())
        .RealTime();

    public void HideBeams() => beams.Rect.ScaleTo(0, 0.25f).With(Ease.InQuad).RealTime();
}
