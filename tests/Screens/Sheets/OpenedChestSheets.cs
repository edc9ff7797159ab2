/*
 * Shows a chest while it is opened, and the popup that describes a chest beforehand. For the
 * first, Open sets up the popup with prepared loot, and Deal then taps or skips through the
 * rewards at fixed times. For the second, Ask puts a real chest into ChestController and opens the
 * popup on it, while chests from the shop, pass or raid are created and shown directly. The delays
 * must fit the waits in Deal.
 */
namespace Screens;

sealed class ChestOpenPopupSheet : Sheet<ChestOpenPopup>
{
    /// <summary>
    /// Looked up anew on each use. The popup must already exist before it is opened, because Open
    /// sets it up first.
    /// </summary>
    static ChestOpenPopup Popup => Director.GetPopup<ChestOpenPopup>()!;

    public override IReadOnlyList<State> States =>
    [
        State.InMenu("breaks open", () => Open(ChestQuality.GREEN, Few()), after: 1.62f) with { Shapes = [Shape.Wide] },
        State.InMenu("gives an epic weapon", () => Deal(ChestQuality.RED, Few(), taps: 4), after: 6.2f) with { Shapes = Shape.All },
        State.InMenu("about to give an epic weapon", () => Deal(ChestQuality.SILVER, Few(), taps: 4), after: 4.95f) with { Shapes = [Shape.Wide] },
        State.InMenu("gives a weapon part", () => Deal(ChestQuality.GREEN, Spring(), taps: 0), after: 2.8f),
        State.InMenu("holds many cards", () => Deal(ChestQuality.PURPLE, Many(), taps: 7), after: 6) with { Shapes = Shape.All },
        State.InMenu("shows all that it gave", () => Deal(ChestQuality.GREEN, Many(), taps: 0, skips: 2), after: 6) with { Shapes = Shape.All },
    ];

    /// <summary>
    /// The loot is handed over before the popup is shown, so it opens with its content. It is
    /// passed with grant set to false, as it is only there to be seen.
    /// </summary>
    static void Open(ChestQuality quality, LootList loot)
    {
        Popup.Setup(ChestController.ChestData.Create(quality, 12), loot, grant: false);
        Director.PrependPopup<ChestOpenPopup>();
    }

    /// <summary>
    /// Taps begin at 2.4 seconds and follow every 0.5. Four taps end with one at 2.4 + 1.5 = 3.9,
    /// before the pictures at 4.95 and 6.2; seven end at 5.4, before the one at 6. Two skips fall
    /// at 2.4 and 4.4. More taps or skips need a longer delay in the state.
    /// </summary>
    static async void Deal(ChestQuality quality, LootList loot, int taps, int skips = 0)
    {
        Open(quality, loot);
        await Wait.RealSeconds(2.4f);
        for (var tap = 0; tap < taps; tap++)
        {
            Popup.OnScreenTouch();
            await Wait.RealSeconds(0.5f);
        }
        for (var skip = 0; skip < skips; skip++)
        {
            Popup.OnSkipButton();
            await Wait.RealSeconds(2);
        }
    }

    /// <summary>
    /// The order matters: the epic weapon is added last, after four other rewards, and the states
    /// that show it use four taps.
    /// </summary>
    static LootList Few()
    {
        var loot = new LootList();
        loot.AddCash(2600);
        loot.AddWeaponScrap(WeaponCategory.SUBMACHINE_GUN, 18);
        loot.AddGems(12);
        loot.AddAgentCards(Rarity.COMMON, 6);
        loot.AddWeapon(LootGenerator.CreateItemWeapon(Rarity.EPIC, WeaponId.LMG, 14), skip: false);
        return loot;
    }

    static LootList Spring()
    {
        var loot = new LootList();
        loot.AddWeaponParts(new() { category = WeaponCategory.SUBMACHINE_GUN, rarity = Rarity.COMMON, type = 1 }, 1);
        return loot;
    }

    /// <summary>
    /// Extends Few, so its five rewards come first, and eight more calls bring the total to
    /// thirteen.
    /// </summary>
    static LootList Many()
    {
        var loot = Few();
        loot.AddWeaponScrap(WeaponCategory.SHOTGUN, 14);
        loot.AddWeaponScrap(WeaponCategory.PISTOL, 15);
        loot.AddWeaponScrap(WeaponCategory.SNIPER, 14);
        loot.AddAgentCards(Rarity.UNCOMMON, 10);
        loot.AddTools(1);
        // The loop number serves as both type and rarity, so the three parts differ in both and
        // are not the same reward three times.
        for (var type = 1; type <= 3; type++)
            loot.AddWeaponParts(new() { category = WeaponCategory.ASSAULT_RIFLE, rarity = (Rarity)type, type = type }, 1);
        return loot;
    }
}

sealed class ChestInfoPopupSheet : Sheet<ChestInfoPopup>
{
    /// <summary>
    /// The states with a level of 30 use a purple chest to get the guaranteed rewards; the others
    /// that go through Ask keep level 8.
    /// </summary>
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("can be unlocked", () => Ask(ChestQuality.GREEN)) with { Shapes = Shape.All },
        State.InMenu("guarantees two rewards", () => Ask(ChestQuality.PURPLE, level: 30)) with { Shapes = Shape.Usual },
        State.InMenu("is being unlocked", () => Ask(ChestQuality.SILVER, isStarted: true)),
        State.InMenu("guarantees a reward, and is being unlocked", () => Ask(ChestQuality.PURPLE, level: 30, isStarted: true))
            with { Shapes = Shape.Usual },
        State.InMenu("a gift", () => Ask(ChestQuality.TUTORIAL_CHEST)) with { Shapes = [Shape.Wide] },
        State.InMenu("a chest of the shop",
            () => ChestInfoPopup.OpenGameplay(ChestController.ChestData.Create(ChestQuality.SHOP_UPGRADE, 20), showBest: false))
            with { Shapes = [Shape.Wide] },
        State.InMenu("a chest of the season pass",
            () => ChestInfoPopup.OpenPass(new() { quality = ChestQuality.PASS_0_LARGE, difficultyLevel = 12 }, showPurchase: true))
            with { Shapes = [Shape.Wide] },
        State.InMenu("a chest of a raid",
            () => ChestInfoPopup.OpenGameplay(ChestController.ChestData.Create(ChestQuality.PURPLE, 60), showBest: true))
            with { Shapes = Shape.All },
        State.InLevel("in a level", () => ChestInfoPopup.OpenGameplay(ChestController.ChestData.Create(ChestQuality.PURPLE, 60), showBest: false)),
    ];

    static async void Ask(ChestQuality quality, int level = 8, bool isStarted = false)
    {
        // Nothing touches the chests until the server clock is synchronised, since unlocking one
        // is a matter of time. The state's delay has to cover this wait too.
        await Wait.Until(static () => ServerClock.IsSynchronised);
        var chests = SceneReferences.ChestController!;
        chests.AddChest(quality, level);
        // Taking the chest at index 0 presumes that the player owned none before, which is why
        // these states bring no save with chests.
        var chest = chests.data.ownedChests![0];
        // Unlocking starts before the popup opens, so the popup shows the chest as already under
        // way.
        if (isStarted) chests.OnChestUnlock(chest);
        ChestInfoPopup.Open(chest);
    }
}
