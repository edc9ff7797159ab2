/*
 * Runs two prize spins and the panel around them. Show opens a LiftCage, fills the wheel and
 * leaves the state Idle; Spin picks and saves a prize first, then aims the wheel at it, and
 * OnSpinFinished reveals what is already settled. After the first spin PrepareSecondSpin refills
 * the wheel, after the second the play button appears, and Close leaves through LiftDoors. The
 * fields slots, resultSlotIndex and spinIndex tie these steps together, so SetupWheel may replace
 * slots only between spins. The panel stays in Stage.startHolders from Show until Leave or
 * Destroyed.
 */
using BoostSlot = Game.BoostReference.BoostSlot;

namespace Game;

/// <summary>
/// The wheel in the tower's lift. The player spins it and wins a boost for the coming floor.
/// A second spin wins another boost, but usually costs an ad or gems. Each boost is chosen by chance and saved before the wheel turns.
/// </summary>
[KnownIn(SceneKind.Game)]
public sealed partial class BoostWheel : UIPanel
{
    const float TitleSeconds = 0.2f, FadeSeconds = 0.1f, ShownAfter = 0.35f;
    const float WheelComes = 0.6f, CardsCome = 1, SpinComes = 1.4f, SpringSeconds = 0.4f, CardsDrop = -927;
    const float CardFills = 1, AgainComes = 1, GoComes = 0.8f, Settles = 2;
    const float ChoiceComes = 0.75f, WheelGoes = 0.5f, HubSmall = 0.85f, HubSeconds = 0.7f;
    const float TickTilt = 16, TickSeconds = 0.16f;

    static readonly Vector2 awayFromEdges = new(0.1f, 0.9f);

    static readonly Ease spring = Ease.OutElastic.Swing(1, 2.3f), hubSpring = Ease.OutElastic.Swing(1.5f, 0.3f);

    public enum State
    {
        None = 0,
        Idle = 1,
        Spinning = 2,
        FinishedSpinning = 3,
    }

    public struct WheelConfig
    {
        /// <summary>The rarity of the boost on each slice of the wheel.</summary>
        public int[] slotRarity;

        /// <summary>How likely each rarity is.</summary>
        public int[] spinChanceWeight;
    }

    readonly List<BoostWheelBonusItem> bonusItems = [];

    /// <summary>
    /// Types won on this panel; SetupWheel leaves them out, so the second spin can't repeat the
    /// first prize.
    /// </summary>
    readonly List<BoostType> wonTypes = [];

    State state;

    BoostSlot[] slots = [];

    /// <summary>
    /// Picks both the wheel config and the card to fill; it moves on in OnSpinFinished, after the
    /// card has been read.
    /// </summary>
    int spinIndex;

    /// <summary>
    /// Index into slots and circularLayout.Elements alike, as SetupWheel fills both in the same
    /// order.
    /// </summary>
    int resultSlotIndex;

    int passedSlice;
    LiftCage? cage;

    static Sounds Sounds => SceneReferences.Sounds;

    static BoostReference Boosts => Database.Reference.boostRef;

    static ExpeditionController.Instance Floor => ExpeditionController.GetData().instance!;

    /// <summary>Whether the player still has to spin the wheel for this floor.</summary>
    public static bool IsDue =>
        GameController.GetData().playType == PlayType.EXPEDITION && ExpeditionController.GetData().instance is { wheelShown: false };

