/*
 * Shows the state of the player's ultimate on its button and passes presses on to it. Started
 * finds the ultimate, or turns the button off if the agent has none. After that, Frame calls
 * Refresh, which works out the state anew from the ultimate and lets ShowActive, ShowReady or
 * ShowCharging paint it. The state of the previous pass is kept, so that sounds, animations and
 * the explanation start only when the state changes.
 */
namespace Game;

/// <summary>The button that starts the ultimate. The ring fills while the ultimate charges, and empties while the ultimate is active.</summary>
public sealed partial class UltimateUI : Component
{
    public enum UltimateUIState { Charging = 0, Ready = 1, Active = 2 }

    const float AppearTime = 0.3f, JumpTime = 0.2f, DuskTime = 0.3f, ReadTime = 6, MeaningWidth = 470;
    const int KnownFromAgentLevel = 15;

    /// <summary>
    /// The agents whose ultimate has been explained. It belongs to no single button, so a new
    /// button does not explain the same agent again.
    /// </summary>
    static readonly PerProcess<HashSet<AgentId>> explained = new();

    static readonly Color gold = Color.Hex("#FFE256"), goldFoot = Color.Hex("#FF9F1F");
    static readonly Color quiet = Color.Hex("#7E8BD8"), quietFoot = Color.Hex("#3D4894");
    static readonly Color running = Color.Hex("#7FF4FF"), runningFoot = Color.Hex("#0FA9C8");

    public bool explains = true;

    /// <summary>
    /// Starts as Charging, so an uncharged ultimate appears without the icon's animation, while one
    /// that is charged from the start counts as a change and plays the ready effects.
    /// </summary>
    UltimateUIState state;
    UltimateBase? ultimate;
    /// <summary>
    /// No percentage equals -1, so the next call of ShowPercent is sure to write the label.
    /// </summary>
    int shownPercent = -1;
    bool usesKeyboard;

    /// <summary>The button in the present scene, or null if the agent has no ultimate.</summary>
    public static UltimateUI? Shown => Scenes.Active.FindFirst<UltimateUI>();

    static bool CanChargeByPress => BattleRules.Current.forceHaveUltimate;

    protected override void Started()
    {
        ultimate = SceneReferences.Player?.ultimate as UltimateBase;
        if (ultimate == null)
        {
            Object.Active = false;
            return;
        }
        icon.Icon = Icon.OfUltimate(SceneReferences.Player!.GetActiveAgent().agentId);
        Refresh();
    }

    /// <summary>
    /// If the rules force an ultimate, a press on one that is neither charged nor active only adds
    /// 1 to its charge. Other presses go to the ultimate itself.
    /// </summary>
    public void OnClick()
    {
        if (ultimate == null) return;
        if (CanChargeByPress && !ultimate.IsCharged() && !ultimate.active)
        {
            ultimate.charge++;
            return;
        }
        ultimate.OnClick();
        AnalyticsEvents.SendEvent_ability_used(SceneReferences.Player!.GetActiveAgent(), AnalyticsEvents.GetAnalyticsContext());
    }

    public void Flash(float duration)
    {
        // An earlier fade must end first, or its last step could hide the image in the middle of
        // the new flash.
        Tween.Complete(flashImage);
        flashImage.Object.Active = true;
        flashImage.Color = Color.White;
        flashImage.FadeTo(0, duration).Then(() => flashImage.Object.Active = false);
    }

    protected override void Frame()
    {
        // Once a direction key has been used, this stays true, and the key hint also appears in
        // narrow windows.
        usesKeyboard |= KeyboardControls.Direction != Vector2.Zero;
        if (Input.WentDown(Key.Space) && button.IsUsable && !GameUtils.IsPaused) OnClick();
        Refresh();
    }

