/*
 * Checks how dropped loot reaches the player: the flight of pickups, labels on the floor, saving,
 * loot left behind, hearts and loot boxes. A test drops a known list, or places a box, at an
 * offset from the agent that decides whether it is collected, lets game time pass with Run, and
 * then compares the wallet with the Picked and Unpicked tallies of the drop controller. PlayerGame
 * supplies a running stage for each test, and the constructor calls Face before the test body
 * starts. Time matters throughout: many assertions hold only between two calls of Run.
 */
namespace Game.Tests;

public sealed class PickupTests : IDisposable
{
    readonly PlayerGame game = new();

    public PickupTests() => game.Face();

    public void Dispose() => game.Dispose();

    static DropController Drops => SceneReferences.DropController!;

    static readonly GameUtils.WeaponPartIdentifier part = new() { category = WeaponCategory.LIGHT_MACHINE_GUN, rarity = Rarity.RARE, type = 3 };

    /// <summary>
    /// Builds a new list on each call, so a test can drop one and build another to compare with.
    /// The amounts differ between most kinds, which helps to tell a mix-up in an assertion.
    /// </summary>
    static LootList SomeLoot()
    {
        var loot = new LootList();
        loot.AddCash(25);
        loot.AddGems(2);
        loot.AddTools(2);
        loot.AddGearFragments(1);
        loot.AddWeaponScrap(WeaponCategory.SHOTGUN, 3);
        loot.AddWeaponParts(part, 1);
        loot.AddAgentCards(Rarity.RARE, 4);
        loot.AddWeapon(LootGenerator.CreateItemWeapon(Rarity.COMMON, WeaponId.M416, 1), skip: false);
        return loot;
    }

    /// <summary>
    /// Loot one metre away on each axis must stay uncollected for 0.8 seconds, and all of it must
    /// have arrived after 2.3 seconds.
    /// </summary>
    [Fact]
    public void ThePlayerSoonGetsLootThatFallsNearby()
    {
        var (cash, gems) = (CurrencyWallet.GetCash(), CurrencyWallet.GetGems());
        var weapons = ItemController.Instance!.inventory.GetWeapons().Count;
        var seen = new List<LootType>();
        // The event comes once for each collected drop, so the list counts drops and not amounts:
        // 25 cash that arrive as one drop add one entry.
        Drops.OnLootCollected += loot => seen.Add(loot.type);
        Drops.DropAll(SomeLoot(), game.Player.Object.Position + new Vector3(1, 1, 1));
        game.Run(0.8f);
        Assert.Empty(seen);
        game.Run(1.5f);
        Assert.Equal((cash + 25, gems + 2), (CurrencyWallet.GetCash(), CurrencyWallet.GetGems()));
        Assert.Equal(3, CurrencyWallet.Get(WeaponCategory.SHOTGUN));
        Assert.Equal((4, 1), (CurrencyWallet.GetAgentTags(Rarity.RARE), CurrencyWallet.Get(part)));
        Assert.Equal(weapons + 1, ItemController.Instance.inventory.GetWeapons().Count);
        // SomeLoot makes eight calls but nine drops arrive. The two tools do not count as two
        // wrenches either, since the tally below has only one wrench.
        Assert.Equal(9, seen.Count);
        // Picked holds only what was collected from the floor. It therefore has 25 cash, whatever
        // the wallet held before.
        Assert.Equal((25, 2, 1), (Drops.Picked.currencyData.cash, Drops.Picked.currencyData.wrenches, Drops.Picked.GetItems().Count));
    }

    [Fact]
    public void LootThatFallsWhenTheStageEndsStillFliesToThePlayer()
    {
        Drops.DropAll(SomeLoot(), game.Player.Object.Position + new Vector3(1, 1, 1));
        // After 0.3 seconds the loot is still on its way, as the first test shows that nothing is
        // collected before 0.8 seconds.
        game.Run(0.3f);
        game.Stage.FinishStage();
        // Without this check the test would also pass if the end of the stage removed the drops at
        // once, and no flight would be tested.
        Assert.NotEmpty(Scenes.Active.FindAll<Drop>());
        game.Run(2);
        Assert.Empty(Scenes.Active.FindAll<Drop>());
        Assert.Equal(25, Drops.Picked.currencyData.cash);
    }

