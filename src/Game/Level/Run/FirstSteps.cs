namespace Game;

/// <summary>
/// Tells a newcomer in the first level what his hands can do, as long as he has not done it: run, stand still to shoot, and leave
/// through the gate.
/// </summary>
public sealed class FirstSteps : Component
{
    const float FirstWait = 0.6f, FadeTime = 0.25f;

    /// <summary>He knows how to run after so many seconds of it, and how to shoot after so many shots.</summary>
    const float RunsEnough = 0.7f;
    const int ShotsEnough = 3;

    /// <summary>Whoever runs past an enemy for so long has forgotten how to shoot.</summary>
    const float ForgotAfter = 3;

    const float AboveTheWeapons = 470, Height = 170;

    CanvasGroup run = null!, shoot = null!, leave = null!;
    Player player = null!;
    float shown, running, runningPast;
    int shots;

    /// <summary>Puts the hints over the weapons of a battle's screen.</summary>
    public static void AddTo(Rect screen)
    {
        var steps = screen.Child(nameof(FirstSteps)).Pin(Align.Bottom, 0, AboveTheWeapons).Sized(0, Height).Object.Add<FirstSteps>();
        steps.run = steps.AddCard(static card => card.RunHint());
        steps.shoot = steps.AddCard(static card => card.ShootHint());
        steps.leave = steps.AddCard(static card =>
        {
            card.Sign(Sign.Up, 70).Color = Theme.Power;
            card.Text("hint_gate", TextLook.Number);
        });
    }

    protected override void Created()
    {
        player = SceneReferences.Player!;
        player.attackModule!.OnFire += Player_OnFire;
        IsEnabled = CampaignProgress.GetGlobalLevelIndex() == 1;
    }

    protected override void Frame()
    {
        var isPlaying = SceneReferences.LevelController is { stageLoaded: true, runData.finished: false };
        if (isPlaying) shown += Time.Delta;
        var hasTarget = player.CanShootAtCurrentTarget();
        if (player.inputActive) running += Time.Delta;
        runningPast = player.inputActive && hasTarget ? runningPast + Time.Delta : 0;
        if (runningPast > ForgotAfter) shots = 0;
        var isOpen = SceneReferences.LevelController?.currentStage is { state: StageState.STARTED } stage && stage.IsFinishOpen();
        Show(leave, isPlaying && isOpen);
        Show(run, isPlaying && !isOpen && running < RunsEnough && shown > FirstWait);
        Show(shoot, isPlaying && running >= RunsEnough && shots < ShotsEnough && hasTarget);
    }

    void Player_OnFire() => shots++;

    CanvasGroup AddCard(Action<Rect> fill)
    {
        var card = this.Rect.Row().Padded(60, 20);
        var face = card.Object.Add<PanelFace>();
        (face.Corner, face.TakesPointer) = (Height / 2, false);
        fill(card);
        var group = card.Object.Add<CanvasGroup>();
        (group.Alpha, group.BlocksPointer) = (0, false);
        return group;
    }

    static void Show(CanvasGroup card, bool isWanted)
    {
        var step = Time.Delta / FadeTime;
        card.Alpha = Math.Clamp(card.Alpha + (isWanted ? step : -step), 0, 1);
    }
}
