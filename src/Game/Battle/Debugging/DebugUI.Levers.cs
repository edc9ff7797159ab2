/*
 * Builds the testers' panel for a fight and carries out what its controls ask. CreateLevers binds
 * most toggles and sliders directly to fields of data, and some also run a method that applies the
 * change at once. Choosing a miniboss leads through two pages: ChooseMiniboss opens the kinds,
 * SetMiniboss stores one and opens the traits, and RestartScene ends the sequence. The level and
 * game controllers must exist before the levers are built or used.
 */
namespace Game;

// The controls with which testers change a fight.
public sealed partial class DebugUI
{
    const int MostEnemyLevel = 70, MostBreakpoints = 5;
    const float LeastMoveSpeed = 5, MostMoveSpeed = 12;

    /// <summary>
    /// Either 0 (shown) or 1 (hidden). It lives outside data, so it isn't saved with the other
    /// settings.
    /// </summary>
    int uiHideLevel;

    SceneObject affixes = null!, minibosses = null!;

    protected override string Title => "The fight";

    static LevelController Level => SceneReferences.LevelController!;

    static GameController Run => SceneReferences.GameController!;

    protected override void CreateLevers()
    {
        CreateSection("The fighters");
        CreateButton("Quick Complete Stage with Loot", () => Run.QuickCompleteStageWithLoot());
        // The lambdas read the data field anew at each call, so they still reach the right object
        // after LoadPrefs has replaced it.
        CreateSlider("Enemy Level = {0}", () => ref data.enemyLevel, 0, MostEnemyLevel, static () => Level.GetEnemyLevelForCurrentStage());
        CreateToggle("Player Invulnerable", () => ref data.playerInvulnerable);
        CreateToggle("Enemies Invulnerable", () => ref data.enemiesInvulnerable);
        CreateToggle("Allow All Enemies", () => ref data.allowAllEnemies);
        CreateToggle("Always Spawn Elites", () => ref data.alwaysSpawnElites);
        CreateToggle("Always Spawn MiniBosses", () => ref data.alwaysSpawnMiniBosses, ChooseMiniboss);
        if (Level.GetMinibossConfig() != null)
            CreateSlider("Miniboss Breakpoints = {0}", () => ref data.minibossBreakpoints, -1, MostBreakpoints,
                static () => Level.GetMinibossConfig()?.breakpoints ?? 0);

        CreateSection("The stage and its loot");
        // If this toggle is on, the button below goes through all stages of the game. If it is off, the button goes through the stages of the level.
        CreateToggle("Use levels main list index", () => ref data.useMainListIndex);
        // Level.DebugStage binds to the controller that exists while the levers are built, unlike
        // the lambdas, which look it up at each use.
        CreateLeftRightRetriggerButton("{0}", GetStageSelectLabel, Level.DebugStage);
        CreateToggle("Override Visual", () => ref data.overrideVisual);
        CreateLeftRightButton("World {0}", () => VisualController.GetDebugVisual(data.worldIndex).world, ChangePlace);
        // The seed stops at 0: from 0, a step of -1 leaves it at 0.
        CreateLeftRightButton("World SEED {0}", () => data.stageSeed, way => data.stageSeed = Math.Max(0, data.stageSeed + way));
        CreateToggle("Force Lootboxes", () => ref data.forceLootboxes);
        CreateToggle("Force Gem Lootboxes", () => ref data.forceGemLootboxes);
        CreateToggle("Force Agent Lootboxes", () => ref data.forceAgentLootboxes);
        CreateToggle("Force Scrap Lootboxes", () => ref data.forceScrapLootboxes);
        CreateToggle("Force Have Ultimate", () => ref data.forceHaveUltimate);
        CreateToggle("Friendly Fire", () => ref data.friendlyFire);
        // This switch and the one for logging rolls change static properties directly, so they
        // aren't part of data.
        CreateToggle("Frame Meter Enabled", static () => FrameCost.IsShown, static isOn => FrameCost.IsShown = isOn);
        CreateToggle("Override Enemy Count", () => ref data.enemyCountOverride);
        CreateToggle("Skip mini boss animations", () => ref data.minibossAnimSkip);
        CreateToggle("Ignore Enemy Level Req. For Weapon Drops", () => ref data.ignoreDropMinimumEnemyLevel);
        CreateToggle("Ignore Minimum Rarity For Weapon Drops", () => ref data.ignoreDropMinimumRarity);
        CreateToggle("Log What Is Rolled", static () => LootGenerator.IsVerbose, static isOn => LootGenerator.IsVerbose = isOn);
        CreateButton("Log One Drop", LogDrop);
        CreateButton("Spawn enemies", SpawnEnemies);

        CreateSection("The player's controls");
        CreateToggle("Joystick Visible", () => ref data.joystickVisible, SetJoystick);
        CreateToggle("Joystick Force Max", () => ref data.joystickForceMax, SetJoystick);
        CreateToggle("Show Debug Buttons", () => ref data.debugButtonsVisible, static () => SceneReferences.UIDirector?.GetPanel<Gameplay>()
            ?.RefreshDebugButtons());
        CreateToggle("Infinite Revives", () => ref data.infiniteRevives);
        CreateSlider("Move Speed", () => ref data.moveSpeed, LeastMoveSpeed, MostMoveSpeed);
        CreateLeftRightButton("UI HideLevel {0}", () => uiHideLevel, HideInterface);
        CreateButton("TP= {0}", Runner.UpdateTotalTimePlayed, value: static () => TimeSpan.FromSeconds(Runner.GetTotalTimePlayed())
            .ToString(@"hh\:mm\:ss", null));

        affixes = CreatePage("The traits of the miniboss", RestartScene);
        foreach (var affix in Utils.GetEnumList<AffixType>().Where(static affix => affix != AffixType.None))
            CreateToggle(Utils.SplitCamelCase(affix.ToString()), () => Affixes.Contains(affix), isOn => SetAffix(affix, isOn));
        minibosses = CreatePage("The kind of miniboss", () => Turn(affixes));
        // The last nine characters are cut off, so "Bat Mini Boss" becomes "Bat ". Each kind's
        // split name must end in "Mini Boss"; a name of fewer than nine characters would throw.
        foreach (var kind in MinibossLevels.GetKinds(int.MaxValue))
            CreateButton(Utils.SplitCamelCase(kind.ToString())[..^"Mini Boss".Length], () => SetMiniboss(kind));
    }

