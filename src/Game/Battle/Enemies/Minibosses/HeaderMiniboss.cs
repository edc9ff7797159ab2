/*
 * Fills the plate for the current miniboss and runs its opening and its fall. Init copies the data
 * once for each miniboss, and both Show and AnimateIn call it, so either may come first. The
 * opening and the fall share openAnimation, so starting one stops the other. The flag animatedIn
 * becomes true at the end of the opening and false when a stage loads; Show uses it to choose what
 * is visible.
 */
namespace Game;

/// <summary>The plate at the top with the miniboss's name, traits and health.</summary>
[KnownIn(SceneKind.Game, Side = UIDirector.HeaderSide.CENTER)]
public sealed partial class HeaderMiniboss : UIHeader
{
    /// <summary>With a larger value, most names would not fit into an upright window.</summary>
    const float NameStartScale = 1.5f;

    // When each part of the opening animation starts, and how long it takes, in real seconds.
    const float NameAt = 0.55f, NameTime = 0.28f;
    /// <summary>
    /// Traits appear one after another: the third starts at 1.1 + 2 * 0.28 = 1.66 seconds and has
    /// its full size at 1.96.
    /// </summary>
    const float TraitsAt = 1.1f, TraitEvery = 0.28f, TraitTime = 0.3f;
    const float BarTime = 0.3f, FillAt = 1.5f, FillTime = 0.9f, EndAt = 3.5f;

    const float SlantOnOneHook = -13, SwingTime = 0.7f, DropDistance = 900, DropTime = 0.45f;

    readonly List<BreakpointItem> breakpointItems = [];
    Miniboss? miniboss;
    Tween openAnimation;
    bool animatedIn;

    public event Action? OnOpenAnimFinished;

    static Stage? Stage => SceneReferences.LevelController?.currentStage;

    public bool IsAnimatedIn() => animatedIn;

    public override void Show(bool withAnimation, bool popover)
    {
        Tween.Kill(canvasGroup);
        base.Show(withAnimation: false, popover);
        Init();
        // A finished opening shows the bar, and a running one is left alone. Before the opening
        // the plate stays invisible until AnimateIn.
        if (animatedIn) ShowHealthbar();
        else if (!openAnimation.IsAlive) plate.Alpha = 0;
    }

    public override void HideAnimation(bool withAnimation) => base.HideAnimation(withAnimation: false);

    protected override void OnSetup()
    {
        base.OnSetup();
        SceneReferences.LevelController!.OnStageLoaded += () =>
        {
            animatedIn = false;
            // Brings back the bar that HideHealthbar switched off for the previous miniboss.
            ShowHealthbar();
        };
    }

    public void Init()
    {
        // Stopping at a known miniboss also keeps the handler below from being added to it twice.
        if (Stage?.GetMiniboss() is not { } present || present == miniboss) return;
        miniboss = present;
        var config = present.GetConfig();
        face.Icon = Icon.OfFace(config.type.ToString());
        labelName.Text = EnemyStats.GetMinibossName(config.type, config.name);
        // The old cells must go at once, because AnimateIn reads the children right after Init and
        // would give them a place in the order of appearance.
        labelAffixes.Object.DestroyChildrenImmediate();
        foreach (var trait in config.affixes ?? []) AddTrait(labelAffixes, trait);
        bar.fill = 0;
        bar.whiteFill = 0;
        bar.parts = present.GetBreakpoints() + 1;
        foreach (var item in breakpointItems) item.Object.Destroy();
        breakpointItems.Clear();
        // Two breakpoints make three parts, with marks at 1/3 and 2/3 of the width. The ends get
        // no mark.
        for (var part = 1; part < bar.parts; part++)
        {
            var item = BreakpointItem.Template.Create(healthbarParent);
            item.Rect.Anchor((float)part / bar.parts, 0.5f);
            breakpointItems.Add(item);
        }
        // Health falls from the right, so the first breakpoint is the last mark: with two marks,
        // passed 0 gives index 1, at 2/3. An index outside the list does nothing.
        present.OnBreakpoint += passed => breakpointItems.ElementAtOrDefault(breakpointItems.Count - 1 - passed)?.Reached();
    }

