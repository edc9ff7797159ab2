/*
 * Previews the rewards of the next campaign level or of the selected raid. The two Open methods
 * store the play type and then queue the popup. Show reads that type, finds the matching title,
 * loot level and stage count, and passes them to Setup, which fills the labels and the weapon
 * cells. The level and stage count are looked up anew on each Show.
 */
namespace Game;

/// <summary>Shows what the player can get in the next level or in a raid: up to eight weapons, and experience.</summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class MenuPossibleLootPopup : DialogPopup
{
    const int MaxWeapons = 2 * CellsPerRow;

    /// <summary>
    /// Must be set before Show runs, since it decides between raid and campaign and affects the
    /// experience shown.
    /// </summary>
    PlayType playType;

    public static void OpenForRegular() => Open(PlayType.STORY, hideOthers: true);

    public static void OpenForRaid() => Open(PlayType.RAID, hideOthers: false);

    static void Open(PlayType playType, bool hideOthers)
    {
        // Without a UIDirector or a registered popup, the request is dropped silently.
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<MenuPossibleLootPopup>() is not { } popup) return;
        popup.playType = playType;
        director.PrependPopup<MenuPossibleLootPopup>(hideOthers: hideOthers);
    }

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        SceneReferences.MenuSounds.defaultPopupQuick?.Play();
        director.EnterHeader<HeaderMenuAll>(UIDirector.HeaderSide.CENTER, popover: true, withAnimation: true);
        // A raid takes its title and loot level from the selected difficulty, and returns before
        // the campaign's progress is read.
        if (playType == PlayType.RAID)
        {
            var difficulty = RaidController.GetSelectedDifficultyConfig();
            labelWorldName.Text = difficulty.GetTitle();
            Setup(difficulty.MaxLevel, RaidController.GetConfig().numStages[1]);
            return;
        }
        var (area, level) = CampaignProgress.GetCurrentAreaAndLevel();
        labelWorldName.Text = WorldController.GetWorldName(area.type);
        Setup(area.GetEnemyLevelForLevel(level), area.GetStageCount(level));
    }

    public void OnExitButton()
    {
        SceneReferences.MenuSounds.backButton?.Play();
        Hide(withAnimation: true);
    }

    void Setup(int lootLevel, int stages)
    {
        labelLootLevel.Text = $"{lootLevel}";
        labelXp.Text = $"+{GameUtils.FormatGroupedNumber(Account.GetXpForLevel(lootLevel, playType, OperationDifficulty.EASY, stages))}";
        blockPassXp.Object.Active = PassController.CanEarnStars();
        labelPassXp.Text = $"+{PassController.GetXpGainForPlayType(playType)}";
        // Counts the weights before the first 0 and subtracts one: 60, 30, 0, 5 gives rarity 1. A
        // missing list gives rarity 0.
        var rarity = GetHighestRarity(LootGenerator.GetDropConfigRow(lootLevel).itemWeights ?? []);
        var weapons = GetWeapons(lootLevel);
        // Every cell gets this same rarity, so a weapon is shown at the level's best and not at
        // its own minimum.
        rowsWeapons.ShowCells(weapons, PossibleLootWeaponCell.Template, (cell, weapon) => cell.Setup(weapon, rarity));
        blockWeapons.Object.Active = weapons.Count > 0;
    }

    /// <summary>Returns the highest rarity that can drop. The weights begin with the lowest rarity, and the first 0 ends the list.</summary>
    public static Rarity GetHighestRarity(int[] weights) => (Rarity)Math.Max(weights.TakeWhile(static weight => weight > 0).Count() - 1, 0);

    /// <summary>
    /// Sorting by the highest minimum level first means that the weapons unlocked last stay when
    /// the list is cut to eight.
    /// </summary>
    public static List<WeaponData> GetWeapons(int lootLevel) =>
        [.. Database.ReferenceItems.weapons.Where(weapon => weapon.minimumEnemyLevel <= lootLevel && weapon.IsDroppable())
            .OrderByDescending(static weapon => weapon.minimumEnemyLevel).Take(MaxWeapons)];
}
