namespace Game;

/// <summary>
/// What the makers have to say. It comes when the player is back home and nothing else is shown, one thing at a time. The message that
/// there is a newer version comes at once, all others only when no tutorial is running.
/// </summary>
public static class PlayerMessages
{
    /// <summary>A player past this level of the first world, from 0, knows the game.</summary>
    const int AfterLevel = 9;

    public static bool KnowsTheGame => WorldController.GetWorldProgress(WorldType.CITY).IsLevelIndexCompleted(AfterLevel);

    /// <returns>whether there was something to say</returns>
    public static bool ShowNext(UIDirector director)
    {
        if (director.GetOpenPopupCount() > 0) return false;
        if (NewVersionPopup.ShouldShowUp()) NewVersionPopup.Open();
        if (director.GetOpenPopupCount() > 0 || TutorialFlow.IsLeading()) return director.GetOpenPopupCount() > 0;
        if (RateUs.ShouldShow()) director.AppendPopup<RateUs>(withAnimation: true, hideOthers: true);
        else if (GlobalAnnouncementPopup.ShouldShow()) director.AppendPopup<GlobalAnnouncementPopup>(withAnimation: true, hideOthers: true);
        else if (KnowsTheGame && NotificationEnablePopup.ShouldShow())
            director.AppendPopup<NotificationEnablePopup>(withAnimation: true, hideOthers: true);
        return director.GetOpenPopupCount() > 0;
    }
}
