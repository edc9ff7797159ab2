/*
 * Starts the game on one temporary save folder, damages the saves between two starts or writes
 * unusual values into them, and checks what the game makes of that. Where two starts matter, the
 * first game sits in a using block, because it must be disposed before the file is changed or the
 * next game opens it. The tests write and read through the static GameStorage, which takes no game
 * as an argument, so the order of starts decides whose records they see. Change and Read go past
 * the game and open the SQLite file directly.
 */
using Microsoft.Data.Sqlite;

namespace Game.Tests;

/// <summary>What happens between two starts of the game must not cost the player anything.</summary>
public sealed class LostRecordTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("lost-").FullName;

    /// <summary>
    /// xUnit creates a new instance for each test case, so each case has its own folder. The games
    /// are disposed inside the tests, before this deletes the files.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void ARecordWithADamagedKeyComesFromTheCopy()
    {
        using (var game = Quellmark.Start(folder))
        {
            GameStorage.SetString(Inventory.KEY, """{"slots":7}""");
            GameStorage.SetString(DropController.KEY, """{"picked":{}}""");
        }
        // After this, neither key can be found, but for different reasons: the first row still
        // exists under a misspelt key, while the second is gone. Only the first may be restored.
        Change($"UPDATE records SET key = 'PLAYER IMVENTORY' WHERE key = '{Inventory.KEY}'; DELETE FROM records WHERE key = '{DropController.KEY}'");
        using var next = Quellmark.Start(folder);
        Assert.Equal("""{"slots":7}""", GameStorage.GetString(Inventory.KEY));
        // The game itself deletes this record, so it must not come back.
        Assert.False(GameStorage.HasKey(DropController.KEY));
    }

    [Fact]
    public void APlayerWhoseFileIsGoneIsNoBeginnerAndIsTold()
    {
        using (var game = Quellmark.Start(folder)) GameStorage.Save(new Account.Data { level = 8 });
        // Only save.db is deleted. Level 8 must therefore come from something else that the first
        // game left in the folder.
        File.Delete(Path.Combine(folder, "save.db"));
        using var next = Quellmark.Start(folder);
        Assert.Equal(8, GameStorage.LoadOrNew<Account.Data>().level);
        Assert.Equal(LocalizedUIText.GetString("notice_damaged_saves"), SaveNotices.Take());
    }

    [Fact]
    public void AWeaponWithAnUnknownValueIsNamedAndItsRecordIsKept()
    {
        const string weapons = """{"weapons":[{"rarity":1,"weaponID":1},{"rarity":77,"weaponID":1}]}""";
        using (var game = Quellmark.Start(folder))
        {
            GameStorage.SetString(Inventory.KEY, weapons);
            // Each load must drop the weapon with rarity 77 and keep the other. The second load
            // checks that a repeated reading gives the same result.
            for (var load = 0; load < 2; load++) Assert.Single(GameStorage.LoadOrNew<Inventory.Data>().weapons!);
            Assert.True(game.Log.Has(LogLevel.Error, "rarity 77"));
        }
        // Single fails unless there is exactly one file, so two loads may not leave two copies.
        // The copy holds the whole text, with the dropped weapon.
        Assert.Equal(weapons, File.ReadAllText(Directory.GetFiles(Path.Combine(folder, "damaged")).Single()));
    }

    [Fact]
    public void AWeaponWithBillionsOfUpgradesGetsTheMostThatAWeaponCanHave()
    {
        // 2000000000 still fits into an int, whose maximum is 2147483647, so the record can be
        // parsed and only the range is wrong.
        const string record = """{"weapons":[{"_upgradeLevel":2000000000,"bonuses":[{"limitbreakCount":2000000000}],"weaponID":1}]}""";
        using var game = Quellmark.Start(folder);
        GameStorage.SetString(Inventory.KEY, record);
        var weapon = Assert.Single(GameStorage.LoadOrNew<Inventory.Data>().weapons!);
        Assert.True(game.Log.Has(LogLevel.Error, "_upgradeLevel 2000000000"));
        // The question which save to keep reads the other save, too.
        var other = DataView.Read<Inventory.Data>([new() { key = Inventory.KEY, data = record }], Inventory.KEY);
        Assert.Equal(weapon._upgradeLevel, other.weapons![0]._upgradeLevel);
        // The record names no rarity. It is set before the limits are read, so the loaded levels
        // must equal the limits of a legendary weapon.
        weapon.rarity = Rarity.LEGENDARY;
        Assert.Equal((weapon.GetMaxUpgradeLevel(), weapon.GetLimitBreakCount()), (weapon.UpgradeLevel(), weapon.bonuses![0].limitbreakCount));
    }

    /// <summary>The game has a new outfit, a new agent and a new gear bonus. Then the player starts an older version with the same saves.</summary>
    [Fact]
    public void UnknownDetailsCostNeitherTheAgentNorTheKitNorTheGear()
    {
        using var game = Quellmark.Start(folder);
        GameStorage.SetString(Inventory.KEY,
            """{"agents":[{"level":40,"selectedSkin":9999}],"gear":[{"bonuses":[{"id":9999},{"id":2}],"uuid":"cap"}]}""");
        GameStorage.SetString(Equipment.KEY, """{"loadouts":[{"agentId":9999,"gearHead":"cap"}]}""");
        var inventory = GameStorage.LoadOrNew<Inventory.Data>();
        var agent = Assert.Single(inventory.agents!);
        // The unknown ids end differently: the skin becomes UNSET, the bonus leaves the list so
        // that only 2 remains, and the agent of the kit becomes VANGUARD.
        Assert.Equal((40, SkinId.UNSET), (agent.level, agent.selectedSkin));
        Assert.Equal([(GearBonusId)2], Assert.Single(inventory.gear!).bonuses!.Select(static bonus => bonus.id));
        var kit = Assert.Single(GameStorage.LoadOrNew<Equipment.Data>().loadouts!);
        Assert.Equal((AgentId.VANGUARD, "cap"), (kit.agentId, kit.gearHead));
    }

    [Fact]
    public void AnOlderGameFirstCopiesTheSaveOfANewerOne()
    {
        const string newer = """{"gems":7,"moonstones":3}""";
        using (var game = new GameProcess(Quellmark.Settings(folder) with { Version = "9.0.0" }))
        {
            Scenes.Load(GameUtils.MenuSceneName);
            game.Run(1);
            GameStorage.SetString("CURRENCIES_STORAGE", newer);
        }
        // The first start makes the copy and shows the notice. The second must do neither again,
        // and Single fails if there are two copies.
        for (var start = 0; start < 2; start++)
        {
            using var game = Quellmark.Start(folder);
            Scenes.Load(GameUtils.MenuSceneName);
            game.Run(3);
            // This version drops the field it does not know, so only the copy still holds the
            // moonstones.
            Assert.DoesNotContain("moonstones", GameStorage.GetString("CURRENCIES_STORAGE"));
            var copy = Directory.GetFiles(folder, "save.db.newer*").Single();
            Assert.Equal(newer, Read(copy, "SELECT value FROM records WHERE key = 'CURRENCIES_STORAGE'"));
            var notice = Scenes.Active.FindFirst<SaveNoticePopup>();
            // A missing popup gives null, which is not equal to true, so the second start passes
            // without a popup as well as with a hidden one.
            Assert.Equal(start == 0, notice?.IsVisible == true && notice.text.Text.Contains(Path.GetFileName(copy)));
        }
    }

    [Fact]
    public void ADamagedRecordNeitherRepeatsTheFirstDayNorLeavesDebts()
    {
        using var game = Quellmark.Start();
        GameStorage.Save(new Account.Data { level = 8 });
        // The text breaks off in the middle of the object and cannot be parsed. The stored level 8
        // is what still shows that this player is no beginner.
        GameStorage.SetString(TutorialFlow.KEY, """{"step":""");
        GameStorage.SetString("CURRENCIES_STORAGE", """{"gems":-2147483648}""");
        Scenes.Load(GameUtils.FirstSceneName);
        Assert.True(game.Until(static () => Scenes.IsLoaded(GameUtils.MenuSceneName)));
        Assert.True(TutorialFlow.IsMainComplete());
        Assert.InRange(CurrencyWallet.GetGems(), 0, int.MaxValue);
    }

    void Change(string command) => Read(Path.Combine(folder, "save.db"), command);

    static object? Read(string file, string command)
    {
        // Without pooling, disposing the connection closes the file, so a game can open it and the
        // folder can be deleted.
        using var store = new SqliteConnection($"Data Source={file};Pooling=False");
        store.Open();
        using var query = store.CreateCommand();
        query.CommandText = command;
        return query.ExecuteScalar();
    }
}
