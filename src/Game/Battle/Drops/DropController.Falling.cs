/*
 * Turns dead enemies and opened boxes into loot on the floor. The Create methods get a LootList
 * from LootGenerator, and DropAll or a method for one kind of loot splits it into piles, which
 * Release shows from the object pool. Delayed drops are wrapped by Coming and wait in the coming
 * list, where either their timer or DropWhatIsComing runs them. GrantLootOf skips the floor and
 * gives the loot directly.
 */
namespace Game;

public sealed partial class DropController
{
    const float PilesApart = 0.03f, MinibossWaits = 0.3f, LootRadius = 0.3f, BoxPickupDelay = 0.75f;
    /// <summary>
    /// With enemies at level 10, an ordinary box rolls its loot for level 13.
    /// </summary>
    const int BoxLevelsAboveEnemies = 3;

    const int FewCardStacks = 3, PilesOfAStack = 3;

    /// <summary>
    /// Handed to each roll for an ordinary enemy, so use up the result of RollLoot before rolling
    /// again. Loot that has to wait, such as a miniboss's, must not sit in this list.
    /// </summary>
    readonly LootList reusedLoot = new();

    /// <summary>Each of these actions drops some loot. They run a moment after the enemy's death or the opening of the box.</summary>
    readonly List<Action> coming = [];

    public event Action<LootElement>? OnLootCollected;

    public event Action<HealPickup>? OnHealDropped;

    /// <summary>
    /// Only the declaring class can invoke an event, so other classes raise it through this method.
    /// </summary>
    internal void RaiseCollected(LootElement loot) => OnLootCollected?.Invoke(loot);

    internal void RaiseHealDropped(HealPickup pickup) => OnHealDropped?.Invoke(pickup);

    public void CreateEnemyDrop(Enemy enemy)
    {
        // Loot and place are fixed at the moment of death, because the enemy may be gone when a
        // delayed drop runs.
        var (loot, place) = (RollLoot(enemy), enemy.Object.Position);
        if (enemy.IsMiniboss()) After(MinibossWaits, Coming(() => DropAll(loot, enemy.Exists() ? FindFree(enemy.targetPoint.Position) : place)));
        else DropAll(loot, place);
        TryDropHeal(enemy);

        // The body may have fallen into a wall. Loot that begins in there may come out behind it, out of reach.
        Vector3 FindFree(Vector3 fallen) => GameUtils.IsInWall(fallen, LootRadius) ? place : fallen;
    }

    /// <summary>Drops what such an enemy would leave, and writes into the log how it was drawn.</summary>
    public void Test(EnemyType type, int level, Template<Enemy> template)
    {
        var wasVerbose = LootGenerator.IsVerbose;
        // The roll happens inside CreateEnemyDrop, even when the drop itself comes later, so
        // logging can be reset right afterwards.
        LootGenerator.IsVerbose = true;
        var enemy = template.Build().Get<Enemy>()!;
        (enemy.type, enemy.level) = (type, level);
        CreateEnemyDrop(enemy);
        LootGenerator.IsVerbose = wasVerbose;
    }

    /// <returns>an action that drops the loot, unless <see cref="DropWhatIsComing"/> has already dropped it</returns>
    Action Coming(Action drop)
    {
        coming.Add(drop);
        return () =>
        {
            // Whoever removes the entry first runs the drop, so the timer does nothing if
            // DropWhatIsComing was earlier. This prevents double loot.
            if (coming.Remove(drop)) drop();
        };
    }

    void DropWhatIsComing()
    {
        // A drop may add further entries, as a miniboss's gems do through DropGem. The loop
        // therefore looks at the list afresh each time and ends only when it is empty.
        while (coming is [var drop, ..])
        {
            coming.RemoveAt(0);
            drop();
        }
    }

