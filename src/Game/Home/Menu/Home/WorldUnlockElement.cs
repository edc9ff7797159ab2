namespace Game;

/// <summary>Presents a new world or episode: the lock falls off, and the dark models light up.</summary>
public sealed class WorldUnlockElement : Component
{
    const float WorldSize = 1460, AreaSize = 360, AreaGap = 21, TrayMargin = 39, PreviousSize = 480, LockSize = 420, BeamsSize = 2600;

    const float TableTop = -325, TableRadius = 800, SmallTable = 270;

    const float LeastWindowWidth = 1800;
    const float NarrowWindowScale = 0.8f;

    const float ShakeSeconds = 0.6f, FallSeconds = 0.4f, FillSeconds = 0.35f;

    /// <summary>Contains everything except the confetti and the lock.</summary>
    public Rect whole = null!;

    public Rect table = null!;

    public Rect row = null!;

    /// <summary>The panel behind the areas of an episode. For a world, it is hidden.</summary>
    public PanelFace tray = null!;

    public List<WorldModel> worlds = [];

    /// <summary>Shows the previous world or episode.</summary>
    public WorldModel previous = null!;

    public Image lockCover = null!;
    public RaysGround beams = null!;
    public Confetti paper = null!;
    public InterfaceAnimator animator = null!;

    Action onUnlockFinished = static () => { };

    public static readonly Template<WorldUnlockElement> Template = Recipe.Of<WorldUnlockElement>((element, root) =>
    {
        root.Pin(Align.Center).Size = new(WorldSize);
        element.whole = root.Child("Whole").Stretch()
            .Fit(LeastWindowWidth, wide: static whole => whole.Object.LocalScale = new(1),
                narrow: static whole => whole.Object.LocalScale = new(NarrowWindowScale));
        element.beams = element.whole.Rays(BeamsSize);
        element.table = element.whole.Child("Table").Stretch();
        element.table.Child().Pin(Align.Center, 0, TableTop).Model("WorldTable", TableRadius, WorldModel.SeenFromAbove);
        element.row = element.whole.Row(AreaGap);
        element.tray = element.row.Object.Add<PanelFace>();
        element.tray.TakesPointer = false;
        for (var area = 0; area < EpisodeController.AREAS_PER_EPISODE; area++)
        {
            element.worlds.Add(element.row.Child("World").Object.Add<WorldModel>());
        }
        var before = element.whole.Child("Before").Sized(PreviousSize, PreviousSize)
            .Fit(LeastWindowWidth, wide: static before => before.Pin(Align.Center, 720, -640),
                narrow: static before => before.Pin(Align.Center, 500, -800));
        before.Child().Pin(Align.Center, 0, TableTop * PreviousSize / WorldSize).Model("WorldTable", SmallTable, WorldModel.SeenFromAbove);
        element.previous = before.Child("World").Pin(Align.Center).Object.Add<WorldModel>();
        var check = before.Sign(Sign.Check, 130);
        check.Color = Theme.Better;
        check.Outline = Theme.Ink;
        check.OutlineWidth = 14;
        check.Rect.Pin(Align.BottomRight, 20, 40);
        element.paper = root.Child().Object.Add<Confetti>();
        element.paper.Rect.FillsWindow = true;
        element.paper.Rect.Stretch();
        element.lockCover = root.Icon(Icon.Of("Lock"), LockSize);
        element.animator = root.Object.Add<InterfaceAnimator>().State("Locked", () => Tween.Sequence(element)).State("Unlock", element.Unlock);
    });

    public void Setup(bool isEpisode)
    {
        EpisodeController.AreaConfig[] areas = isEpisode ? [.. EpisodeController.GetEpisodeConfig().areas] : [];
        var size = isEpisode ? AreaSize : WorldSize;
        for (var i = 0; i < worlds.Count; i++)
        {
            var world = worlds[i];
            world.Object.Active = i < (isEpisode ? areas.Length : 1);
            if (!world.Object.Active) continue;
            world.Rect.Sized(size, size);
            if (isEpisode) world.Setup(areas[i].type, size, []);
            else world.Setup(WorldController.GetSelectedWorldType(), size, WorldController.GetSelectedWorldConfig().areas[0].GetAllEnemyTypes());
            world.Darkness = 1;
        }
        (tray.IsEnabled, table.Object.Active) = (isEpisode, !isEpisode);
        row.Padded(isEpisode ? TrayMargin : 0);
        var before = FindPrevious(isEpisode);
        previous.Rect.Parent!.Object.Active = before != null;
        if (before is { } given) previous.Setup(given, PreviousSize, []);
        paper.Object.Active = false;
        lockCover.Object.Active = true;
        lockCover.Rect.AnchoredPosition = default;
        lockCover.Color = Color.White;
        (beams.Object.LocalScale, table.Object.LocalScale) = (default, Vector3.One);
    }

    static WorldType? FindPrevious(bool isEpisode)
    {
        var (episode, worlds) = (EpisodeController.GetData().episode, WorldController.GetConfig().worlds);
        if (isEpisode) return episode > 0 ? EpisodeController.GetConfig().episodes[episode - 1].areas[0].type : worlds[^1].type;
        var index = WorldController.GetWorldConfigIndex(WorldController.GetSelectedWorldType());
        return index > 0 ? worlds[index - 1].type : null;
    }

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
        way.Join(Tween.Value(this, 1f, 0f, FillSeconds, darkness =>
        {
            foreach (var world in worlds) world.Darkness = darkness;
        }));
        return way.Call(() => paper.Object.Active = true)
            .Append(Object.PunchScale(new(0.06f), FillSeconds, 4))
            .Then(() => onUnlockFinished())
            .RealTime();
    }

    public void HideBeams()
    {
        beams.Rect.ScaleTo(0, 0.25f).With(Ease.InQuad).RealTime();
        table.ScaleTo(0, 0.25f).With(Ease.InQuad).RealTime();
        previous.Rect.Parent!.Object.Active = paper.Object.Active = false;
    }
}
