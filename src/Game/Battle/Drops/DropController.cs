namespace Game;

/// <summary>Drops loot into the stage, and records what the player picks up and what stays behind.</summary>
public sealed partial class DropController : Component
{
    const string ClaimSource = "dropCollection_claim";

    public Data data = new();

    public DropsCollection Picked => data.picked ??= new();

    /// <summary>The loot that the player has left behind in this run. The player can still get it on the end screen.</summary>
    public DropsCollection Unpicked => data.unpicked ??= new();

    internal readonly HashSet<Drop> lying = [];

    static LevelController Level => SceneReferences.LevelController!;

    protected override void Created()
    {
        Level.OnStageLoaded += LevelController_OnStageLoaded;
        Level.OnStageCompleted += SaveUnpickedLoot;
        Level.OnTutorialFailed += SaveUnpickedLoot;
        Level.OnLevelCompleted += LevelController_OnLevelCompleted;
        if (SceneReferences.GameController is { } run) run.OnLevelFailedFinal += SaveUnpickedLoot;
        data = GameStorage.LoadOrNew<Data>();
        SaveData();
    }

    static void LevelController_OnStageLoaded() => LootGenerator.SetSeed(RandomSource.Range(1, int.MaxValue));

    void LevelController_OnLevelCompleted()
    {
        SaveUnpickedLoot();
        if (GivesAllAtTheEnd) AddUnpickedLootToInventory();
    }

    // ---- What the run has brought

    public bool HasCollectedLoot() => !Picked.IsEmpty();

    public bool HasUncollectedLoot() => !Unpicked.IsBelowUnpickedMinimum();

    /// <summary>Whether the player gets even the loot that was left behind, once the level is won.</summary>
    static bool GivesAllAtTheEnd => Level.runData.tutorial || Level.gameMode.IsForLoot;

    /// <summary>Whether the player would leave loot behind by completing the level now.</summary>
    public bool IsLootLying() => !GivesAllAtTheEnd && lying.Any(static drop => drop is not HealPickup && !drop.IsAsGoodAsPicked);

    public void SaveData() => GameStorage.Save(data);

    /// <summary>
    /// Gives the player all drops that are in reach or are already flying to the player.
    /// Records the others as left behind, and saves the record.
    /// </summary>
    public void SaveUnpickedLoot()
    {
        DropWhatIsComing();
        foreach (var pickup in lying.ToArray()) pickup.Settle(this);
        SaveData();
    }

    public void AddUnpickedLootToInventory()
    {
        AddDropCollectionToInventory(Unpicked);
        MoveUnpickedLootToPicked();
    }

    /// <summary>Counts left-behind loot as picked up. This method does not add the loot to the inventory.</summary>
    public void MoveUnpickedLootToPicked()
    {
        Picked.Append(Unpicked);
        ClearUnpickedLoot();
    }

    public void ClearUnpickedLoot()
    {
        data.unpicked = new();
        SaveData();
    }

    public void ClearAllData()
    {
        data = new();
        SaveData();
    }

    public void ClearSavedDataOnly() => GameStorage.DeleteKey(KEY);

    public static void AddDropCollectionToInventory(DropsCollection loot)
    {
        var (cash, inventory) = (loot.currencyData.cash, ItemController.Instance!.inventory);
        if (cash > 0) Corvane.trackSoftIncome(cash, CurrencyWallet.GetCash(), ClaimSource);
        AnalyticsEvents.SendEvent_resource_movement_currencies(income: true, loot.currencyData, ClaimSource);
        CurrencyWallet.Add(loot.currencyData, raiseEvent: true);
        foreach (var weapon in loot.GetItems())
        {
            AnalyticsEvents.SendEvent_weapon_obtained(weapon, ClaimSource);
            inventory.AddItemWeapon(weapon, raise: false, save: false);
        }
        if (loot.GetItems().Count > 0) inventory.Save();
        CurrencyWallet.Save(raiseEvent: true);
    }
}
