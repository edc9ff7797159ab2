/*
 * Shows the models of a new world or episode in the dark and then unlocks them. Setup chooses the
 * models and restores whatever an earlier run moved, faded or hid, so it has to come before each
 * PlayUnlockAnimation. That method keeps the callback, waits for the delay and plays the "Unlock"
 * state, whose tween comes from Unlock and ends with the callback. HideBeams then clears away the
 * surroundings so that the models can fly off alone.
 */
namespace Game;

/// <summary>Presents a new world or episode: the lock falls off, and the dark models light up.</summary>
public sealed class WorldUnlockElement : Component
{
    const float WorldSize = 1460, PreviousSize = 480, LockSize = 420, BeamsSize = 2600;

    /// <summary>Where the places of an episode stand, and their sizes. The player goes to the nearest place first.</summary>
    static readonly (Vector2 At, float Size)[] places = [(new(0, -390), 900), (new(-430, 310), 740), (new(430, 310), 740)];

    const float LeastWindowWidth = 1800;
    const float NarrowWindowScale = 0.8f;

    const float ShakeSeconds = 0.6f, FallSeconds = 0.4f, FillSeconds = 0.35f;

    /// <summary>Contains everything except the confetti and the lock.</summary>
    public Rect whole = null!;

    public List<WorldModel> worlds = [];

    /// <summary>Shows the previous world or episode.</summary>
    public WorldModel previous = null!;

    public Image lockCover = null!;
    public RaysGround beams = null!;
    public Confetti paper = null!;
    public InterfaceAnimator animator = null!;

    /// <summary>
    /// Starts as an empty action, so Unlock can call it without a null check.
    /// </summary>
    Action onUnlockFinished = static () => { };

    public static readonly Template<WorldUnlockElement> Template = Recipe.Of<WorldUnlockElement>((element, root) =>
    {
        root.Pin(Align.Center).Size = new(WorldSize);
        element.whole = root.Child("Whole").Stretch()
            .Fit(LeastWindowWidth, wide: static whole => whole.Object.LocalScale = new(1),
                narrow: static whole => whole.Object.LocalScale = new(NarrowWindowScale));
        element.beams = element.whole.Rays(BeamsSize);
        // One model is made for each entry of places, so that worlds[i] and places[i] belong
        // together in Setup.
        foreach (var _ in places) element.worlds.Add(element.whole.Child("World").Pin(Align.Center).Object.Add<WorldModel>());
        var before = element.whole.Child("Before").Sized(PreviousSize, PreviousSize)
            .Fit(LeastWindowWidth, wide: static before => before.Pin(Align.Center, 720, -640),
                narrow: static before => before.Pin(Align.Center, 500, -800));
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
        var areas = isEpisode ? EpisodeController.GetEpisodeConfig().areas : WorldController.GetSelectedWorldConfig().areas;
        for (var i = 0; i < worlds.Count; i++)
        {
            var world = worlds[i];
            // A world uses only the first model, in the centre at full size. An episode uses all
            // of them, so its config needs at least as many areas as there are places.
            world.Object.Active = isEpisode || i == 0;
            if (!world.Object.Active) continue;
            (world.Rect.AnchoredPosition, var size) = isEpisode ? places[i] : (default, WorldSize);
            // Only the first model is given enemy types; the others get an empty list.
            world.Setup(areas[i].type, size, i == 0 ? areas[i].GetAllEnemyTypes() : []);
            // Full darkness is the value from which Unlock starts its tween.
            world.Darkness = 1;
        }
        // If nothing came before, the whole block with its check mark is hidden.
        var before = FindPrevious(isEpisode);
        previous.Rect.Parent!.Object.Active = before != null;
        if (before is { } given) previous.Setup(given, PreviousSize, []);
        paper.Object.Active = false;
        // Unlock leaves the lock displaced and transparent, so its position and colour are both
        // reset here.
        lockCover.Object.Active = true;
        lockCover.Rect.AnchoredPosition = default;
        lockCover.Color = Color.White;
        // The default scale is zero, from which the beams grow to 1 during the unlocking.
        beams.Object.LocalScale = default;
    }

    /// <summary>
    /// The first episode follows the last world, so episode 0 gives worlds[^1], while episode 2
    /// gives the first area of episodes[1]. The first world has no predecessor and gives null.
    /// </summary>
    static WorldType? FindPrevious(bool isEpisode)
    {
        var (episode, worlds) = (EpisodeController.GetData().episode, WorldController.GetConfig().worlds);
        if (isEpisode) return episode > 0 ? EpisodeController.GetConfig().episodes[episode - 1].areas[0].type : worlds[^1].type;
        var index = WorldController.GetWorldConfigIndex(WorldController.GetSelectedWorldType());
        return index > 0 ? worlds[index - 1].type : null;
    }

    /// <summary>
    /// The callback replaces the one from the previous run and is called once the whole animation
    /// has ended, not after the delay.
    /// </summary>
    public void PlayUnlockAnimation(Action callback, float delay)
    {
        onUnlockFinished = callback;
        AfterReal(delay, () => animator.Play("Unlock"));
    }

    /// <summary>
    /// The lock shakes for 0.6 seconds and then falls for 0.4 while it fades, the beams grow and
    /// the models light up. Confetti and a short punch of 0.35 seconds follow, so the callback
    /// comes about 1.35 seconds after the start.
    /// </summary>
    Tween Unlock()
    {
        var way = Tween.Sequence(animator)
            .Append(lockCover.Object.ShakeTurn(new(0, 0, 24), ShakeSeconds))
            .Append(lockCover.Rect.AnchorBy(new(0, -900), FallSeconds).With(Ease.InBack))
            .Join(lockCover.FadeTo(0, FallSeconds))
            .Join(beams.Rect.ScaleTo(1, FillSeconds).With(Ease.OutQuint));
        // One value drives every model, so they light up in step. The previous world is not in
        // this list and keeps its look.
        way.Join(Tween.Value(this, 1f, 0f, FillSeconds, darkness =>
        {
            foreach (var world in worlds) world.Darkness = darkness;
        }));
        return way.Call(() => paper.Object.Active = true)
            .Append(Object.PunchScale(new(0.06f), FillSeconds, 4))
            .Then(() => onUnlockFinished())
            .RealTime();
    }

    /// <summary>
    /// The beams shrink over a quarter of a second, while the previous world and the confetti
    /// vanish at once. The lock needs nothing here because Unlock has already faded it out. The
    /// next Setup brings these parts back as needed.
    /// </summary>
    public void HideBeams()
    {
        beams.Rect.ScaleTo(0, 0.25f).With(Ease.InQuad).RealTime();
        previous.Rect.Parent!.Object.Active = paper.Object.Active = false;
    }
}
