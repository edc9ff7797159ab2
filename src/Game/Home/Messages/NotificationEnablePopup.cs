/*
 * Asks about reminders with a ticking clock and two answers that appear late. ShouldShow decides
 * whether to ask, and Show records the question as asked before the popup opens. The answer
 * therefore does not affect whether it is asked again. Yes stores the notification setting, while
 * Later just closes the popup.
 */
namespace Game;

/// <summary>While a chest unlocks, asks the player once whether the game may show reminders.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class NotificationEnablePopup : DialogPopup
{
    const float ClockSize = 460, ArrowLength = 130, ArrowWidth = 26;

    const float QuarterSeconds = 0.5f, RestSeconds = 0.5f, StartsAfter = 0.15f;
    const int Quarters = 4;

    /// <summary>The answer buttons appear after this many seconds, so that the player reads the text first.</summary>
    const float AnswersAfter = 1;

    const float SecondsBetweenAnswers = 0.1f, AnswerGrowthSeconds = 0.25f;

    static readonly Ease tick = Ease.OutBack.Overshoot(2);

    public Label headerTitle = null!;
    public Label labelInfo = null!;
    public Button laterButton = null!;
    public Button yesButton = null!;
    public Rect clockArrow = null!;

    public static readonly Template<NotificationEnablePopup> Template = Dialog<NotificationEnablePopup>(static (popup, card) =>
    {
        popup.headerTitle = card.Title("remind_question");
        popup.AddClock(card);
        popup.labelInfo = card.Text("remind_explanation", TextLook.Text);
        var answers = card.Row(gap: 40);
        popup.laterButton = answers.Button("later", popup.OnLaterButton, ButtonLook.Quiet, height: 180);
        popup.yesButton = answers.Button("yes", popup.OnYesButton, ButtonLook.Pay, height: 180);
        foreach (var answer in (Button[])[popup.laterButton, popup.yesButton]) answer.Rect.Sized(460, 0);
        // Ties the Android back button to "later", so that going back does not count as consent.
        popup.laterButton.Object.Add<AndroidBackButton>().dontPopOnPush = true;
    });

    void AddClock(Rect card)
    {
        var face = card.Child("Clock").Sized(ClockSize, ClockSize);
        face.Icon(Icon.Of("Alarm"), ClockSize);
        clockArrow = face.Child();
        clockArrow.Size = new(ArrowWidth, ArrowLength);
        // Puts the pivot at the arrow's lower end, so that it turns around that end like a clock
        // hand.
        clockArrow.Pivot = new(0.5f, 0);
        clockArrow.Ground(Theme.Ink, ArrowWidth / 2);
    }

    /// <summary>
    /// Without a chest controller the last comparison is null == false, which is false, so the
    /// question waits.
    /// </summary>
    public static bool ShouldShow() => !NotificationManager.WasPermissionRequested() && !AndroidNotificationScheduler.IsPermissionGranted()
        && SceneReferences.ChestController?.CanUnlockOneChest() == false;

    public override void Show(bool withAnimation)
    {
        NotificationManager.MarkPermissionRequested();
        base.Show(withAnimation);
    }

    public override void ShowAnimation(bool withAnimation)
    {
        SceneReferences.MenuSounds.defaultPopup?.Play();
        base.ShowAnimation(withAnimation);
        if (withAnimation)
        {
            // "Later" grows from 1 s to 1.25 s and "yes" from 1.1 s to 1.35 s. Without animation
            // both are there at once.
            laterButton.Object.GrowIn(AnswerGrowthSeconds, AnswersAfter);
            yesButton.Object.GrowIn(AnswerGrowthSeconds, AnswersAfter + SecondsBetweenAnswers);
        }
        AnimateClock();
    }

    public void OnLaterButton() => Hide(withAnimation: true);

    public void OnYesButton()
    {
        GameStorage.SetNotificationsSetting(1);
        Hide(withAnimation: true);
    }

    /// <summary>
    /// Each quarter rests for 0.5 s and turns for 0.5 s, so a round takes 4 s. The targets are
    /// absolute angles: -90, -180, -270 and -360. The last looks the same as the starting angle, so
    /// the repeat shows no jump.
    /// </summary>
    void AnimateClock()
    {
        // The round repeats without end, so an earlier one must be stopped before the arrow is
        // reset, or two would turn it at once.
        Tween.Kill(clockArrow);
        clockArrow.Object.LocalEulerAngles = default;
        var round = Tween.Sequence(clockArrow);
        for (var quarter = 1; quarter <= Quarters; quarter++)
            round.Wait(RestSeconds).Append(clockArrow.Object.TurnLocalTo(new(0, 0, -360f / Quarters * quarter), QuarterSeconds).With(tick));
        round.After(StartsAfter).Repeat().RealTime();
    }
}
