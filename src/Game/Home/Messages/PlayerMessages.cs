namespace Game;

/// <summary>Shows messages to the player at home, one at a time.</summary>
public static class PlayerMessages
{
    /// <summary>Some messages wait until the player has completed this level of the first world. Levels are counted from 0.</summary>
    const int AfterLevel = 9;

    public static bool KnowsTheGame => WorldController.GetWorldProgress(WorldType.CITY).IsLevelIndexCompleted(AfterLevel);

    /// <returns>whether a message has opened</returns>
    public static bool ShowNext(UIDirector director)
    {
        if (director.GetOpenPopupCount() > 0) return false;
        if (SaveNotices.AreWaiting) director.AppendPopup<SaveNoticePopup>();
        else if (NewVersionPopup.ShouldShowUp()) NewVersionPopup.Open();
        if (director.GetOpenPopupCount() > 0 || TutorialFlow.IsLeading()) return director.GetOpenPopupCount() > 0;
        if (RateUs.ShouldShow()) director.AppendPopup<RateUs>();
        else if (GlobalAnnouncementPopup.ShouldShow()) director.AppendPopup<GlobalAnnouncementPopup>();
        else if (KnowsTheGame && NotificationEnablePopup.ShouldShow()) director.AppendPopup<NotificationEnablePopup>();
        return director.GetOpenPopupCount() > 0;
    }
}
