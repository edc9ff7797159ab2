/*
 * Checks what is written to disk by running one game after another on the same temporary folder.
 * The first game changes items and currencies and is disposed at the end of its using block; the
 * next one loads what was saved and is compared with it. The blocks must not overlap, or the
 * second game could read the folder before the first is done with it. Each test case has its own
 * folder, which is deleted when the test ends.
 */
namespace Game.Tests;

public sealed class RestartTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("items").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Joins the bonus types in order, so that the rolled bonuses can be compared as text after the
    /// weapon objects themselves are gone.
    /// </summary>
    static string Bonuses(ItemWeapon weapon) => string.Join(' ', weapon.bonuses!.Select(bonus => bonus.type));

    [Fact]
    public void ThePlayersItemsAreStillThereAfterARestart()
    {
        string bonuses;
        using (var game = new ItemsGame(folder))
        {
            var crossbow = game.Give(WeaponId.Crossbow, Rarity.EPIC, level: 12);
            crossbow.AddUpgradeLevels(3);
            bonuses = Bonuses(crossbow);
            game.Equipment.SetActiveLoadout(1);
            game.Equipment.EquipWeapon(crossbow, 1, raise: true);
            game.Inventory.UnlockAgent(AgentId.COWBOY, raise: true, isNew: true);
            game.Inventory.Save();
            // Goes to loadout 0 and back to 1. Switching must not lose the crossbow, and loadout 1
            // has to be active at the end for the check after the restart.
            foreach (var kit in (int[])[0, 1]) game.Equipment.SetActiveLoadout(kit);
            game.EnterScene();
        }
        using (var game = new ItemsGame(folder))
        {
            Assert.Equal(1, game.Equipment.ActiveLoadoutIndex());
            var crossbow = game.Equipment.GetWeapons()[1]!;
            Assert.Equal((WeaponId.Crossbow, Rarity.EPIC, 12, 3), (crossbow.weaponID, crossbow.rarity, crossbow.itemLevel, crossbow.UpgradeLevel()));
            Assert.Equal(bonuses, Bonuses(crossbow));
            Assert.Equal([AgentId.VANGUARD, AgentId.COWBOY], game.Inventory.data.agents!.Select(agent => agent.agentId));
        }
    }

    [Fact]
    public void OnlyBoughtGoodsAreSavedDuringAStage()
    {
        string bought;
        using (var game = new ItemsGame(folder))
        {
            CurrencyWallet.SetGems(500);
            CurrencyWallet.Add(WeaponCategory.PISTOL, 8, raiseEvent: false);
            // Puts 500 gems and 8 pistol scrap on disk as the starting point, before saving is
            // switched off.
            CurrencyWallet.Save(raiseEvent: false);
            GameController.SetSavingDisabled(true);

            // Given while saving is off, so this crossbow exists only in memory and must be gone
            // after the restart.
            game.Give(WeaponId.Crossbow);
            CurrencyWallet.SetGems(510);
            CurrencyWallet.AddAgentTags(Rarity.RARE, 3, raiseEvent: true);
            // Changes made inside this call reach the disk, but they must not take along the 10
            // gems, 3 tags and the crossbow gained just before.
            GameController.WithSaving(() =>
            {
                CurrencyWallet.SetGems(CurrencyWallet.GetGems() - 120);
                CurrencyWallet.AddAgentTags(Rarity.RARE, 2, raiseEvent: true);
                game.Give(WeaponId.AKM);
            });
            bought = game.Inventory.data.weapons!.Last().uuid!;
            // In memory the stage's gain still counts: 510 - 120 = 390. On disk it does not: 500 -
            // 120 = 380.
            Assert.Equal(390, CurrencyWallet.GetGems());
            // The exception passes through to the caller, and saving must be off again afterwards.
            // The crossbow given next would otherwise be found after the restart.
            Assert.Throws<InvalidOperationException>(() => GameController.WithSaving(() => throw new InvalidOperationException()));
            game.Give(WeaponId.Crossbow);
        }
        using (var game = new ItemsGame(folder))
        {
            // The wallet is static, so it is loaded again to make sure the amounts come from the
            // folder.
            CurrencyWallet.Load();
            // Of the 5 tags only the 2 from inside WithSaving are left.
            Assert.Equal((380, 8, 2),
                (CurrencyWallet.GetGems(), CurrencyWallet.Get(WeaponCategory.PISTOL), CurrencyWallet.GetAgentTags(Rarity.RARE)));
            Assert.Empty(game.Inventory.GetAllWeaponsWithId(WeaponId.Crossbow));
            Assert.Equal(bought, Assert.Single(game.Inventory.GetAllWeaponsWithId(WeaponId.AKM)).uuid);
            Assert.Equal(2, Account.GetStats().GetWeaponsOfRaritySeenCount(Rarity.COMMON));
        }
    }

    [Fact]
    public void PrizesAreThereAfterARestartAndCanBeSpent()
    {
        LootElement[] prizes =
        [
            new() { type = LootType.CASH, amount = 11 }, new() { type = LootType.GEMS, amount = 12 }, new() { type = LootType.TOOLS, amount = 13 },
            new() { type = LootType.RAID_TICKET, amount = 14 }, new() { type = LootType.GEAR_FRAGMENTS, amount = 15 },
            new() { type = LootType.WEAPON_SCRAP, scrapType = WeaponCategory.SNIPER, amount = 16 },
            new() { type = LootType.AGENT_CARDS, rarity = Rarity.EPIC, amount = 17 },
            new() { type = LootType.AGENT_SHARDS, agentId = AgentId.NINJA, amount = 18 },
            new() { type = LootType.WEAPON_PARTS, wpIdentifier = new() { category = WeaponCategory.SHOTGUN, rarity = Rarity.RARE, type = 3 },
                amount = 19 },
        ];
        CurrencyData before;
        string[] owned;
        using (var game = new ItemsGame(folder))
        {
            CurrencyWallet.Load();
            // A new player already owns some gems, so the saved start is kept and added to the
            // expected amounts.
            before = GameStorage.Load<CurrencyData>("CURRENCIES_STORAGE");
            owned = [.. game.Inventory.GetWeapons().Select(weapon => weapon.uuid!)];
            // Nothing saves the wallet after these claims, so Claim has to do it for the prizes to
            // survive the restart.
            foreach (var prize in prizes) LootElement.Claim(prize);
            var weapon = LootGenerator.CreateItemWeapon(Rarity.RARE, WeaponId.UZI, 3);
            // The same weapon is claimed twice, but the Single call after the restart allows only
            // one new weapon, so the second claim must not add a copy.
            for (var copy = 0; copy < 2; copy++) LootElement.Claim(new() { type = LootType.WEAPON, weapon = weapon, amount = 1 });
        }
        using (var game = new ItemsGame(folder))
        {
            CurrencyWallet.Load();
            Assert.All(prizes, prize =>
                Assert.Equal(prize.amount + (prize.type == LootType.GEMS ? before.gems : 0), LootKind.Of(prize.type)!.Held!(prize)));
            var won = game.Inventory.GetWeapons().Single(weapon => !owned.Contains(weapon.uuid));
            // Repeats the amounts of the prizes one by one, so that paying this price uses up each
            // of them exactly.
            var price = new CurrencyData { cash = 11, gems = 12, wrenches = 13, raidTickets = 14, gearFragments = 15, sniperParts = 16 };
            price.agentTags = [new() { rarity = Rarity.EPIC, amount = 17 }];
            price.agentShards = [new() { agentId = AgentId.NINJA, amount = 18 }];
            price.weaponParts.Join([new() { identifier = prizes[^1].wpIdentifier, amount = 19 }]);
            CurrencyWallet.Remove(price, raiseEvent: true);
            // Unlike the claims above, the payment is followed by an explicit save, which the
            // third game depends on.
            CurrencyWallet.Save(raiseEvent: true);
            LootElement.Remove(new() { type = LootType.WEAPON, weapon = won });
        }
        using (var game = new ItemsGame(folder))
        {
            CurrencyWallet.Load();
            Assert.All(prizes, prize => Assert.Equal(prize.type == LootType.GEMS ? before.gems : 0, LootKind.Of(prize.type)!.Held!(prize)));
            // The uuids are compared in order, so the starting weapons must also keep their
            // places.
            Assert.Equal(owned, game.Inventory.GetWeapons().Select(weapon => weapon.uuid));
        }
    }

    [Fact]
    public void AListenerOfTheInventoryIsStillCalledInTheNextScene()
    {
        using var game = new ItemsGame(folder);
        var heard = 0;
        // Subscribes before the scene change and never again. EnterScene replaces the
        // ItemController, so the handler is only called if the subscription is carried over.
        game.Inventory.OnInventoryChanged += () => heard++;
        game.EnterScene();
        LootElement.Claim(new() { type = LootType.AGENT, agentId = AgentId.COWBOY });
        Assert.NotEqual(0, heard);
    }
}
