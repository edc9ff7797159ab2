/*
 * Stops the game's time while the menu is up and offers the ways out of it. Show sets the pause
 * and decides which buttons and which price text appear, while ShowAnimation pops the parts up on
 * real time, because the game's own time stands still. OnResumeButton and OnCompleteButton each
 * release the pause themselves before they go on, so a new way out must take care of that too.
 */
namespace Game;

/// <summary>The pause menu. After the last stage is cleared, the player can also finish the level from here.</summary>
[KnownIn(SceneKind.Game)]
public sealed partial class Pause : UIPanel
{
    /// <summary>
    /// The last parts start after 2 * 0.075 = 0.15 s and pop for 0.2 s, so the animation ends at
    /// 0.35 s. Change ShownAfter together with the other two.
    /// </summary>
    const float PopSeconds = 0.2f, PartsApart = 0.075f, FadeSeconds = 0.1f, ShownAfter = 0.35f;

    /// <summary>
    /// Also true without a level controller or run data, since the pattern matches only a run
    /// marked as tutorial.
    /// </summary>
    static bool AbandonAllowed => SceneReferences.LevelController is not { runData.tutorial: true };

    static TimeScaleController Pace => SceneReferences.TimeScale!;

    public override void Show(bool withAnimation)
    {
        Corvane.trackScreen("ingame pause screen");
        base.Show(withAnimation);
        director.ExitAllHeaders(withAnimation: true);
        Pace.SetPaused(true);
        ShowBoosts();
        ultimateHint.Object.Active = SceneReferences.Player?.ultimate != null;
        var mayComplete = MayComplete();
        completeButton.Object.Active = mayComplete;
        abandonButton.Object.Active = !mayComplete;
        // When the level can be completed, the text only warns of loot still on the ground. Null
        // hides the text.
        var costs = !mayComplete ? FindCosts() : SceneReferences.DropController!.IsLootLying() ? "pause_leaves_loot" : null;
        price.Object.Active = costs != null;
        if (costs != null) price.Text = LocalizedUIText.GetString(costs);
        // This changes the look; OnAbandonButton tests the same rule again and tells the player
        // why it refuses.
        abandonButton.SetLook(AbandonAllowed ? ButtonLook.Quiet : ButtonLook.Off);
    }

    /// <summary>Returns the key of the text that tells what the player loses by leaving, or null if it is nothing that was paid for.</summary>
    static string? FindCosts() => GameController.GetData().playType switch
    {
        PlayType.EXPEDITION => "pause_costs_keycard",
        PlayType.RAID when RaidController.IsBonusLootActive() => "pause_costs_ticket",
        _ => null,
    };

    void ShowBoosts()
    {
        var won = ExpeditionController.GetBoosts();
        boosts.Object.Active = won.Count > 0;
        boosts.ShowCells(won, BoostWheelBonusItem.Template, static (card, boost) =>
        {
            card.Rect.Sized(BoostWidth, BoostWheelBonusItem.Height);
            card.Setup(boost);
        });
    }

    public override void Hide(bool withAnimation)
    {
        if (IsInteractable) AudioManager.Instance?.SaveData();
        base.Hide(withAnimation);
    }

    public void OnResumeButton()
    {
        Pace.SetPaused(false);
        director.EnterPanel<Gameplay>();
        SceneReferences.Audio?.UnmuffleGameplay();
    }

    public void OnAbandonButton()
    {
        if (AbandonAllowed) SceneReferences.GameController!.AbandonWorld();
        else FloatingErrorText.Show(abandonButton, LocalizedUIText.GetString("cant_abandon_tutorial"));
    }

    public void OnSettingsButton() => director.PrependPopup<SettingsPopup>();

    public void OnCompleteButton()
    {
        // Show offers this button only after MayComplete has found a current stage, which the !
        // operators below rely on.
        Pace.SetPaused(false);
        Pace.SetTimeScale(1);
        SceneReferences.LevelController!.currentStage!.FinishStage();
    }

    protected override void Enabled() => SceneReferences.Audio?.MuffleGameplay();

    /// <summary>
    /// False without a level or a current stage, and for a stage that has already ended.
    /// </summary>
    static bool MayComplete() => SceneReferences.LevelController is { currentStage: { } stage } level && level.IsLastStage()
        && stage.IsFinishOpen() && stage.state is not (StageState.FAILED or StageState.COMPLETED);

    /// <summary>
    /// The abandon and complete buttons share one delay because Show activates only one of them.
    /// </summary>
    public override void ShowAnimation(bool withAnimation)
    {
        (Rect Part, float Delay)[] parts = [(title.Rect, 0), (controls, 0), (abandonButton.Rect, PartsApart),
            (completeButton.Rect, PartsApart), (resumeButton.Rect, 2 * PartsApart), (settingsButton.Rect, 2 * PartsApart)];
        // Tweens left from an earlier showing would keep changing the scales and the alpha that
        // are set below.
        Tween.Kill([canvasGroup, .. parts.Select(static part => part.Part)]);
        foreach (var (part, delay) in parts)
        {
            part.Object.LocalScale = new(withAnimation ? 0 : 1);
            if (withAnimation) part.ScaleTo(1, PopSeconds).After(delay).With(Ease.OutBack).RealTime();
        }
        // From the first frame on the panel darkens the picture, which would otherwise flash after the dark edges of an ultimate.
        canvasGroup.Alpha = withAnimation ? 0.5f : 1;
        if (!withAnimation)
        {
            OnShowFinished();
            return;
        }
        canvasGroup.FadeTo(1, FadeSeconds).RealTime();
        AfterReal(ShownAfter, OnShowFinished);
    }

    public override void HideAnimation(bool withAnimation) => base.HideAnimation(withAnimation: false);
}
