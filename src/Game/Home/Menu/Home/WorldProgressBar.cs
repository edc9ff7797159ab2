/*
 * Fills the bar from the state of the campaign. Setup writes the label, hands the number of levels
 * and the current one to ShowMarks, and compares the player's power with the level's enemies. The
 * developers' buttons go through Step, which applies the change for episodes or for worlds and
 * then makes the home page update itself.
 */
namespace Game;

/// <summary>The player's progress in the present area.</summary>
public sealed partial class WorldProgressBar : Component
{
    public void Setup()
    {
        SetupLevels();
        SetupRecommendedPower();
        buttons.Object.Active = DebugMenuUI.GetData().showLevelSelectButtons;
    }

    void SetupLevels()
    {
        // Once all episodes are completed, the label, badge and marks are left as they were.
        if (CampaignProgress.AreAllEpisodesCompleted()) return;
        var (area, current) = CampaignProgress.GetCurrentAreaAndLevel();
        var part = CampaignProgress.AreEpisodesActive()
            ? LocalizedUIText.GetString("episode_n", CampaignProgress.GetCurrentEpisode() + 1)
            : LocalizedUIText.GetString("world_of_worlds", WorldController.GetWorldConfigIndex(WorldController.GetSelectedWorldType()) + 1,
                WorldController.GetConfig().worlds.Length);
        // Areas are counted from 0 in the data, so index 1 of 5 areas is shown as area 2 of 5.
        levelText.Text =
            $"{part} • {LocalizedUIText.GetString("area_of_areas", CampaignProgress.GetCurrentArea() + 1, CampaignProgress.GetNumAreas())}";
        levelText.AtMost(MostTextWidth);
        // This must come before ShowMarks, which reads the badge's Active to decide whether the
        // last level gets a number and whether the boss is next.
        barSkull.Object.Active = area.HasMiniboss();
        ShowMarks(area.levels.Length, current);
        if (area.HasMiniboss()) skullImage.Icon = Icon.OfFace(area.miniboss!.type.ToString());
    }

    public void SetupRecommendedPower()
    {
        var (area, level) = CampaignProgress.GetCurrentAreaAndLevel();
        // The last argument is the player's power divided by the strongest enemy's, so 300 against
        // 200 gives 1.5. The minimum of 1 prevents a division by zero.
        RecommendedPower.Show(recommendedCPText, skull, area.GetRecommendedCP(level),
            GameUtils.GetCombatPower() / MathF.Max(area.GetMaxEnemyCombatPower(level), 1));
        recommendedCPText.AtMost(MostTextWidth);
    }

    // ---- Buttons for developers, which change the level or world without saving

    public void DebugButtonRight() => Step(EpisodeController.IncrementLevel, WorldController.GetSelectedWorldProgress().AdvanceLevel);

    /// <summary>
    /// The selected world's progress is fetched on each click, even while episodes are active,
    /// because C# evaluates it before Step picks an action.
    /// </summary>
    public void DebugButtonLeft() => Step(EpisodeController.DecrementLevel, WorldController.GetSelectedWorldProgress().StepBackLevel);

    public void DebugButtonBigRight() => Step(
        static () => EpisodeController.GetData().episode++,
        static () =>
        {
            var world = WorldController.GetSelectedWorldType();
            // The last world has no successor, so it is marked as completed instead.
            if (WorldController.ExistsNextWorld(world)) WorldController.GetData().selectedWorld = WorldController.GetNextWorld(world);
            else WorldController.GetSelectedWorldProgress().completed = true;
        });

    public void DebugButtonBigLeft() => Step(
        static () =>
        {
            // The episode never goes below 0 here. At 0, the selected world loses its completed
            // mark instead.
            if (EpisodeController.GetData().episode > 0) EpisodeController.GetData().episode--;
            else WorldController.GetSelectedWorldProgress().completed = false;
        },
        static () =>
        {
            var index = WorldController.GetWorldConfigIndex(WorldController.GetSelectedWorldType());
            // At index 0 the maximum keeps the first world selected.
            WorldController.GetData().selectedWorld = WorldController.GetConfig().worlds[Math.Max(index - 1, 0)].type;
        });

    /// <summary>
    /// Runs just one of the two actions. The bar must sit below a MenuViewStartGame, which is then
    /// refreshed to show the change.
    /// </summary>
    void Step(Action inEpisodes, Action inWorlds)
    {
        (CampaignProgress.AreEpisodesActive() ? inEpisodes : inWorlds)();
        this.GetInParents<MenuViewStartGame>()!.UpdateWorldData();
    }
}
