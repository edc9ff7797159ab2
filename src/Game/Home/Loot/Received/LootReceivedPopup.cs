/*
 * Presents loot as cells that appear one after another, then brings in a title and a chest while a
 * progress bar fills up. Both ways in start with Queue, which fetches the popup and puts it at the
 * front of the director's queue, and then call ShowFinds. The time that ShowFinds returns is the
 * base for the schedule of the bar, the chest and the title. The plain way in skips that schedule
 * and shows the button at once.
 */
namespace Game;

/// <summary>Shows the loot of an automatic raid. The player already owns it.</summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class LootReceivedPopup : DialogPopup
{
    const float FindsSeconds = 3, Jitter = 0.1f, AfterFinds = 0.5f, ChestComes = 0.7f, TitleComes = 1, TitleSeconds = 0.35f, NextComes = 1.3f,
        NextSeconds = 0.25f;

    const int LeastBarSteps = 3, MostBarSteps = 8;

    static ChestController Chests => SceneReferences.ChestController!;

    /// <summary>Opens the popup with this loot, but without the progress bar and the chest. Only the debug menu calls this.</summary>
    public static void Open(DropController.DropsCollection loot)
    {
        if (Queue() is not { } popup) return;
        popup.ShowFinds(loot);
        popup.chest.Object.Active = popup.hunting.Object.Active = false;
        popup.buttonNext.Object.Active = true;
        WonChest.ShowWayOn(popup.buttonNext, "thanks", NextWidth, chest: null);
    }

    /// <summary>
    /// Returns null when there is no director or the director has no such popup. Both callers then
    /// return without showing anything.
    /// </summary>
    static LootReceivedPopup? Queue()
    {
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<LootReceivedPopup>() is not { } popup) return null;
        director.PrependPopup<LootReceivedPopup>(hideOthers: false);
        return popup;
    }

    public static void OpenWithAnimation(DropController.DropsCollection loot)
    {
        if (Queue() is not { } popup) return;
        popup.chest.Object.Active = true;
        // If the finds end after 3 seconds, the bar is full at 3.5, the chest appears at 3.7, the
        // title starts to grow at 4 and the button at 5.
        var time = popup.ShowFinds(loot);
        popup.RunBar(time + AfterFinds);
        popup.AddChest(time + ChestComes);
        popup.header.Object.GrowIn(TitleSeconds, time + TitleComes);
    }

    public override void ShowAnimation(bool withAnimation)
    {
        base.ShowAnimation(withAnimation);
        // While another popup is open too, the background keeps whatever the base class has
        // started.
        if (director.GetOpenPopupCount() > 1) return;
        // The raid's card has just closed, so the menu is already dark.
        Tween.Kill(background);
        background.Alpha = 1;
    }

    /// <returns>the seconds until the last reward appears</returns>
    float ShowFinds(DropController.DropsCollection loot)
    {
        var list = new LootList { source = "autoclear" };
        list.AddDropsCollection(loot);
        layoutCurrencies.ClearCells();
        layoutWeapons.ClearCells();
        var time = 0f;
        foreach (var element in list.loot.Shuffle())
        {
            // Each step is an equal share of FindsSeconds, varied by up to a tenth. With 6 finds a
            // step lasts 0.45 to 0.55 seconds. An empty list never gets here, so the result is 0
            // and nothing is divided by zero.
            time += FindsSeconds / list.loot.Count * RandomSource.Range(1 - Jitter, 1 + Jitter);
            (element.type == LootType.WEAPON ? layoutWeapons : layoutCurrencies).AddCell(element, time);
        }
        return time;
    }

    void RunBar(float seconds)
    {
        hunting.Object.Active = true;
        // The previous run ended by shrinking this object to nothing, so its size has to be
        // restored.
        hunting.Object.LocalScale = new(1);
        Tween.Kill(progressBar, hunting.Object);
        progressBar.FillAmount = 0;
        var parts = RandomSource.Range(LeastBarSteps, MostBarSteps + 1);
        var run = Tween.Sequence(owner: progressBar);
        // Each part but the last stops up to 0.9 of a step short of its even share, so the bar
        // moves unevenly but never backwards. With 5 parts, part 2 ends between 0.22 and 0.4 and
        // part 3 between 0.42 and 0.6. The last part ends at exactly 1.
        for (var part = 1; part <= parts; part++)
            run.Append(progressBar.FillTo(part == parts ? 1 : (part - RandomSource.Range(0, 0.9f)) / parts, seconds / parts));
        run.Append(hunting.ScaleTo(0, NextSeconds).With(Ease.InCubic)).RealTime();
    }

    void AddChest(float delay)
    {
        var level = RaidController.GetSelectedDifficultyConfig().MaxLevel;
        var isReceived = Chests.AddLevelCompleteChestCustomPlayType(level, bossStage: false, PlayType.RAID);
        // Without a latest chest, one is created from the next chest for raids, so that the card
        // has data to show either way.
        var won = Chests.Latest
            ?? ChestController.ChestData.Create(ChestController.GetNextChest(PlayType.RAID, isLastArea: false, bossStage: false), level);
        if (isReceived) AnalyticsEvents.SendEvent_chest_obtained(won.quality.ToString(), "raid_auto");
        chest.Show(won, isReceived);
        // A click beside the card must not leave a chest behind.
        background.Get<ClickBeside>()!.IsEnabled = isReceived;
        // Hidden until the delayed callback below has run. That callback returns early for a chest
        // that is opened for nothing, and otherwise lets the button grow in.
        buttonNext.Object.Active = false;
        Tween.Delay(chest, delay, () =>
        {
            chest.Appear(canBeOpened: !isReceived);
            WonChest.ShowWayOn(buttonNext, "thanks", NextWidth, chest);
            if (chest.IsOpenedForNothing) return;
            buttonNext.Object.Active = true;
            buttonNext.Object.GrowIn(NextSeconds, NextComes);
        }).RealTime();
    }

    void OpenChest()
    {
        ChestOpenPopup.OpenForward(chest.data);
        Hide(withAnimation: true);
    }

    public void OnCloseButton() => Hide(withAnimation: true);
}
