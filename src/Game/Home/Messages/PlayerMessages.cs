namespace Game;

/// <summary>
/// What the makers have to say. It comes when the player is back home and nothing else wants him, one thing at a time, and never to who is
/// still finding his way in.
/// </summary>
public static class PlayerMessages
{
    /// <summary>Who has passed this level of the first world, from 0, knows the game.</summary>
    const int AfterLevel = 9;

    public static bool KnowsTheGame => WorldController.GetWorldProgress(WorldType.CITY).IsLevelIndexCompleted(AfterLevel);

    /// <returns>whether there was something to say</returns>
    public static bool ShowNext(UIDirector director)
    {
        if (!KnowsTheGame || TutorialFlow.IsLeading() || director.GetOpenPopupCount() > 0) return false;
        if (RateUs.ShouldShow()) director.AppendPopup<RateUs>(withAnimation: true, hideOthers: true);
        else if (GlobalAnnouncementPopup.ShouldShow()) director.AppendPopup<GlobalAnnouncementPopup>(withAnimation: true, hideOthers: true);
        else if (NewVersionPopup.ShouldShowUp()) NewVersionPopup.Open();
        else if (NotificationEnablePopup.ShouldShow()) director.AppendPopup<NotificationEnablePopup>(withAnimation: true, hideOthers: true);
        return director.GetOpenPopupCount() > 0;
    }
}
