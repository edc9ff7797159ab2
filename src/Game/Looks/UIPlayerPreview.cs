/*
 * Shows one agent with its glow, gear and weapon. Build creates the component with its two parent
 * objects, and Setup then fills them: it loads the model if the agent or skin has changed, then
 * updates glow and gear, and the weapon on request. The posing flag decides which animations run:
 * SetupPosing sets it, and LoadWeapon or a new model clears it.
 */
namespace Game;

/// <summary>Shows an agent outside fights: it stands with its weapon, or poses in an outfit. Its glow depends on its level.</summary>
public sealed class UIPlayerPreview : Component
{
    const string Idle = "Idle", GearCheck = "GearCheck", Blend = "Blend";
    const float SpinTime = 1;

    static readonly Vector3 turnedAway = new(0, 180, 0);

    /// <summary>
    /// Read by SetupGlow, so a change shows only after the next call of it or of Setup.
    /// </summary>
    public bool enableGlow = true;
    public bool wearsGear;

    /// <summary>The animation that the agent plays while standing, such as "Victory".</summary>
    public string stance = Idle;

    public SceneObject previewParent = null!;
    public SceneObject? glowParent;

    readonly List<SceneObject> wornGear = [];
    List<GearData> shownGear = [];
    SceneObject? agentModel;
    Template? shownGlow;
    Animator? animator;
    AnimationController? animationController;
    AttackModule attackModule = null!;
    ItemWeapon? previewedWeapon;
    /// <summary>
    /// The agent and skin that the present model was built from. Setup compares them with the
    /// wanted ones to avoid building the same model again.
    /// </summary>
    Agent? agent, loadedAgent;
    SkinId loadedSkin;
    Vector3 baseEuler;
    bool posing;

    static Equipment Equipment => ItemController.Instance!.equipment;

    public static UIPlayerPreview Build(SceneObject place)
    {
        var preview = place.Add<UIPlayerPreview>();
        preview.attackModule = place.Add<AttackModule>();
        preview.attackModule.weaponDetail = People.NearEye;
        preview.previewParent = new("Agent") { Parent = place, Layer = place.Layer };
        preview.glowParent = new("Glow") { Parent = place, Layer = place.Layer };
        return preview;
    }

    public void Setup(Agent? shown, bool loadWeapon)
    {
        // Without an argument the active agent is shown. If there is none either, the preview
        // stays as it was.
        agent = shown ?? Equipment.GetActiveAgent();
        if (agent == null) return;
        if (loadedAgent?.agentId != agent.agentId || loadedSkin != agent.selectedSkin) LoadModel(agent);
        loadedAgent = agent;
        SetupGlow(null);
        // Must follow LoadModel, because the gear is put onto the figure of the loaded model.
        PutOnGear();
        if (loadWeapon) LoadWeapon();
    }

    /// <summary>
    /// Another agent can be given to show the glow of its level while the model stays the same;
    /// null means the agent on show.
    /// </summary>
    public void SetupGlow(Agent? other)
    {
        var glow = enableGlow && (other ?? agent) is { } glowing
            ? AgentRarityElements.GetIdleParticlesForRarity((Rarity)AgentUtils.GetUpgradeBracket(glowing.GetDisplayLevel())) : null;
        // The same glow is left running, because creating it again would restart its particles.
        if (glowParent == null || glow == shownGlow) return;
        shownGlow = glow;
        glowParent.DestroyChildren();
        glow?.Create(glowParent).SetLayerRecursively(Object.Layer);
    }

    public void LoadWeapon()
    {
        if (attackModule.GetWeaponAttachmentTransform() is { } hand) hand.Active = true;
        if (posing) StandAgain();
        // Keeps the weapon that was shown last while it is still in the active loadout, otherwise
        // takes the first filled slot. With no weapon at all, nothing is loaded.
        var carried = previewedWeapon != null && Equipment.IsWeaponInActiveLoadout(previewedWeapon) ? previewedWeapon
            : Equipment.GetWeapons().Find(weapon => weapon != null);
        if (carried != null) LoadWeapon(carried);
    }

    public void LoadWeapon(ItemWeapon weapon)
    {
        previewedWeapon = weapon;
        attackModule.weaponInfo = new() { weapon = weapon };
        attackModule.CheckSpawnWeapon(force: false);
        // The weapon may be a new object under the model, so the layer is set again after it was
        // spawned.
        agentModel?.SetLayerRecursively(Object.Layer);
        Particles.MakeLocal(Object);
    }