    /// <summary>
    /// The loot falls eight metres ahead, so that it lies on the floor instead of flying to the
    /// agent.
    /// </summary>
    [Fact]
    public void LootOnTheFloorHasALabel()
    {
        Drops.DropAll(SomeLoot(), game.Player.Object.Position + new Vector3(0, 1, 8));
        game.Run(0.1f);
        var labels = SceneReferences.WorldCanvas!.AllInChildren<DropLabel>().ConvertAll(static label => label.name.Text);
        Assert.Contains("Shotgun scrap (3)", labels);
        // Cash and gems get no label. Names and types are both counted without repeats, so several
        // drops of one type with the same name still match.
        Assert.Equal(SomeLoot().loot.Select(static loot => loot.type).Except([LootType.CASH, LootType.GEMS]).Count(), labels.Distinct().Count());
    }

    /// <summary>
    /// Watches the labels for three seconds, in 60 steps of 0.05 seconds, because they must stay
    /// apart while the loot moves and not just once it lies still.
    /// </summary>
    [Fact]
    public void NoLabelOfLootCoversAnother()
    {
        const float Edge = 0.001f;
        Drops.DropAll(SomeLoot(), game.Player.Object.Position + new Vector3(5, 1, 8));
        var eye = Camera.Main!;
        List<(Vector2 Low, Vector2 High)> labels = [];
        for (var step = 0; step < 60; step++)
        {
            game.Run(0.05f);
            // Labels that are still fading are left out, as only those with an alpha above 0.9
            // must keep clear of each other.
            labels = SceneReferences.WorldCanvas!.AllInChildren<DropLabel>().FindAll(static label => label.group.Alpha > 0.9f)
                .ConvertAll(label => (Corner(label, -0.5f), Corner(label, 0.5f)));
            // Compares each pair once. Two rectangles overlap only if each begins before the other
            // ends on both axes, so a gap on one axis is enough to pass.
            for (var i = 0; i < labels.Count; i++)
                foreach (var other in labels.Skip(i + 1))
                    Assert.False(Vector2.LessThanAll(labels[i].Low, other.High) && Vector2.LessThanAll(other.Low, labels[i].High));
        }
        // Makes sure that there were labels to compare. With an empty list the loop above would
        // pass without checking anything.
        Assert.InRange(labels.Count, 4, 10);

        // Gives one corner of a label in viewport coordinates: side -0.5 is the low corner and 0.5
        // the high one. The size is turned into metres and laid along the right and up axes of the
        // camera, starting from the middle of the label. Edge moves each corner 0.0005 inwards, so
        // labels that merely touch do not count as overlapping.
        Vector2 Corner(DropLabel label, float side)
        {
            var size = label.ground.Rect.Size / DropLabel.UnitsPerMetre;
            var corner = label.Object.Position + (eye.Object.Right * size.X + eye.Object.Up * size.Y) * side;
            return eye.WorldToViewport(corner).AsVector2() - new Vector2(Edge) * side;
        }
    }

    /// <summary>
    /// Drops loot 2.4 metres up and 1.6 metres from two walls, twenty times, and checks that
    /// nothing comes to rest beyond them.
    /// </summary>
    [Fact]
    public void LootOfATallEnemyInACornerDoesNotFlyOverTheWalls()
    {
        var size = game.Stage.text.Size;
        for (var kill = 0; kill < 20; kill++)
        {
            Drops.DropAll(SomeLoot(), game.Stage.Object.Position + new Vector3(1.6f, 2.4f, size.Y - 1.6f));
            game.Run(1.5f);
            Assert.NotEmpty(Drops.lying);
            // Positions are taken relative to the stage. Only the two near walls are checked, at X
            // = 0 and at Z = size.Y.
            Assert.All(Drops.lying, drop => Assert.True((drop.Object.Position - game.Stage.Object.Position) is { X: > 0, Z: var far }
                && far < size.Y, $"{drop.Object.Position} in {size}"));
            // Clears the floor before the next round. The loop runs over a copy, so it does not
            // depend on whether switching a drop off changes the list.
            foreach (var drop in Drops.lying.ToArray()) drop.Object.Active = false;
        }
    }

