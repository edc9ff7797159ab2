/*
 * Checks how the wallet is loaded, repaired and saved, and which events it raises. Start puts text
 * into the storage and then runs the launch steps, so a test can read the result from the storage
 * or the wallet. Listen notes the events by name in the order in which they arrive.
 */
namespace Game.Tests;

public class CurrencyWalletTests
{
    const string Key = "CURRENCIES_STORAGE";

    /// <summary>
    /// The returned list goes on filling after the method ends. Tests clear it to leave out events
    /// of their preparations.
    /// </summary>
    static List<string> Listen()
    {
        var heard = new List<string>();
        CurrencyWallet.OnCurrencyDataChanged += () => heard.Add("data");
        CurrencyWallet.OnCurrenciesChanged += () => heard.Add("currencies");
        CurrencyWallet.OnScrapChanged += () => heard.Add("scrap");
        CurrencyWallet.OnWeaponPartsChanged += () => heard.Add("parts");
        CurrencyWallet.OnAgentTagsChanged += () => heard.Add("tags");
        CurrencyWallet.OnAgentShardsChanged += () => heard.Add("shards");
        return heard;
    }

    /// <summary>
    /// The launch flag and the stored text must be in place before CheckFirstLaunch and Load read
    /// them. With isNew false the flag is set beforehand, so the game does not count as new and
    /// gives no gems.
    /// </summary>
    static GameProcess Start(string? stored = null, bool isNew = true)
    {
        var game = new GameProcess();
        KnownAmounts.Use();
        if (!isNew) GameStorage.SetInt("__FIRST__LAUNCH__", 0);
        if (stored != null) GameStorage.SetString(Key, stored);
        GameStorage.CheckFirstLaunch();
        Versioneer.Init();
        CurrencyWallet.Load();
        return game;
    }

    [Fact]
    public void The_first_start_gives_fifty_gems()
    {
        using var game = Start();
        Assert.Equal("""{"gems":50}""", GameStorage.GetString(Key));
        // Spending all the gems must not bring the gift back at the next load.
        CurrencyWallet.SetGems(0);
        CurrencyWallet.Save(raiseEvent: false);
        CurrencyWallet.Load();
        Assert.Equal(0, CurrencyWallet.GetGems());
    }

    [Theory]
    [InlineData("{\"gems\":70")]
    [InlineData("null")]
    [InlineData("")]
    public void A_damaged_wallet_begins_anew(string damaged)
    {
        using var game = Start(damaged);
        Assert.Equal("""{"gems":50}""", GameStorage.GetString(Key));
    }

    [Fact]
    public void The_wallet_is_not_saved_during_a_stage()
    {
        using var game = Start("""{"cash":5}""");
        var heard = Listen();
        GameController.SetSavingDisabled(true);
        CurrencyWallet.SetCash(100);
        CurrencyWallet.Save(raiseEvent: true);
        // While saving is disabled, Save neither writes nor raises events, even with raiseEvent
        // true. Load then brings back the stored 5 cash, and the 100 are lost.
        Assert.Empty(heard);
        Assert.Equal("""{"cash":5}""", GameStorage.GetString(Key));
        CurrencyWallet.Load();
        Assert.Equal(5, CurrencyWallet.GetCash());
    }

    [Fact]
    public void The_wallet_raises_its_events_when_cash_is_added_and_when_the_Purchaser_has_started()
    {
        using var game = Start();
        var heard = Listen();
        CurrencyWallet.Add(new CurrencyData { cash = 1 }, raiseEvent: true);
        // The order is part of the check. Adding cash raises the events for scrap, parts and
        // shards as well, but not the one for tags.
        Assert.Equal(["scrap", "data", "parts", "currencies", "shards"], heard);
        heard.Clear();
        CurrencyWallet.AddAgentShards(AgentId.NINJA, 2, raiseEvent: false);
        CurrencyWallet.Load();
        CurrencyWallet.Load();
        // Drops whatever the two loads raised, so that only events from the start of the Purchaser
        // remain.
        heard.Clear();
        Purchaser.Initialize(static _ => { }).Forget();
        // Initialize is not awaited, so game time has to pass before its events arrive.
        game.Run(1);
        Assert.Equal(["parts", "currencies", "scrap", "tags", "shards"], heard);
    }

    [Fact]
    public void Wrong_part_types_are_corrected()
    {
        using var game = Start("""
            {"weaponParts":{"weaponParts":[
              {"amount":2,"identifier":{"type":3}},{"amount":4,"identifier":{"type":1}},{"amount":1,"identifier":{"rarity":4,"type":3}}]}}
            """, isNew: false);
        // Type 3 becomes 1 in the entry without a rarity, which then merges with the existing one:
        // 2 + 4 = 6. With rarity 4, type 3 is valid and stays.
        Assert.Equal("""{"weaponParts":{"weaponParts":[{"amount":6,"identifier":{"type":1}},{"amount":1,"identifier":{"rarity":4,"type":3}}]}}""",
            GameStorage.GetString(Key));
    }
}
