namespace Game;

/// <summary>Explains the controls in the tutorial. If the agent dies there, the stage starts again.</summary>
public sealed partial class TutorialController : Component
{
    const float RunHintAfter = 0.6f, CardFade = 0.25f;
    const float Pop = 0.5f, StaysAfterFight = 2, Shrink = 0.3f, OverlayFade = 0.5f;
    const float BeforeFade = 1, Fade = 0.75f;

    static LevelController Level => SceneReferences.LevelController!;

    static bool IsFirstStage => Level.data.stageIndex == 0;

    float shown;
    bool isReleaseOver;

    bool hasFallen;

    protected override void Created()
    {
        release.Active = false;
        if (!TutorialFlow.IsInTutorialLevel())
        {
            Object.Active = false;
            return;
        }
        Level.OnStageLoaded += LevelController_OnStageLoaded;
        Level.OnStageCompleted += LevelController_OnStageCompleted;
        Level.OnTutorialFailed += LevelController_OnTutorialFailed;
    }

    protected override void Frame()
    {
        var isFighting = Level is { stageLoaded: true, currentStage.state: StageState.STARTED };
        if (isFighting) shown += Time.Delta;
        var isCleared = isFighting && Level.currentStage!.AreAllEnemiesDead();
        var isOpen = isFighting && Level.currentStage!.IsFinishOpen();
        // After opening the box, the player knows how to run. The hint would cover the loot.
        Show(release.Active || !isFighting ? null : isOpen ? leave : isCleared ? box : hasFallen ? alive
            : IsFirstStage && shown > RunHintAfter && !Level.currentStage!.AreAllLootboxesOpen() ? run : null);
        if (!IsFirstStage) return;
        if (isCleared) EndRelease();
        else if (isFighting && !release.Active && SceneReferences.Player!.CanShootAtCurrentTarget()) BeginRelease();
    }

    void BeginRelease()
    {
        release.Active = true;
        release.LocalScale = default;
        isReleaseOver = false;
        release.ScaleTo(1, Pop).With(Theme.Spring);
    }

    void EndRelease()
    {
        if (!release.Active || isReleaseOver) return;
        isReleaseOver = true;
        release.ScaleTo(0, Shrink).With(Ease.InBack).After(StaysAfterFight).Then(() => release.Active = false);
    }

    void LevelController_OnStageLoaded()
    {
        release.Active = false;
        canvasGroup.FadeTo(1, OverlayFade);
    }

    void LevelController_OnStageCompleted()
    {
        // stageIndex already points to the next stage. So 1 means that the first stage is complete.
        if (Level.data.stageIndex == 1) canvasGroup.FadeTo(0, OverlayFade);
    }

    void LevelController_OnTutorialFailed()
    {
        hasFallen = true;
        fadeImage ??= BuildFade();
        fadeImage.Object.Active = true;
        fadeImage.Color = fadeImage.Color.WithAlpha(0);
        Tween.Sequence(fadeImage).Wait(BeforeFade)
            .Append(fadeImage.FadeTo(1, Fade))
            .Call(SceneReferences.GameController!.RestartLevel)
            // The player may pause now, and must see the pause menu.
            .Call(() => fadeImage.FadeTo(0, Fade).RealTime().Then(() => fadeImage.Object.Active = false));
    }

    /// <summary>Fades out all other cards, then fades in this one.</summary>
    void Show(CanvasGroup? card)
    {
        var (step, isFree) = (Time.Delta / CardFade, true);
        foreach (var other in cards) isFree &= other == card || other.Alpha == 0;
        foreach (var each in cards)
            if (each != card) each.Alpha = Math.Max(each.Alpha - step, 0);
            else if (isFree) each.Alpha = Math.Min(each.Alpha + step, 1);
    }
}