    /// <summary>If loot were saved at once, a player could kill the game, play the stage again and get the loot twice.</summary>
    [Fact]
    public void LootIsNotSavedBeforeTheStageEnds()
    {
        var before = Stored();
        Drops.DropAll(SomeLoot(), game.Player.Object.Position + new Vector3(1, 1, 1));
        // After 2.5 seconds the loot has been collected, so the equality below shows that
        // collecting it wrote nothing.
        game.Run(2.5f);
        Assert.Equal(before, Stored());
        game.Stage.FinishStage();
        game.Run(0.1f);
        // Both the wallet and the picked tally must reach the storage together, within 0.1 seconds
        // after the stage ends.
        Assert.Equal(25, GameStorage.LoadOrNew<CurrencyData>().cash);
        Assert.Equal(25, GameStorage.LoadOrNew<DropController.Data>().picked!.currencyData.cash);

        // Joins the raw text of six storage entries, so that a change to any of them makes the
        // comparison fail.
        static string Stored() => string.Join('\n', new[]
        {
            "CURRENCIES_STORAGE", Inventory.KEY, Equipment.KEY, DropController.KEY, WorldController.KEY, Account.STATS_KEY,
        }.Select(key => GameStorage.GetString(key)));
    }

    /// <summary>When the stage ends, the agent immediately gets the loot nearby. The player can claim the rest later.</summary>
    [Fact]
    public void ThePlayerCanClaimLootThatWasLeftOnTheFloor()
    {
        const int Near = 7;
        var (cash, near) = (CurrencyWallet.GetCash(), new LootList());
        near.AddCash(Near);
        // This loot lies ten metres ahead and stays behind, while the pile of 7 cash beside the
        // agent is collected when the stage ends.
        Drops.DropAll(SomeLoot(), game.Player.Object.Position + new Vector3(1, 1, 10));
        Drops.DropAll(near, game.Player.Object.Position + Vector3.One);
        game.Run(0.5f);
        game.Stage.FinishStage();
        game.Run(2);
        Assert.Equal(cash + Near, CurrencyWallet.GetCash());
        Assert.Equal(25, Drops.Unpicked.currencyData.cash);
        Assert.True(Drops.HasUncollectedLoot());
        Drops.AddUnpickedLootToInventory();
        // Claiming moves the 25 cash left behind into the wallet, which has then gained 7 + 25 =
        // 32. Nothing must remain that could be claimed twice.
        Assert.Equal((cash + Near + 25, false), (CurrencyWallet.GetCash(), Drops.HasUncollectedLoot()));
        Assert.Equal(Near + 25, Drops.Picked.currencyData.cash);
    }

    /// <summary>
    /// Opens the box and ends the stage with no game time in between. The gems may count as picked
    /// or unpicked, so only their sum is checked.
    /// </summary>
    [Fact]
    public void NothingIsLostFromABoxThatOpensJustBeforeTheStageEnds()
    {
        var box = LootboxRecipe.Build(LootboxKind.GEM);
        box.Parent = game.Stage.Object;
        box.Wake().Get<Lootbox>()!.Open();
        game.Stage.FinishStage();
        Assert.InRange(Drops.Picked.currencyData.gems + Drops.Unpicked.currencyData.gems, 8, 9);
    }

    [Fact]
    public void AHeartFliesOnlyToAHurtAgent()
    {
        var heart = ObjectPool.Show(DropTemplates.Heal, game.Player.Object.Position + new Vector3(1, 1, 0)).Get<HealPickup>()!;
        heart.Spawn();
        game.Run(2);
        // The agent is not hurt yet, so the heart must still lie there after two seconds, although
        // it is near enough to be collected.
        Assert.True(heart.Object.Active);
        game.Player.health = game.Player.maxHealth / 2;
        game.Run(1.5f);
        Assert.False(heart.Object.Active);
        // The heart restores a quarter of the maximum, from 0.5 to 0.75. The healing announced as
        // incoming must be back at 0 once it has arrived.
        Assert.Equal((game.Player.maxHealth * 0.75f, 0), (game.Player.health, game.Player.incomingHealing));
    }