    public void AnimateIn()
    {
        Init();
        SceneReferences.Audio?.UiMuffleDip(dip: 350, dipSeconds: 0.05f, restoreSeconds: 1.25f, hold: 0.5f);
        // The old sequence stops before the starting values are set, so that it can't overwrite
        // them.
        openAnimation.Kill();
        plate.Alpha = 1;
        bar.fill = 1;
        bar.whiteFill = 1;
        var ring = face.Rect.Parent!.Object;
        // The parts wait at scale 0 until their moment. The ring is the parent of the face, so
        // scaling it hides both.
        ring.LocalScale = labelName.Object.LocalScale = healthbarParent.LocalScale = Vector3.Zero;
        openAnimation = Tween.Sequence(this)
            .Call(NameAt, () =>
            {
                // The name jumps from nothing to 1.5 times its size, then shrinks to 1 by 0.83
                // seconds.
                labelName.Object.LocalScale = new(NameStartScale);
                SceneReferences.Sounds.miniBossHeader?.Play(1);
            })
            .Insert(NameAt, labelName.Object.ScaleTo(1, NameTime).With(Ease.InQuad))
            .Insert(NameAt, ring.ScaleTo(1, NameTime).With(Ease.OutBack))
            .Insert(NameAt, healthbarParent.ScaleTo(1, BarTime).With(Ease.OutQuad))
            .Insert(FillAt, Tween.Value(this, 1f, 0f, FillTime, lost => bar.fill = bar.whiteFill = lost).With(Ease.OutQuad))
            .Call(EndAt, OnAnimationDone);
        var traits = labelAffixes.Object.Children;
        for (var i = 0; i < traits.Count; i++)
        {
            var trait = traits[i];
            trait.LocalScale = Vector3.Zero;
            openAnimation.Insert(TraitsAt + i * TraitEvery, trait.ScaleTo(1, TraitTime).With(Ease.OutBack))
                .Call(TraitsAt + i * TraitEvery, static () => Sounds.Find("Latch")?.Play(1));
        }
        // Runs on real time, so slow motion in the game does not stretch the opening.
        openAnimation.RealTime();
    }

    /// <summary>Shows the plate without its opening animation. Used if testers skip the miniboss's introduction.</summary>
    public void InstantIn()
    {
        AnimateIn();
        openAnimation.Complete();
    }

    public void OnAnimationDone()
    {
        // Set before the event, so that listeners already see a finished opening.
        animatedIn = true;
        OnOpenAnimFinished?.Invoke();
    }

    /// <summary>Hides the health bar and lets the plate fall: first off its right hook, then off its left hook.</summary>
    public void HideHealthbar()
    {
        // The miniboss can die during its introduction.
        if (!animatedIn) OnAnimationDone();
        healthbarParent.Active = false;
        var card = plate.Rect;
        // Keeps the resting position, because the fall moves the card by 900. At the end the card
        // goes back there upright but invisible, ready for the next AnimateIn.
        var hangs = card.AnchoredPosition;
        openAnimation.Kill();
        // The swing takes 0.7 seconds; then drop, further tilt and fade run together for 0.45.
        openAnimation = Tween.Sequence(this)
            .Append(card.Object.TurnLocalTo(new(0, 0, SlantOnOneHook), SwingTime).With(Ease.OutBounce))
            .Append(card.AnchorBy(new(0, -DropDistance), DropTime).With(Ease.InQuad))
            .Join(card.Object.TurnLocalTo(new(0, 0, 2 * SlantOnOneHook), DropTime))
            .Join(plate.FadeTo(0, DropTime).With(Ease.InQuint))
            .Finally(() => (card.AnchoredPosition, card.Object.LocalEulerAngles, plate.Alpha) = (hangs, default, 0))
            .RealTime();
    }

    /// <summary>
    /// Only a miniboss that is present and dead hides the bar. Without a stage or a miniboss, the
    /// pattern gives true.
    /// </summary>
    public void ShowHealthbar() => healthbarParent.Active = Stage?.GetMiniboss()?.Get<Enemy>() is not { alive: false };
}
