/*
 * Shows popups that bring news or ask the player something, such as announcements, a save notice,
 * a rating or permission for notifications. Most states pass Letters.Open straight to State as
 * their callback. States of one popup that differ only in the delay show it before and after its
 * buttons or stars appear. The announcements take another way: their state replaces Begin and lets
 * the menu open the popup.
 */
namespace Screens;

static class Letters
{
    /// <summary>
    /// Needs a UIDirector in the loaded scene. Having no parameters, it can be passed as a callback
    /// without a lambda.
    /// </summary>
    public static void Open<T>() where T : UIPopup => SceneReferences.UIDirector!.PrependPopup<T>();

    /// <summary>
    /// The second entry leaves out id and icon, so the popup is shown with both a full and a sparse
    /// announcement.
    /// </summary>
    public const string Announcements = """
        [{"title":"Long evening","message":"On Friday the lanterns stay on, and every chest opens twice as fast.","id":2,"icon":"Clock"},
         {"title":"Lost and found","message":"Somebody left a blue umbrella on the roof. It is Hollis who has it."}]
        """;
}

sealed class NewsPopupSheet : Sheet<NewsPopup>
{
    public override IReadOnlyList<State> States => [State.InMenu("what is new", Letters.Open<NewsPopup>) with { Shapes = Shape.All }];
}

sealed class GlobalAnnouncementPopupSheet : Sheet<GlobalAnnouncementPopup>
{
    public override IReadOnlyList<State> States =>
    [
        // The popup opens by itself when the menu is loaded.
        State.InMenu("two announcements") with
        {
            Begin = static () =>
            {
                // The announcement and the finished tutorial have to be in place before the scene
                // loads, because the menu decides about the popup while loading.
                Corvane.gameConfig.global_announcement = Letters.Announcements;
                TutorialFlow.ForceMainComplete();
                Scenes.Load(GameUtils.MenuSceneName);
            },
            Shapes = Shape.All,
        },
    ];
}

sealed class SaveNoticePopupSheet : Sheet<SaveNoticePopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("a newer save", static () =>
        {
            // The notice is added before the popup opens, so there is something to list.
            SaveNotices.Add("notice_newer_save", "/home/konstantin/.local/share/Quellmark/save.db.newer-1");
            Letters.Open<SaveNoticePopup>();
        }) with { Shapes = Shape.All },
    ];
}

sealed class RateUsSheet : Sheet<RateUs>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("the stars appear", Letters.Open<RateUs>, after: 0.5f) with { Shapes = [Shape.Wide] },
        State.InMenu("all stars are visible", Letters.Open<RateUs>) with { Shapes = Shape.All },
    ];
}

/// <summary>
/// The card is shown by its own method, which returns a task. Forget lets that task run on without
/// being awaited, so the callback returns at once.
/// </summary>
sealed class StorePageSheet : Sheet
{
    public override Type Shows => typeof(StorePageCard);

    public override IReadOnlyList<State> States =>
    [
        State.InMenu("no stars yet", static () => StorePageCard.Show(0).Forget()) with { Shapes = Shape.All },
        State.InMenu("four stars", static () => StorePageCard.Show(4).Forget()),
    ];
}

sealed class NewVersionPopupSheet : Sheet<NewVersionPopup>
{
    public override IReadOnlyList<State> States => [State.InMenu("a new version", Letters.Open<NewVersionPopup>) with { Shapes = Shape.All }];
}

/// <summary>
/// At 0.9 seconds the answers are still missing, and at 2.5 they are there; a change to the popup's
/// timing must keep both true.
/// </summary>
sealed class NotificationEnablePopupSheet : Sheet<NotificationEnablePopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("before the answers appear", Letters.Open<NotificationEnablePopup>, after: 0.9f) with { Shapes = [Shape.Wide] },
        State.InMenu("the answers are visible", Letters.Open<NotificationEnablePopup>, after: 2.5f) with { Shapes = Shape.All },
    ];
}