    LootList RollLoot(Enemy enemy) =>
        enemy.IsMiniboss() ? LootGenerator.GetMinibossLoot(enemy.level) : LootGenerator.RollEnemyDrop(enemy.level, enemy.IsElite(), reusedLoot);

    /// <summary>Sometimes drops a heart. The chance is higher for strong kinds of enemies.</summary>
    static void TryDropHeal(Enemy enemy)
    {
        // The cast avoids integer division. An enemy with three times a Bat's power turns a chance
        // of 0.02 into 0.06.
        var strength = EnemyStats.GetCombatPower(enemy.type, 1, 0) / (float)EnemyStats.GetCombatPower(EnemyType.Bat, 1, 0);
        if (RandomSource.Value < Corvane.gameConfig.heal_drop_chance * strength) Show<HealPickup>(DropTemplates.Heal, enemy.Object.Position).Spawn();
    }

    // ---- Boxes

    public void CreateLootboxDrop(Lootbox box) => Report("lootbox_regular", DropAll(GetLoot(box), Above(box), BoxPickupDelay));

    public void CreateLootboxWeaponScrapDrop(Lootbox box) => Report("lootbox_weapon_scrap", DropAll(GetLoot(box), Above(box)));

    public void CreateLootboxOperationsDrop(Lootbox box) =>
        Report($"lootbox_operations_{OperationController.GetCurrentOperation().difficulty}", DropAll(GetLoot(box), Above(box), BoxPickupDelay));

    public void CreateLootboxGemsDrop(Lootbox box)
    {
        var loot = GetLoot(box);
        for (var left = loot.FindAllOfType(LootType.GEMS).Sum(gems => gems.amount); left > 0; left--) DropGem(1, Above(box));
        Report("lootbox_gems", loot);
    }

    public void CreateLootboxAgentCardsDrop(Lootbox box)
    {
        var loot = GetLoot(box);
        var cards = loot.FindAllOfType(LootType.AGENT_CARDS);
        // One or two stacks are split into up to three piles each; from three stacks on, each
        // falls as one pile.
        foreach (var stack in cards) DropAgentCards(stack, Above(box), split: cards.Count < FewCardStacks);
        DropCash(loot.FindAllOfType(LootType.CASH).Sum(cash => cash.amount), RandomSource.Range(4, 7), Above(box));
        Report("lootbox_agent_cards", loot);
    }

    static LootList GetLoot(Lootbox box)
    {
        var level = Level.GetEnemyLevelForCurrentStage();
        // The "is var" test matches whatever it gets and only names the operation, so an OPERATION
        // box needs a current operation.
        return box.kind switch
        {
            LootboxKind.GEM => LootGenerator.GetLootboxGemsLoot(),
            LootboxKind.AGENT_CARDS => LootGenerator.GetLootboxAgentCardsLoot(level),
            LootboxKind.WEAPON_SCRAP => LootGenerator.GetLootboxWeaponScrapLoot(level),
            LootboxKind.OPERATION when OperationController.GetCurrentOperation() is var operation =>
                LootGenerator.GetOperationLootboxLoot(operation.enemyLevel, operation.difficulty),
            _ => LootGenerator.GetLootboxLoot(level + BoxLevelsAboveEnemies),
        };
    }

    /// <summary>For developers: gives the player the loot of a skipped stage.</summary>
    public void GrantLootOf(Stage stage)
    {
        // A separate list is needed, since RollLoot may refill reusedLoot on each turn of the
        // loop. Dead enemies and open boxes are left out because their loot has already dropped.
        var loot = new LootList();
        foreach (var enemy in stage.enemies)
            if (enemy.alive) loot.Append(RollLoot(enemy));
        foreach (var box in stage.lootboxes)
            if (!box.IsOpen()) loot.Append(GetLoot(box));
        var drops = loot.GetDropsCollection();
        // Picked is only the record; the next call puts the loot into the inventory. Both are
        // needed to match loot collected from the floor.
        Picked.Append(drops);
        AddDropCollectionToInventory(drops);
    }

