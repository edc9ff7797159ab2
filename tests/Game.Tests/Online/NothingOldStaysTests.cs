/*
 * Checks that a save which replaces another leaves nothing of the old one behind, on the computer
 * or in the cloud. StartWithMuchProgress fills many records with values that depend on the level,
 * the desk uploads them, and a second computer then takes over that save or replaces it. The
 * outcome is compared record by record or key by key, so a single leftover fails the test. The
 * last test pins down which records are not synced at all.
 */
using static Game.Tests.Online.TwoComputers;

namespace Game.Tests.Online;

public sealed class NothingOldStaysTests : IDisposable
{
    readonly TwoComputers computers = new();

    public void Dispose() => computers.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]     // a newcomer's save lacks many records
    public void ASaveFromTheCloudReplacesAllProgress(bool hasMuchProgress)
    {
        Dictionary<string, string> onLaptop, onDesk;
        using (var desk = hasMuchProgress ? StartWithMuchProgress("desk", level: 34, AgentId.NINJA) : computers.StartAtHome("desk", level: 1))
            SignIn(desk);
        // Level and friend differ from the desk's, so a record left over from the laptop can't
        // pass for one of the desk's.
        using (var laptop = StartWithMuchProgress("laptop", level: 27, AgentId.COWBOY))
        {
            // Not awaited yet, because the sign-in can finish only after the question below is
            // answered.
            var connected = BeginSignIn(laptop);
            Answer(laptop, keepsLocal: false);
            BeginAnew(laptop);
            Assert.True(Wait(laptop, connected));
            onLaptop = PlayAndReadRecords(laptop);
        }
        using (var desk = computers.Start("desk"))
        {
            Scenes.Load(GameUtils.FirstSceneName);
            onDesk = PlayAndReadRecords(desk);
        }
        // The keys come first, since a record found on one side only is a leftover or a loss. The
        // values are compared together with their key, so that a failure names the record.
        Assert.Equal(onDesk.Keys.Order(), onLaptop.Keys.Order());
        Assert.All(onDesk.Keys, key => Assert.Equal((key, onDesk[key]), (key, onLaptop[key])));
    }

    [Fact]
    public void ABeginnersGameThatReplacesTheCloudsSaveReplacesAllOfIt()
    {
        using (var desk = StartWithMuchProgress("desk", level: 34, AgentId.NINJA)) SignIn(desk);
        List<string> onLaptop;
        using (var laptop = computers.StartAtHome("laptop", level: 3))
        {
            var connected = BeginSignIn(laptop);
            Answer(laptop, keepsLocal: true);
            Assert.True(Wait(laptop, connected));
            Assert.True(Send(laptop));
            onLaptop = [.. CloudController.Implementation.CollectCloudSave().Select(static entry => entry.key)];
        }
        using var tablet = computers.Start("tablet");
        Assert.True(Wait(tablet, BeginSignIn(tablet)));
        // Asks for the synced keys in full, not just the laptop's, so a record that remains of the
        // desk's save shows up as an extra key.
        Assert.Equal(onLaptop.Order(), Wait(tablet, ServerController.LoadSaveData(CloudController.Implementation.GetSyncedKeys()))
            .Select(static entry => entry.key).Order());
    }

    /// <summary>
    /// A new stored record must either be synced or be added to this list. The ordinal order
    /// matters: it puts PLAYER_DATA before PLAY_MONEY_STORE, because E comes before the underscore.
    /// </summary>
    [Fact]
    public void OnlyTheseRecordsStayOutOfTheCloud() => Assert.Equal(
        [
            "CLOUD_DATA", "DATA_LEVEL_CONTROLLER", "DEBUGMENU_UI_DATA", "DEBUGUI_DATA", "GLOBAL_ANNOUNCEMENT_POPUP", "KEY_AUDIO_DATA",
            "PLAYER_DATA", "PLAY_MONEY_STORE", "SIGNED_IN_PLAYER",
        ],
        StoredAsAttribute.Records.Keys.Except(CloudController.Implementation.GetSyncedKeys()).Order(StringComparer.Ordinal));

    GameProcess StartWithMuchProgress(string computer, int level, AgentId friend)
    {
        var game = computers.StartAtHome(computer, level);
        GameController.SetSavingDisabled(false);
        // Claims one piece of every loot type. The same filled-in drop serves them all, so
        // whichever field a type reads has a value.
        foreach (var type in Utils.GetEnumList<LootType>())
            LootElement.Claim(new()
            {
                type = type, amount = level, agentId = friend, rarity = Rarity.RARE, scrapType = WeaponCategory.SNIPER,
                weapon = LootGenerator.CreateItemWeapon(Rarity.RARE, WeaponId.UZI, level),
                gear = LootGenerator.CreateItemGear(Rarity.COMMON, GearId.CAP),
                wpIdentifier = new() { category = WeaponCategory.SNIPER, rarity = Rarity.RARE, type = 2 },
            });
        // Needs the loot from above, since it takes the first gear in the inventory.
        ItemController.Instance!.equipment.EquipGear(ItemController.Instance.inventory.GetGear()[0], raise: true);
        PassController.GainExperience(level * 10);
        Workshop.GainExperience(level * 10);
        // Gives 4 for level 34 and 7 for level 27, so the two computers differ here as well.
        RaidController.GetData().maxCompletedDifficultyIndex = level % 10;
        RaidController.SaveData();
        EpisodeController.AddToCompletedStages(level);
        EpisodeController.SaveData();
        // Gives the game time to store the changes before a test signs in or closes it.
        game.Run(2);
        return game;
    }

    /// <summary>Plays until the home screen appears. Then returns what the game has saved about the player's progress.</summary>
    static Dictionary<string, string> PlayAndReadRecords(GameProcess game)
    {
        Play(game, IsHome);
        game.Run(3);
        // Leaves out three records that are not compared between computers. Texts of at most two
        // characters, such as {}, are dropped too, so an empty record counts the same as a missing
        // one.
        return game.Store.Keys.Except([CloudController.KEY, CloudImplementation.IMPL_KEY, PlayMoneyStore.KEY])
            .Select(key => (Key: key, Text: game.Store.GetText(key) ?? "")).Where(static one => one.Text.Length > "{}".Length)
            .ToDictionary(static one => one.Key, static one => one.Text);
    }
}
