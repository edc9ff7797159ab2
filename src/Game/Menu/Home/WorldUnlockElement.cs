/*
 * Shows a world or an episode being unlocked: a lock shakes and falls while the coloured icon
 * fills up over its dark shape. Setup comes first, since it picks the icons and puts lock, beams,
 * fill and confetti where the animation starts. PlayUnlockAnimation keeps the callback and plays
 * the "Unlock" state after the delay, and the sequence made by Unlock calls back at its end.
 * HideBeams then clears away what surrounds the icon.
 */
namespace Game;

/// <summary>A world, or the areas of an episode, as a dark shape under a lock that springs open; beside it the one before.</summary>
public sealed class WorldUnlockElement : Component
{
    const float WorldSize = 1180, PreviousSize = 460, LockSize = 420, BeamsSize = 2600;
    const float ShakeSeconds = 0.6f, FallSeconds = 0.4f, FillSeconds = 0.35f;

    public Image icon = null!;
    public Image silhouette = null!;

    /// <summary>The world before, with a tick: it was given back.</summary>
    public Image previousIcon = null!;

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
        // It has the size of the silhouette, so filling it from 0 to 1 replaces the dark shape bit
        // by bit.
        element.icon.Fill = ImageFill.Vertical;
        element.previousIcon = root.Icon(null, PreviousSize);
        element.previousIcon.Rect.Pin(Align.BottomRight, -30, -210);
        var check = element.previousIcon.Rect.Sign(Sign.Check, 130);
        (check.Color, check.Outline, check.OutlineWidth) = (Theme.Better, Theme.Ink, 14);
        check.Rect.Pin(Align.BottomRight, 20, 40);
        element.paper = root.Child().Object.Add<Confetti>();
        element.paper.Rect.FillsWindow = true;
        element.paper.Rect.Stretch();
        element.lockCover = root.Icon(Icon.Of("Lock"), LockSize);
        // "Locked" is an empty sequence, which moves nothing. PlayUnlockAnimation asks for
        // "Unlock" by name, so the two strings must stay the same.
        element.animator = root.Object.Add<InterfaceAnimator>().State("Locked", () => Tween.Sequence(element)).State("Unlock", element.Unlock);
    });

    public void Setup(bool isEpisode)
    {
        // An episode is shown by its first area, so it must have at least one.
        icon.Icon = silhouette.Icon = Icon.Of(isEpisode ? EpisodeController.GetEpisodeConfig().areas[0].type : WorldController.GetSelectedWorldType());
        var before = FindPrevious(isEpisode);
        previousIcon.Object.Active = before != null;
        if (before is { } world) previousIcon.Icon = Icon.Of(world);
        // From here on, what Unlock animates is put back to its start; without this, a second
        // showing would begin with the lock fallen and the icon filled.
        paper.Object.Active = false;
        icon.FillAmount = 0;
        (lockCover.Object.Active, lockCover.Rect.AnchoredPosition, lockCover.Color) = (true, default, Color.White);
        beams.Object.LocalScale = default;
    }

    /// <summary>
    /// Episode 2 follows the first area of episode 1, and episode 0 follows the last of the worlds.
    /// A world follows the one before it in the config; the first has none, and null hides the
    /// picture.
    /// </summary>
    static WorldType? FindPrevious(bool isEpisode)
    {
        var (episode, worlds) = (EpisodeController.GetData().episode, WorldController.GetConfig().worlds);
        if (isEpisode) return episode > 0 ? EpisodeController.GetConfig().episodes[episode - 1].areas[0].type : worlds[^1].type;
        var index = WorldController.GetWorldConfigIndex(WorldController.GetSelectedWorldType());
        return index > 0 ? worlds[index - 1].type : null;
    }

    /// <param name="callback">called when it stands there unlocked</param>
    public void PlayUnlockAnimation(Action callback, float delay)
    {
        // The "Unlock" state takes no arguments, so the callback waits in this field and is read
        // when the sequence ends. A later call replaces it.
        onUnlockFinished = callback;
        AfterReal(delay, () => animator.Play("Unlock"));
    }

    /// <summary>
    /// Appended steps follow each other and joined ones run beside the step before. The lock shakes
    /// for 0.6 s, then falls and fades for 0.4 s while icon and beams grow; at 1 s the confetti
    /// starts and the whole element gives a punch of 0.35 s, so the callback comes after about 1.35
    /// s.
    /// </summary>
    Tween Unlock() => Tween.Sequence(animator)
        .Append(lockCover.Object.ShakeTurn(new(0, 0, 24), ShakeSeconds))
        .Append(lockCover.Rect.AnchorBy(new(0, -900), FallSeconds).With(Ease.InBack))
        .Join(lockCover.FadeTo(0, FallSeconds))
        .Join(icon.FillTo(1, FillSeconds))
        .Join(beams.Rect.ScaleTo(1, FillSeconds).With(Ease.OutQuint))
        .Call(() => paper.Object.Active = true)
        .Append(Object.PunchScale(new(0.06f), FillSeconds, 4))
        .Then(() => onUnlockFinished())
        .RealTime();

    /// <summary>Before it goes to its place.</summary>
    public void HideBeams()
    {
        beams.Rect.ScaleTo(0, 0.25f).With(Ease.InQuad).RealTime();
        previousIcon.Object.Active = paper.Object.Active = false;
    }
}