    static Vector3 Above(Lootbox box) => box.Object.Position + Vector3.UnitY;

    static void Report(string chest, LootList loot) => AnalyticsEvents.SendEvent_chest_opened(chest, loot, AnalyticsEvents.GetAnalyticsContext());

    // ---- Kinds of loot

    public LootList DropAll(LootList loot, Vector3 place, float pickupDelay = 0)
    {
        foreach (var element in loot.loot) DropLootElement(element, place, pickupDelay);
        return loot;
    }

    void DropLootElement(LootElement loot, Vector3 place, float pickupDelay)
    {
        switch (loot.type)
        {
            case LootType.CASH: DropCash(loot.amount, 1, place, pickupDelay); break;
            case LootType.GEMS: DropGem(loot.amount, place, pickupDelay); break;
            case LootType.WEAPON:
                Level.runData.weaponsDropped++;
                Release(loot, place, pickupDelay);
                break;
            case LootType.WEAPON_SCRAP or LootType.WEAPON_PARTS or LootType.AGENT_CARDS: Release(loot, place, pickupDelay); break;
            case LootType.TOOLS or LootType.GEAR_FRAGMENTS:
                // These fall one by one: an amount of 3 makes three drops of 1.
                for (var left = loot.amount; left > 0; left--) Release(loot with { amount = 1 }, place, pickupDelay);
                break;
            default:
                Log.Error($"[DropLootElement()] LootElement type unsupported ({loot.type})");
                break;
        }
    }

    void DropCash(int amount, int piles, Vector3 place, float pickupDelay = 0)
    {
        // No pile is smaller than 1, and an amount of 0 gives no piles, so the division below is
        // never reached with 0.
        piles = Math.Min(piles, amount);
        for (var pile = 0; pile < piles; pile++)
        {
            // The last pile takes the remainder: 17 in 5 piles gives 3, 3, 3, 3 and 5.
            var cash = new LootElement { type = LootType.CASH, amount = amount / piles + (pile == piles - 1 ? amount % piles : 0) };
            if (pile == 0) Release(cash, place, pickupDelay);
            else After(pile * PilesApart, Coming(() => Release(cash, place, pickupDelay))).PlayTime();
        }
    }

    /// <summary>
    /// Even without a delay the gem is registered through Coming, so DropWhatIsComing can still
    /// release it early.
    /// </summary>
    void DropGem(int amount, Vector3 place, float pickupDelay = 0) =>
        AfterReal(0, Coming(() => Release(new() { type = LootType.GEMS, amount = amount }, place, pickupDelay)));

    static void DropAgentCards(LootElement cards, Vector3 place, bool split)
    {
        var piles = split ? Math.Min(cards.amount, PilesOfAStack) : 1;
        for (var (pile, left) = (0, cards.amount); pile < piles; pile++)
        {
            // Piles vary by up to a fifth, and the last takes what is left, so the sum stays
            // exact. For 10 cards in 3 piles, 10 / 3 is 3, the first two get 2 to 4 each, and the
            // last gets 2 to 6.
            var amount = pile == piles - 1 ? left : (int)MathF.Round(cards.amount / piles * RandomSource.Range(0.8f, 1.2f));
            left -= amount;
            Release(cards with { amount = amount }, place, 0);
        }
    }

    static void Release(LootElement loot, Vector3 place, float pickupDelay)
    {
        var drop = Show<LootDrop>(DropTemplates.Of(loot.type)!, place);
        drop.Spawn(loot);
        // Drop.Enabled sets the delay back to 0.9 seconds when a pooled drop appears, so the extra
        // must be added after Show. A box's 0.75 makes 1.65 seconds.
        drop.AddToPickupDelay(pickupDelay);
    }

    static T Show<T>(Template template, Vector3 place) where T : Component => ObjectPool.Show(template, place, Quaternion.Identity).Get<T>()!;
}
