namespace Game;

/// <summary>
/// A world, or a tray with the areas of an episode, as dark shapes under a lock that springs open; beside it the one before.
/// </summary>
public sealed class WorldUnlockElement : Component
{
    const float WorldSize = 1180, AreaSize = 360, AreaGap = 21, TrayMargin = 39, PreviousSize = 460, LockSize = 420, BeamsSize = 2600;
    const float ShakeSeconds = 0.6f, FallSeconds = 0.4f, FillSeconds = 0.35f;

    /// <summary>All that is new, side by side.</summary>
    public Rect row = null!;

    /// <summary>What the areas of an episode lie on; a world stands by itself.</summary>
    public PanelFace tray = null!;

    /// <summary>Colour fills each shape from below.</summary>
    public List<(Image Shape, Image Colors)> icons = [];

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
        element.row = root.Row(AreaGap);
        element.tray = element.row.Object.Add<PanelFace>();
        element.tray.TakesPointer = false;
        for (var area = 0; area < EpisodeController.AREAS_PER_EPISODE; area++)
        {
            var shape = element.row.Icon(null, WorldSize);
            (shape.Flat, shape.Color) = (1, Theme.WellFoot);
            var colors = shape.Rect.Icon(null, WorldSize);
            colors.Rect.Stretch();
            colors.Fill = ImageFill.Vertical;
            element.icons.Add((shape, colors));
        }
        element.previousIcon = root.Icon(null, PreviousSize);
        element.previousIcon.Rect.Pin(Align.BottomRight, -30, -210);
        var check = element.previousIcon.Rect.Sign(Sign.Check, 130);
        (check.Color, check.Outline, check.OutlineWidth) = (Theme.Better, Theme.Ink, 14);
        check.Rect.Pin(Align.BottomRight, 20, 40);
        element.paper = root.Child().Object.Add<Confetti>();
        element.paper.Rect.FillsWindow = true;
        element.paper.Rect.Stretch();
        element.lockCover = root.Icon(Icon.Of("Lock"), LockSize);
        element.animator = root.Object.Add<InterfaceAnimator>().State("Locked", () => Tween.Sequence(element)).State("Unlock", element.Unlock);
    });

    public void Setup(bool isEpisode)
    {
        WorldType[] worlds = isEpisode ? [.. EpisodeController.GetEpisodeConfig().areas.Select(static area => area.type)] : [WorldController.GetSelectedWorldType()];
        var size = isEpisode ? AreaSize : WorldSize;
        for (var i = 0; i < icons.Count; i++)
        {
            var (shape, colors) = icons[i];
            shape.Object.Active = i < worlds.Length;
            shape.Rect.Sized(size, size);
            shape.Icon = colors.Icon = shape.Object.Active ? Icon.Of(worlds[i]) : null;
            colors.FillAmount = 0;
        }
        tray.IsEnabled = isEpisode;
        row.Padded(isEpisode ? TrayMargin : 0);
        var before = FindPrevious(isEpisode);
        previousIcon.Object.Active = before != null;
        if (before is { } world) previousIcon.Icon = Icon.Of(world);
        paper.Object.Active = false;
        (lockCover.Object.Active, lockCover.Rect.AnchoredPosition, lockCover.Color) = (true, default, Color.White);
        beams.Object.LocalScale = default;
    }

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
        onUnlockFinished = callback;
        AfterReal(delay, () => animator.Play("Unlock"));
    }

    Tween Unlock()
    {
        var way = Tween.Sequence(animator)
            .Append(lockCover.Object.ShakeTurn(new(0, 0, 24), ShakeSeconds))
            .Append(lockCover.Rect.AnchorBy(new(0, -900), FallSeconds).With(Ease.InBack))
            .Join(lockCover.FadeTo(0, FallSeconds))
            .Join(beams.Rect.ScaleTo(1, FillSeconds).With(Ease.OutQuint));
        foreach (var (_, colors) in icons) way.Join(colors.FillTo(1, FillSeconds));
        return way.Call(() => paper.Object.Active = true)
            .Append(Object.PunchScale(new(0.06f), FillSeconds, 4))
            .Then(() => onUnlockFinished())
            .RealTime();
    }

    /// <summary>Before it goes to its place.</summary>
    public void HideBeams()
    {
        beams.Rect.ScaleTo(0, 0.25f).With(Ease.InQuad).RealTime();
        previousIcon.Object.Active = paper.Object.Active = false;
    }
}