    /// <summary>
    /// Needs an ultimate, which Started makes sure of by turning the object off without one.
    /// </summary>
    void Refresh()
    {
        // Read before the Show methods run, because Paint overwrites the state.
        var before = state;
        var charge = ultimate!.GetChargeProgress();
        // If a death breaks the ultimate off, the ring runs down until the agent is revived.
        var runsDown = before == UltimateUIState.Active && ultimate.GetActiveProgress() > 0 && SceneReferences.Player is { alive: false };
        if (ultimate.active || runsDown) ShowActive();
        else if (charge >= 1) ShowReady(before);
        else ShowCharging(before, charge);

        // While the ultimate charges, presses reach the joystick behind the button.
        button.Get<Image>()!.TakesPointer = state != UltimateUIState.Charging || CanChargeByPress;
        glow.Active = state == UltimateUIState.Ready || state == UltimateUIState.Active && ultimate.ClickableWhenActive();
        text.Object.Active = state == UltimateUIState.Active;
        icon.Object.Active = state != UltimateUIState.Active;
        chargePill.Active = state == UltimateUIState.Charging || state == UltimateUIState.Ready && (usesKeyboard || !IsNarrow);
        if (state != UltimateUIState.Ready) meaning.Object.Active = false;
        shiny.Object.Active = state == UltimateUIState.Ready;
        if (state != UltimateUIState.Active) infoPill.Active = false;
        // The alpha moves by real time, so slowed game time does not hold it up. A frame of 0.03 s
        // changes it by 0.1, and the full way takes 0.3 s.
        var dark = dusk.Color.A + (infoPill.Active ? 1 : -1) * Time.RealDelta / DuskTime;
        dusk.Color = Color.White.WithAlpha(Math.Clamp(dark, 0, 1));
    }

    void ShowActive()
    {
        Paint(UltimateUIState.Active, running, runningFoot, running);
        progress.FillAmount = ultimate!.GetActiveProgress();
        text.Text = ultimate.GetActiveText() ?? "";
        var info = ultimate.GetInfoText();
        infoPill.Active = info != null;
        if (info != null) infoText.Text = info;
    }

    void ShowReady(UltimateUIState before)
    {
        Paint(UltimateUIState.Ready, gold, goldFoot, gold);
        progress.FillAmount = 1;
        // The steps below run only on the change to Ready, not on each frame.
        if (before == UltimateUIState.Ready) return;
        // The label now names the key, so the remembered percentage no longer matches it and must
        // be forgotten.
        shownPercent = -1;
        chargeText.Text = LocalizedUIText.GetString("key_space");
        SceneReferences.Sounds.ultimateCharged?.Play(1);
        SceneReferences.Audio?.MuffleDip(1750, dipSeconds: 0.1f, restoreSeconds: 0.5f);
        // Ends a running scale animation, so that the punch starts from the icon's full size.
        Tween.Complete(icon.Object);
        icon.Object.PunchScale(new(0.2f), JumpTime);
        Explain(SceneReferences.Player!.GetActiveAgent());
    }

    void Explain(Agent agent)
    {
        // Add comes last because it also marks the agent as explained. An agent who fails an
        // earlier test stays unmarked.
        if (!explains || agent.GetDisplayLevel() >= KnownFromAgentLevel || !explained.Value.Add(agent.agentId)) return;
        meaningText.Text = EnhancementUtils.GetUltimateDescription(agent.agentId);
        meaningText.AtMost(MeaningWidth);
        meaning.Object.Active = true;
        // An earlier fade may have left the alpha at 0. The card then stays for 6 s before it
        // fades.
        meaning.Alpha = 1;
        meaning.FadeTo(0, AppearTime).After(ReadTime);
    }

    void ShowCharging(UltimateUIState before, float charge)
    {
        Paint(UltimateUIState.Charging, quiet, quietFoot, Theme.ExperienceTop);
        progress.FillAmount = charge;
        // The cast cuts off the fraction, so a charge of 0.996 shows 99%.
        ShowPercent((int)(charge * 100));
        if (before == UltimateUIState.Charging) return;
        Tween.Complete(icon.Object);
        // The icon was hidden while the ultimate ran, so it grows back from nothing.
        icon.Object.LocalScale = Vector3.Zero;
        icon.Object.ScaleTo(1, AppearTime).With(Ease.OutBack);
    }

    void ShowPercent(int percent)
    {
        if (percent == shownPercent) return;
        shownPercent = percent;
        chargeText.Text = $"{percent}%";
    }

    void Paint(UltimateUIState shown, Color top, Color foot, Color ring)
    {
        state = shown;
        bg.Color = top;
        bg.Foot = foot;
        progress.Color = ring;
    }
}