    public void LoadNewWeapon(ItemWeapon weapon)
    {
        LoadWeapon(weapon);
        animationController?.ShowcaseReload();
        weapon.GetWeaponData()?.reloadSound?.Play(1);
    }

    /// <summary>Puts the agent into the outfit's pose and hides its weapon, until <see cref="LoadWeapon()"/> is called.</summary>
    public void SetupPosing(AnimatorController poses, SkinData skin)
    {
        if (animator == null) return;
        animator.Controller = poses;
        animator.SetFloat(Blend, skin.poseNumber);
        // Makes ApplyPose set the outfit's pose instead of playing the stance, for example when
        // the preview is enabled again.
        posing = true;
        if (attackModule.GetWeaponAttachmentTransform() is { } hand) hand.Active = false;
    }

    /// <summary>If true, the agent raises both hands and its weapon is hidden. If false, it lowers them and the weapon is shown again.</summary>
    public void HoldHigh(bool holds)
    {
        if (attackModule.GetWeaponAttachmentTransform() is { } hand) hand.Active = !holds;
        animator?.CrossFade(holds ? "HoldHigh" : Idle, 0.2f, layer: 0);
    }

    public void PlayGearEquipAnimation()
    {
        // Does nothing without an animator, or while the animation already plays, so repeated
        // calls don't set the trigger again.
        if (animator?.IsInState(GearCheck) == false) animator.SetTrigger(GearCheck);
    }

    public void Spin()
    {
        // A turn that still runs is stopped and the start angle is set anew, so quick repeats
        // don't add up. The agent starts 180 degrees away and turns by another 180, which ends at
        // its base angle.
        Tween.Kill(previewParent);
        previewParent.LocalEulerAngles = baseEuler + turnedAway;
        previewParent.TurnBy(turnedAway, SpinTime).With(Ease.OutExpo);
    }

    public void RefreshSelectedSkin() => Setup(agent, loadWeapon: true);

    public ItemWeapon? GetPreviewedWeapon() => previewedWeapon;

    public Animator? GetAnimator() => animator;

    /// <summary>
    /// Reads previewParent, which Build assigns after it has added the component, so this must run
    /// later than that.
    /// </summary>
    protected override void Created() => baseEuler = previewParent.LocalEulerAngles;

    /// <summary>
    /// ApplyPose skips an inactive animator, so the pose is applied when the preview is enabled.
    /// </summary>
    protected override void Enabled() => ApplyPose();

    void LoadModel(Agent shown)
    {
        agentModel?.DestroyNow();
        wornGear.Clear();
        // An empty list makes PutOnGear see a difference, so that the gear is put onto the new
        // model too.
        shownGear = [];
        agentModel = shown.InstantiateSkinVisual(previewParent, figure => figure.Get<Animator>()!.Controller = Standing, People.NearEye);
        agentModel.SetLayerRecursively(Object.Layer);
        loadedSkin = shown.selectedSkin;
        animator = agentModel.Get<Animator>();
        animationController = agentModel.Get<AnimationController>();
        posing = false;
        ApplyPose();
    }

    static AnimatorController Standing => ContentLibrary.Game.Get<AnimatorController>("Preview")!;

    void StandAgain()
    {
        // Cleared before ApplyPose, which would otherwise set the pose instead of playing the
        // stance.
        posing = false;
        if (animator != null) animator.Controller = Standing;
        ApplyPose();
    }

    void ApplyPose()
    {
        if (animator is not { IsActive: true }) return;
        if (!posing) animator.Play(stance, layer: 0);
        else animator.SetFloat(Blend, agent?.GetSkinData()?.poseNumber ?? 0);
    }

    void PutOnGear()
    {
        // Without wearsGear the list is empty, so gear that is still worn gets removed below.
        var gear = wearsGear ? WornGear.OfKit(Equipment, agent) : [];
        if (gear.SequenceEqual(shownGear)) return;
        shownGear = gear;
        foreach (var worn in wornGear) worn.Destroy();
        wornGear.Clear();
        foreach (var piece in gear)
        {
            var worn = WornGear.Put(piece, agentModel!.Get<Figure>()!, People.NearEye);
            worn.SetLayerRecursively(Object.Layer);
            wornGear.Add(worn.Wake());
        }
    }
}
