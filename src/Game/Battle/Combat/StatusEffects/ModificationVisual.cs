/*
 * Shows the running status effects of a fighter as objects in the scene. Setup must come first,
 * because it subscribes to the modifications and to the actor's death. An applied effect finds its
 * look by type, shows the object and starts a timer to hide it; the ended event hides it if the
 * effect stops sooner. The objects stay in a dictionary, one for each type, and are reused until
 * the fighter dies. An invulnerable player whose look has no object blinks instead.
 */
namespace Game;

[ContentOf("catalogues/status-looks.json")]
public sealed class StatusLooks
{
    public List<ModificationVisual.ModVisual> looks = [];

    public static StatusLooks Loaded => ContentLibrary.Game.One<StatusLooks>();
}

/// <summary>Shows the status effects of a fighter, such as stars round the head, and plays their sounds.</summary>
public sealed class ModificationVisual : Component
{
    const float HiddenTime = 0.1f, SeenTime = 0.15f;

    public sealed class ModVisual
    {
        public ModificationType type;
        public Template? visualObject;
        public Template? endFX;

        /// <summary>Whether the object is fixed to <see cref="bone"/>. If not, it stands at the fighter's feet.</summary>
        public bool useBones;
        public BodyBone bone;
    }

    readonly Dictionary<ModificationType, SceneObject> spawnedVisuals = [];
    readonly List<ModVisual> modVisuals = StatusLooks.Loaded.looks;

    /// <summary>The parts of a blinking fighter while it can't be seen.</summary>
    readonly List<Visual> hidden = [];

    Modifications modifications = null!;
    Actor owner = null!;

    public void Setup(Modifications ofOwner, Actor actor)
    {
        (modifications, owner) = (ofOwner, actor);
        modifications.OnModApplied += OnModApplied;
        modifications.OnModEnded += OnModEnded;
        owner.OnDied += OnDied;
    }

    protected override void Destroyed() => OnDied();

    void OnModApplied(ModificationData applied)
    {
        if (!owner.alive || Find(applied.mod) is not { } look) return;
        if (look.visualObject == null)
        {
            // The agent blinks while invulnerable. Enemies get a bubble instead: see BarrierAffix.
            if (applied.mod == ModificationType.INVULNRABLE && owner is Player) Blink(applied.duration);
            return;
        }
        var shown = GetModVisual(look);
        // The old timer goes first, so that it can't fire during the renewed effect. The start
        // sound plays only if the object was hidden, which keeps a renewal silent.
        Tween.Kill(shown);
        if (!shown.Active) SoundOf(applied.mod, ends: false)?.PlayAt(Object.Position, 1);
        shown.Active = true;
        // This timer can be too short when effects stack. With a poison of 5 s and then one of 2
        // s, it fires after 2 s, but Hide keeps the object because the first poison still runs.
        // OnModEnded hides it later.
        Tween.Delay(shown, applied.duration, () => Hide(applied.mod, shown));
    }

    void OnModEnded(ModificationData ended)
    {
        if (modifications.Has(ended.mod) || !spawnedVisuals.TryGetValue(ended.mod, out var shown) || !shown.Exists()) return;
        Tween.Kill(shown);
        Hide(ended.mod, shown);
    }

    void Hide(ModificationType type, SceneObject shown)
    {
        if (modifications.Has(type)) return;
        shown.Active = false;
        SoundOf(type, ends: true)?.PlayAt(Object.Position, 1);
        if (Find(type)?.endFX is { } effect) ObjectPool.Show(effect, Object.Position);
    }

    void OnDied()
    {
        foreach (var shown in spawnedVisuals.Values)
            if (shown.Exists()) shown.Destroy();
        spawnedVisuals.Clear();
        StopBlinking();
    }

    ModVisual? Find(ModificationType type) => modVisuals.Find(look => look.type == type);

    /// <summary>
    /// The caller must have checked visualObject. A new object starts inactive, so OnModApplied
    /// plays the start sound for it. Without a figure or bone it hangs on the fighter itself.
    /// </summary>
    SceneObject GetModVisual(ModVisual look)
    {
        if (spawnedVisuals.TryGetValue(look.type, out var known) && known.Exists()) return known;
        var parent = look.useBones ? GetInChildren<Figure>()?.Bone(look.bone) : null;
        var made = look.visualObject!.Build();
        (made.Parent, made.Active) = (parent ?? Object, false);
        return spawnedVisuals[look.type] = made.Wake();
    }

    /// <summary>
    /// One cycle takes 0.25 s. With 0.55 s, the figure hides at 0, 0.25 and 0.5 and shows at 0.1,
    /// 0.35 and 0.55: Math.Min cuts the last cycle, so that no hiding outlasts the effect.
    /// </summary>
    void Blink(float seconds)
    {
        StopBlinking();
        for (var from = 0f; from < seconds; from += HiddenTime + SeenTime)
        {
            Tween.Delay(hidden, from, HideFigure).PlayTime();
            Tween.Delay(hidden, Math.Min(from + HiddenTime, seconds), ShowFigure).PlayTime();
        }
    }

    /// <summary>
    /// Killing the timers can drop a pending ShowFigure, so it is called here directly. Otherwise
    /// the figure could stay hidden. The list also serves as the key of these timers.
    /// </summary>
    void StopBlinking()
    {
        Tween.Kill(hidden);
        ShowFigure();
    }

    void HideFigure()
    {
        var visuals = ((Player)owner).GetModels().SelectMany(static model => model.AllInChildren<Visual>());
        hidden.AddRange(visuals.Where(static visual => visual is Figure or Drawable));
        foreach (var visual in hidden) visual.IsEnabled = false;
    }

    void ShowFigure()
    {
        foreach (var visual in hidden)
            if (visual.Exists()) visual.IsEnabled = true;
        hidden.Clear();
    }

    static SoundEffect? SoundOf(ModificationType type, bool ends) => (type, ends) switch
    {
        (ModificationType.STUNNED, false) => SceneReferences.Sounds.modStunnedIn,
        (ModificationType.STUNNED, true) => SceneReferences.Sounds.modStunnedOut,
        (ModificationType.DAMAGE_BUFF, false) => SceneReferences.Sounds.playerModDamageBuffIn,
        (ModificationType.DAMAGE_BUFF, true) => SceneReferences.Sounds.playerModDamageBuffOut,
        _ => null,
    };
}
