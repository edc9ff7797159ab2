/*
 * Runs the two stages of an agent's introduction and restores the menu afterwards. A subclass sets
 * the agent, and if needed the title and subtitle, before the popup is shown, because
 * ShowAnimation passes them to the intro; a null text makes the intro use the agent's own.
 * ShowAnimation also fades out the visible panel and schedules the card, and HideAnimation
 * reverses these steps.
 */
namespace Game;

/// <summary>Introduces an agent: first the entrance on the podium, then a card with a button.</summary>
public abstract class AgentIntroPopup : UIPopup
{
    /// <summary>The time in which the page behind the popup fades out and in.</summary>
    public const float FadeSeconds = 0.25f;

    const float CardAfter = 4, RiseSeconds = 1, CardBottom = 50;

    public AgentIntroAnimation intro = null!;

    /// <summary>Covers the screen. Once the agent stands on the podium, a tap skips the wait for the card.</summary>
    public Button screenTouch = null!;

    public Rect popup = null!;
    public Button buttonOk = null!;

    private protected Agent agent = null!;
    private protected string? title, subtitle;

    UIPanel? hiddenPanel;

    private protected static MenuSounds Sounds => SceneReferences.MenuSounds;

    /// <summary>
    /// The subclass's build runs before the button is added, so its content comes first in the
    /// card's column.
    /// </summary>
    private protected static Template<T> Stage<T>(string okKey, Action<T, Rect> build) where T : AgentIntroPopup, new() =>
        Recipe.Of<T>((stage, root) =>
    {
        var behind = root.Dim(0);
        stage.screenTouch = behind.Object.Add<Button>().Calls(stage.OnScreenTouch);
        behind.Object.Add<GoKey>();
        stage.intro = root.Part(AgentIntroAnimation.Template);
        stage.popup = root.Column(gap: 36).Pin(Align.Bottom, 0, CardBottom);
        build(stage, stage.popup);
        stage.buttonOk = stage.popup.GoButton(okKey, stage.OnOkButton);
        stage.buttonOk.Rect.Sized(860, 0);
        root.BackKey(stage.OnOkButton);
    });

    public void OnOkButton() => Hide(withAnimation: true);

    public void OnScreenTouch()
    {
        // Before the landing a tap is ignored, so the fall can't be skipped.
        if (!intro.HasLanded) return;
        Tween.Kill(popup.Object);
        AnimatePopupIn(delay: 0);
    }

    public override void ShowAnimation(bool withAnimation)
    {
        Tween.Kill([canvasGroup, popup.Object]);
        canvasGroup.Alpha = 1;
        SetPanelShown(false);
        SceneReferences.RoofStage?.MakeWay();
        if (withAnimation) Sounds.agentUnlockedSfx?.Play();
        intro.Play(agent, title, subtitle, withAnimation);
        AnimatePopupIn(withAnimation ? CardAfter : 0);
        // Reported at once, while the entrance and the card's delay are still running.
        OnShowFinished();
    }

    public override void HideAnimation(bool withAnimation)
    {
        // If the popup closes before the card has risen, this stops the waiting card, which would
        // otherwise still play its sound.
        Tween.Kill([canvasGroup, popup.Object]);
        canvasGroup.Alpha = 0;
        intro.End();
        SceneReferences.RoofStage?.PutBack();
        SetPanelShown(true);
        OnHideFinished();
    }

    void AnimatePopupIn(float delay)
    {
        screenTouch.Interactable = true;
        // The layout is rebuilt first, because the next line needs the height of the card's
        // current contents. A height of 600 puts the start at -650.
        popup.Rebuild();
        popup.AnchoredPosition = new(0, -popup.Height - CardBottom);
        popup.AnchorYTo(CardBottom, RiseSeconds).After(delay).With(Ease.OutQuint).RealTime().AtStart(() =>
        {
            // Once the card is rising, further taps must not start the rise again.
            screenTouch.Interactable = false;
            Sounds.agentGunReceivedInfoBlock?.Play();
            intro.ShowWeapon();
        });
    }

    void SetPanelShown(bool isShown)
    {
        // The panel is remembered when it is hidden, so that the same one fades in later. If none
        // is visible, both calls do nothing.
        if (!isShown) hiddenPanel = director.panels.Find(static shown => shown.IsVisible);
        if (hiddenPanel == null) return;
        Tween.Kill(hiddenPanel.canvasGroup);
        hiddenPanel.canvasGroup.FadeTo(isShown ? 1 : 0, FadeSeconds).RealTime();
        if (isShown) hiddenPanel = null;
    }
}