    /// <summary>
    /// The remainder wraps a main list index past the end: with 10 ids, index 12 shows Ids[2] but
    /// still prints 12. The index must not be negative. The level's own index counts from 0 and is
    /// shown from 1.
    /// </summary>
    object GetStageSelectLabel() => data.useMainListIndex
        ? $"Stage({data.mainListIndex}) : {StageLibrary.Ids[data.mainListIndex % StageLibrary.Ids.Count]}"
        : $"Level({Level.data.stageIndex + 1}) : {Level.data.currentStageId}";

    /// <summary>
    /// Stored settings may hold no list, so it is created on first use and kept in data.
    /// </summary>
    List<AffixType> Affixes => data.affixes ??= [];

    void SetAffix(AffixType affix, bool isOn)
    {
        // Removing first keeps a trait from being listed twice when it is switched on again.
        Affixes.Remove(affix);
        if (isOn) Affixes.Add(affix);
    }

    /// <summary>
    /// Called when the toggle for minibosses changes. If it is on, the tester chooses the kind of miniboss, and then the traits.
    /// After that, the scene restarts.
    /// </summary>
    void ChooseMiniboss()
    {
        // Switching the toggle off opens no page and restarts nothing; the stored kind and traits
        // remain.
        if (data.alwaysSpawnMiniBosses) Turn(minibosses);
    }

    void SetMiniboss(EnemyType kind)
    {
        data.miniboss = kind;
        Turn(affixes);
    }

    void RestartScene()
    {
        Close();
        GameController.HardReset();
    }

    /// <summary>Adds enemies on free spots.</summary>
    static void SpawnEnemies()
    {
        if (Level.currentStage is not { } stage) return;
        stage.SpawnEnemies();
        // Spots without an enemy, or with a destroyed one, are passed over.
        foreach (var spot in stage.enemySpots)
            if (spot.GetSpawnedEnemy() is { IsDestroyed: false } enemy) stage.AddEnemy(enemy);
    }

    static void LogDrop()
    {
        // The first enemy of the stage serves as the sample; without a stage or enemies nothing
        // happens. Test also drops the loot on the floor, besides logging it.
        if (Level.currentStage?.enemies is [var enemy, ..])
            SceneReferences.DropController!.Test(enemy.type, enemy.level, EnemyTemplates.Get(enemy.type));
    }

    void ChangePlace(int way)
    {
        var count = ContentLibrary.Game.All<PlaceLook>().Count;
        // Adding count keeps a step back from 0 from going negative: with 5 places, 0 - 1 + 5
        // gives 4, and 4 + 1 + 5 gives 0. There must be at least one place.
        data.worldIndex = (data.worldIndex + way + count) % count;
        // Without the override the choice is only stored, so the running level isn't interrupted.
        if (data.overrideVisual) Run.RestartLevel();
    }

    void SetJoystick()
    {
        // Both joystick toggles come here, so both values are written together. Without a joystick
        // they stay in data alone.
        if (SceneReferences.Joystick is { } joystick) (joystick.visible, joystick.forceMax) = (data.joystickVisible, data.joystickForceMax);
    }

    void HideInterface(int way)
    {
        // The direction is ignored: either arrow flips between 0 and 1, which gives an alpha of 1
        // or 0.
        uiHideLevel = 1 - uiHideLevel;
        SceneReferences.UIDirector!.Object.GetOrAdd<CanvasGroup>().Alpha = 1 - uiHideLevel;
    }
}