    /// <summary>
    /// The box stands 1.6 metres from the agent. It must be closed after 1.9 seconds, and open with
    /// its loot collected after 5.9. Only the typical type of loot is required, so a box may give
    /// others too.
    /// </summary>
    [Theory]
    [InlineData(LootboxKind.REGULAR, LootType.CASH)]
    [InlineData(LootboxKind.GEM, LootType.GEMS)]
    [InlineData(LootboxKind.AGENT_CARDS, LootType.AGENT_CARDS)]
    [InlineData(LootboxKind.WEAPON_SCRAP, LootType.WEAPON_SCRAP)]
    [InlineData(LootboxKind.OPERATION, LootType.CASH)]
    public void ABoxOpensWhenTheAgentStaysBesideIt(LootboxKind kind, LootType gives)
    {
        var found = new HashSet<LootType>();
        Drops.OnLootCollected += loot => found.Add(loot.type);
        var box = LootboxRecipe.Build(kind);
        (box.Parent, box.Position) = (game.Stage.Object, game.Player.Object.Position + new Vector3(0, 0, 1.6f));
        var opened = box.Wake().Get<Lootbox>()!;
        game.Run(1.9f);
        Assert.False(opened.IsOpen());
        game.Run(4);
        Assert.True(opened.IsOpen());
        Assert.Contains(gives, found);
    }

    /// <summary>If a box opened behind the end screen, the screen would not show its loot.</summary>
    [Fact]
    public void ABoxBesideTheExitStaysClosedAfterTheStage()
    {
        var box = LootboxRecipe.Build(LootboxKind.REGULAR);
        (box.Parent, box.Position) = (game.Stage.Object, game.Player.Object.Position + new Vector3(0, 0, 1.6f));
        var closed = box.Wake().Get<Lootbox>()!;
        // Ends the stage while the box is still closed: the test above shows that a box does not
        // open within 1.9 seconds.
        game.Run(1.5f);
        game.Stage.FinishStage();
        game.Run(1);
        Assert.False(closed.IsOpen());
    }

    [Fact]
    public void TheBoxOfAnOperationIsLockedWhileAnEnemyLives()
    {
        var enemy = game.Face(new Vector3(3, 0, 8))[0];
        var box = LootboxRecipe.Build(LootboxKind.OPERATION);
        (box.Parent, box.Position) = (game.Stage.Object, game.Player.Object.Position + new Vector3(0, 0, 1.6f));
        var locked = box.Wake().Get<Lootbox>()!;
        game.Run(3);
        // The agent has stood there for three seconds, but progress is held at 0.1 while the enemy
        // lives. Its death lets the box open within three more seconds.
        Assert.Equal((false, 0.1f), (locked.IsOpen(), locked.progress));
        enemy.LostAllHealth();
        game.Run(3);
        Assert.True(locked.IsOpen());
    }

    /// <summary>
    /// Follows the cooldown in the run data through a restart and a finished stage.
    /// </summary>
    [Fact]
    public void ARestartedStageHasItsBoxAgainButTheNextStageHasNone()
    {
        TutorialFlow.ForceMainComplete();
        var run = GameController.GetData();
        // With a cooldown of 0, the stage entered next contains a box. The value must be saved
        // before Enter is called.
        run.lootboxCooldown = 0;
        GameController.SaveData();
        game.Enter();
        var place = game.Stage.lootboxes.Single().Object.Position;
        game.Stage.lootboxes[0].Open();
        // Entering again without finishing the stage must bring the box back at the same place,
        // even though it was opened.
        game.Enter();
        Assert.Equal(place, game.Stage.lootboxes.Single().Object.Position);
        game.Stage.FinishStage();
        // Only finishing the stage uses the box up: the cooldown falls from 0 to -1 and the order
        // index rises to 1. Loading the next stage then draws a new cooldown from 3 to 7.
        Assert.Equal((-1, 1), (GameController.GetData().lootboxCooldown, GameController.GetData().lootboxOrderIndex));
        Assert.True(game.Until(() => SceneReferences.LevelController!.stageLoaded && game.Stage.state == StageState.STARTED));
        Assert.Empty(game.Stage.lootboxes);
        Assert.InRange(GameController.GetData().lootboxCooldown, 3, 7);
    }
}