    protected override void OnSetup() => wheelSpinner.OnSpinFinished += OnSpinFinished;

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        Stage.startHolders.Add(this);
        director.ExitAllHeaders(withAnimation: false);
        var floor = ExpeditionController.GetCurrentLevel();
        cage = LiftCage.Open(floor, ExpeditionController.GetCurrentExpeditionData()?.levels.Count ?? 1);
        floorLabel.Text = LocalizedUIText.GetString("floor_n", floor + 1);
        face.Icon = Icon.OfFace(ItemController.Instance!.equipment.GetActiveAgent()?.GetSkinData()?.look ?? nameof(AgentId.VANGUARD));
        confetti.Object.Active = false;
        state = State.Idle;
        SetupWheel();
        wheelSpinner.Object.LocalEulerAngles = new(0, 0, RandomSource.Range(0, 360));
        foreach (var card in bonusItems) card.SetEmpty();
        bonusItems[0].SetSelected(true);
        (buttonSpin.Object.Active, buttonPlay.Object.Active) = (false, false);
        ComeIn(withAnimation);
        Sounds.showWheel?.Play();
    }

    void ComeIn(bool withAnimation)
    {
        if (!withAnimation)
        {
            buttonSpin.Object.Active = true;
            return;
        }
        SpringIn(wheel.Object, WheelComes);
        // The resting place is read before the move, as the tween has to end there.
        var place = statsContainer.AnchoredPosition;
        statsContainer.AnchoredPosition = place + new Vector2(0, CardsDrop);
        statsContainer.AnchorTo(place, SpringSeconds).After(CardsCome).With(Ease.OutBack.Overshoot(1.1f)).RealTime();
        PopIn(buttonSpin, SpinComes);
    }

    static void SpringIn(SceneObject thing, float after)
    {
        Tween.Kill(thing);
        thing.LocalScale = default;
        thing.ScaleTo(1, SpringSeconds).After(after).With(spring).RealTime();
    }

    static void PopIn(Button button, float after)
    {
        button.Object.Active = true;
        SpringIn(button.Object, after);
    }

    // ---- The wheel

    void SetupWheel()
    {
        var rarities = Boosts.wheelConfigs[spinIndex].slotRarity;
        var candidates = Enum.GetValues<BoostType>().Except(wonTypes).ToList();
        if (!HasExplosiveWeaponEquipped()) candidates.Remove(BoostType.EXPLOSION_AREA);
        slots = Array.ConvertAll(rarities, rarity => TakeBoost(candidates, rarity));
        // Equal weights give slices of equal width, which Frame and the spokes count on.
        circularLayout.weights = [.. rarities.Select(static _ => 10)];
        circularLayout.UpdateElementCount();
        for (var i = 0; i < slots.Length; i++) ((BoostWheelElement)circularLayout.Elements[i]).Setup(slots[i].rarity, slots[i].type);
        circularLayout.UpdateLayout();
        spokes.Count = slots.Length;
    }

    static BoostSlot TakeBoost(List<BoostType> candidates, int rarity)
    {
        // Tries the wanted rarity, then its neighbours by distance; OrderBy keeps equal distances
        // in order, so when rarity 2 has no candidate, 1 is tried before 3. First throws if no
        // candidate fits any rarity.
        var nearest = Enumerable.Range(0, BoostLook.Best + 1).OrderBy(other => Math.Abs(other - rarity))
            .First(other => candidates.Exists(type => Boosts.IsAvailable(type, other)));
        var type = candidates.FindAll(type => Boosts.IsAvailable(type, nearest)).RandomElement();
        // Taken out of the shared list, so a type comes up once per wheel at most.
        candidates.Remove(type);
        return new() { type = type, rarity = nearest };
    }

    static bool HasExplosiveWeaponEquipped() =>
        ItemController.Instance!.equipment.GetWeapons().Exists(static weapon => weapon?.GetCategory() == WeaponCategory.EXPLOSIVE);

    public void OnSpinButton() => Spin();

    void Spin()
    {
        buttonSpin.Object.Active = false;
        // The index drawn is itself the rarity: weights of 70, 25 and 5 would give rarity 1 a
        // quarter of the spins.
        var won = Utils.WeightedRandomIndex(Boosts.wheelConfigs[spinIndex % Boosts.wheelConfigs.Count].spinChanceWeight);
        var slices = Enumerable.Range(0, slots.Length).Where(slice => slots[slice].rarity == won).ToList();
        resultSlotIndex = slices.RandomElement();
        Give(slots[resultSlotIndex]);

        var range = circularLayout.Elements[resultSlotIndex].GetDegreeRange();
        // The stop lies in the middle 80% of the slice, so the pointer can't rest on a border: a
        // slice from 90 to 135 degrees gives 94.5 to 130.5.
        wheelSpinner.targetDegrees = float.Lerp(range.X, range.Y, RandomSource.Range(awayFromEdges.X, awayFromEdges.Y));
        wheelSpinner.Spin();
        cage?.PullLever();
        Sounds.wheelSpinInit?.Play();
        (state, rim.course) = (State.Spinning, LampRim.Course.Running);
    }

    /// <summary>
    /// Setting wheelShown in the same save turns IsDue false, so a player who quits during the spin
    /// keeps the boost and isn't due another wheel for this floor.
    /// </summary>
    void Give(BoostSlot boost)
    {
        (Floor.boosts ??= []).Add(boost);
        Floor.wheelShown = true;
        ExpeditionController.SaveData();
        wonTypes.Add(boost.type);
        AnalyticsEvents.SendEvent_roulette(boost.type);
    }

    void OnSpinFinished()
    {
        // Captured now, because the card fills a second later, when spinIndex already points to
        // the next one.
        var (card, won) = (bonusItems[spinIndex], slots[resultSlotIndex]);
        AfterReal(CardFills, () =>
        {
            card.SetSelected(false);
            card.Setup(won);
            card.AnimateTransition();
        });
        ((BoostWheelElement)circularLayout.Elements[resultSlotIndex]).AnimateFlashSection();
        Celebrate(won.rarity);
        // The first spin leads to the offer of another after 1 + 1 = 2 seconds; the second leads
        // to the play button.
        if (spinIndex == 0) AfterReal(AgainComes + CardFills, ShowSpinAgainOptions);
        else PopIn(buttonPlay, GoComes);
        spinIndex++;
        (state, rim.course) = (State.FinishedSpinning, LampRim.Course.Blinking);
        AfterReal(Settles, () =>
        {
            // The check keeps a late callback from resetting the lamps and state of a spin that
            // has begun since.
            if (state == State.FinishedSpinning) (state, rim.course) = (State.Idle, LampRim.Course.Still);
        });
    }

    void Celebrate(int rarity)
    {
        cage?.Cheer();
        Sounds.wheelSpinReward?.Play();
        stars.Play(BoostLook.Of(rarity).Light, 14 + 14 * rarity, 1500);
        if (rarity >= BoostLook.Best) confetti.Throw();
    }

    protected override void Frame()
    {
        if (state != State.Spinning) return;
        // Turns the angle into a slice number: with 8 slices, 100 degrees gives 100 * 8 / 360 =
        // 2.2, so 2. A change of number means a border has passed, which brings one bleep and one
        // tilt of the pointer.
        var slice = (int)MathF.Floor(wheelSpinner.Object.LocalEulerAngles.Z * slots.Length / 360);
        if (slice == passedSlice) return;
        passedSlice = slice;
        Sounds.spinBleep?.Play();
        Tween.Kill(pointer.Object);
        pointer.Object.LocalEulerAngles = new(0, 0, TickTilt);
        pointer.Object.TurnLocalTo(default, TickSeconds).RealTime();
    }

    // ---- The second spin

    void ShowSpinAgainOptions()
    {
        PrepareSecondSpin();
        director.EnterHeader<HeaderCurrency>(UIDirector.HeaderSide.RIGHT, popover: true, withAnimation: true);
        director.GetHeader<HeaderCurrency>()?.ShowCash(false);
        spinAgain.Come(ChoiceComes);
    }

    void PrepareSecondSpin()
    {
        bonusItems[spinIndex].SetSelected(true);
        var slices = wheelSpinner.Object;
        // SetupWheel runs while the slices are scaled to 0, so the player doesn't see them change.
        // spinIndex has already moved on, so it reads the second config.
        Tween.Sequence(owner: this).Append(slices.ScaleTo(0, WheelGoes)).Join(wheelCenter.Object.ScaleTo(HubSmall, WheelGoes)).Call(SetupWheel)
            .Append(slices.ScaleTo(1, SpringSeconds).With(spring)).Join(wheelCenter.Object.ScaleTo(1, HubSeconds).With(hubSpring)).RealTime();
        Sounds.showWheel?.Play();
    }

    // ---- Leaving the lift

    /// <summary>Shuts the doors of the lift. When they open again, the fight begins.</summary>
    public void Close()
    {
        buttonPlay.Object.Active = false;
        LiftDoors.Shut(this, Leave);
    }

    /// <summary>
    /// Runs while the doors are shut, so the change of panel is hidden. The holder goes last, after
    /// the calls that enter the gameplay panel and set up the player's improvements.
    /// </summary>
    void Leave()
    {
        director.GetHeader<HeaderCurrency>()?.ShowCash(true);
        director.EnterPanel<Gameplay>();
        SceneReferences.Player?.InitImprovements();
        Stage.startHolders.Remove(this);
    }

    /// <summary>
    /// Covers a panel destroyed without passing through Leave.
    /// </summary>
    protected override void Destroyed() => Stage.startHolders.Remove(this);

    public override void ShowAnimation(bool withAnimation)
    {
        Tween.Kill(title.Object, canvasGroup);
        SceneReferences.Audio?.MuffleGameplay();
        (canvasGroup.Alpha, title.Object.LocalScale) = (withAnimation ? 0 : 1, new(withAnimation ? 0 : 1));
        if (!withAnimation)
        {
            OnShowFinished();
            return;
        }
        title.Object.ScaleTo(1, TitleSeconds).With(Ease.OutBack).RealTime();
        canvasGroup.FadeTo(1, FadeSeconds).RealTime();
        AfterReal(ShownAfter, OnShowFinished);
    }

    public override void HideAnimation(bool withAnimation)
    {
        // The null check makes a second hide do nothing to the sound and the cage.
        if (cage != null)
        {
            SceneReferences.Audio?.UnmuffleGameplay();
            cage.Close();
            cage = null;
        }
        base.HideAnimation(withAnimation: false);
    }

    // ---- Texts

    public static string GetBoostTitle(BoostType type) => LocalizedUIText.GetString($"bwt_{type.ToString().ToLowerInvariant()}");

    /// <summary>
    /// Values are factors or shares: damage of 1.25 reads +25%, a reload factor of 0.8 reads -20%,
    /// and 0.1 in the remaining types reads +10%. An extra life has no number.
    /// </summary>
    public static string GetBoostDescription(BoostSlot slot)
    {
        var value = Boosts.GetValue(slot);
        var name = LocalizedUIText.GetString($"bwd_{slot.type.ToString().ToLowerInvariant()}");
        return slot.type switch
        {
            BoostType.DAMAGE_PERCENT or BoostType.HEALTH_PERCENT or BoostType.EXPLOSION_AREA => Say('+', value - 1),
            BoostType.RELOAD_COOLDOWN => Say('-', 1 - value),
            BoostType.EXTRA_LIFE => name,
            _ => Say('+', value),
        };

        string Say(char sign, float share) => $"{name} <color=yellow>{sign}{MathF.Round(share * 100)}%</color>";
    }
}
