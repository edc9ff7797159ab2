/*
 * Tests the popup that deals the content of a chest card by card: what is saved and when, the
 * order of the cards, fast tapping, an empty chest and the boost. Each test starts its own game in
 * the menu, since one of them has to restart from the same save folder. Most tests fill a LootList
 * by hand, pass it to Setup and then show the popup with PrependPopup; the grant argument decides
 * whether the wallet receives the loot. Tapping goes through OnScreenTouch until the final buttons
 * appear.
 */
namespace Game.Tests;

public sealed class ChestOpeningTests
{
    const int Moments = 8, Level = 12;

    /// <summary>
    /// Spreads the kills over the dealing of the cards: moment * 12 / 8 gives 0, 1.5, 3 and so on
    /// up to 10.5 seconds. As a float it also keeps the division from dropping the halves.
    /// </summary>
    const float SecondsToLastCard = 12;

    sealed record Owned(int Cash, int Gems, int Weapons, int Chests);

    static ChestController Chests => SceneReferences.ChestController!;

    /// <summary>
    /// Waits for a visible screen, because the popups and controllers used by the tests belong to
    /// the loaded menu. A folder passed as saves lets a second game continue from the first one's
    /// files.
    /// </summary>
    static GameProcess StartInMenu(string? saves = null)
    {
        var game = Quellmark.Start(saves, seed: 3);
        Scenes.Load(GameUtils.MenuSceneName);
        Assert.True(game.Until(() => SceneReferences.UIDirector?.VisibleScreens.Any() == true));
        return game;
    }

    /// <summary>
    /// Takes a snapshot that can be compared by value, because records compare their members.
    /// Opened chests remain in the list as UNSET and must not be counted.
    /// </summary>
    static Owned Count() => new(CurrencyWallet.GetCash(), CurrencyWallet.GetGems(), ItemController.Instance!.inventory.GetWeapons().Count,
        Chests.data.ownedChests!.Count(chest => chest.quality != ChestQuality.UNSET));

    /// <summary>The game saves the content before it shows the first card.</summary>
    [Fact]
    public void TheContentOfAnOpenedChestIsKeptIfTheGameIsKilled()
    {
        for (var moment = 0; moment < Moments; moment++)
        {
            var saves = Directory.CreateTempSubdirectory("chest").FullName;
            var (before, after) = OpenAndKill(saves, moment * SecondsToLastCard / Moments);
            using var again = StartInMenu(saves);
            Assert.Equal(after, Count());
            Assert.True(after.Cash > before.Cash && after.Weapons > before.Weapons && after.Chests == before.Chests - 1);
            // The game is killed before its folder is deleted, because the using declaration
            // disposes of it only at the end of the round, when the folder is gone.
            again.Kill();
            Directory.Delete(saves, recursive: true);
        }
    }

    /// <summary>
    /// Opens a green chest, keeps tapping for the given time and kills the game. With 1.5 seconds
    /// it taps three times, with 0 not at all, so the game dies one frame after the opening.
    /// </summary>
    static (Owned Before, Owned After) OpenAndKill(string saves, float seconds)
    {
        using var game = StartInMenu(saves);
        Chests.AddChest(ChestQuality.GREEN, Level);
        game.Frame();
        // Counted after the chest was added, so the opening must lower the number of chests by
        // one.
        var before = Count();
        Chests.OpenChest(Chests.data.ownedChests![0]);
        game.Frame();
        // Counted one frame after the opening and before any tap. The restarted game must show the
        // same amounts whatever the moment of the kill.
        var after = Count();
        var popup = SceneReferences.UIDirector!.GetPopup<ChestOpenPopup>()!;
        for (var left = seconds; left > 0; left -= 0.5f)
        {
            game.Run(0.5f);
            popup.OnScreenTouch();
        }
        game.Kill();
        return (before, after);
    }

    [Fact]
    public void EveryCardIsDealtAndTheBestWeaponComesLast()
    {
        using var game = StartInMenu();
        var loot = new LootList();
        // The legendary weapon is added first on purpose: the popup has to reorder the loot to
        // show it last.
        loot.AddWeapon(LootGenerator.CreateItemWeapon(Rarity.LEGENDARY, WeaponId.UZI, 5), skip: false);
        loot.AddWeapon(LootGenerator.CreateItemWeapon(Rarity.COMMON, WeaponId.AKM, 5), skip: false);
        loot.AddCash(100);
        loot.AddGearFragments(1);
        var popup = SceneReferences.UIDirector!.GetPopup<ChestOpenPopup>()!;
        popup.Setup(ChestController.ChestData.Create(ChestQuality.SILVER, 1), loot, grant: false);
        popup.director.PrependPopup<ChestOpenPopup>();
        var cash = CurrencyWallet.GetCash();
        List<LootType> seen = [];
        // The condition also does the tapping: each check notes the type on the card, then touches
        // the screen until the buttons appear. A type is noted once, so the two weapons give one
        // entry.
        Assert.True(game.Until(() =>
        {
            if (popup.cardDrop.Object.Active && !seen.Contains(popup.cardDrop.Element.type)) seen.Add(popup.cardDrop.Element.type);
            if (popup.buttons.Object.Active) return true;
            popup.OnScreenTouch();
            return false;
        }, 20));
        Assert.Equal([LootType.GEAR_FRAGMENTS, LootType.CASH, LootType.WEAPON], seen);
        // The last card is still the current one here, and being special shows that it is the
        // legendary weapon and not the common one.
        Assert.True(popup.cardDrop.IsCurrentlySpecial);
        // With grant: false the cards are only shown, so the 100 cash must not reach the wallet.
        Assert.Equal(cash, CurrencyWallet.GetCash());
        popup.OnOKButton();
        Assert.True(game.Until(() => !popup.IsVisible));
    }

    [Fact]
    public void EveryTapShowsANewCardEvenAtFiveTapsASecond()
    {
        const int cards = 17;
        using var game = StartInMenu();
        var loot = new LootList();
        // The weapons differ only in their level, from 1 to 17, which lets the level identify the
        // card.
        for (var level = 1; level <= cards; level++) loot.AddWeapon(LootGenerator.CreateItemWeapon(Rarity.COMMON, WeaponId.AKM, level), skip: false);
        var popup = SceneReferences.UIDirector!.GetPopup<ChestOpenPopup>()!;
        popup.Setup(ChestController.ChestData.Create(ChestQuality.SILVER, 1), loot, grant: false);
        popup.director.PrependPopup<ChestOpenPopup>();
        Assert.True(game.Until(() => popup.cardDrop.Object.Active));
        HashSet<int> seen = [];
        for (var tap = 0; tap < cards; tap++)
        {
            game.Run(0.2f);
            // The card is read before the tap that replaces it. A tap swallowed by an animation
            // would show the same level twice and leave fewer than 17 in the set.
            seen.Add(popup.cardDrop.Element.weapon!.itemLevel);
            popup.OnScreenTouch();
        }
        Assert.Equal(cards, seen.Count);
    }

    [Fact]
    public void AnEmptyChestOpensWithoutCards()
    {
        using var game = StartInMenu();
        var popup = SceneReferences.UIDirector!.GetPopup<ChestOpenPopup>()!;
        popup.Setup(ChestController.ChestData.Create(ChestQuality.SILVER, 1), new LootList(), grant: true);
        popup.director.PrependPopup<ChestOpenPopup>();
        // No tap is sent, so the popup must reach its buttons by itself.
        Assert.True(game.Until(() => popup.buttons.Object.Active, 5));
    }

    /// <summary>The chest has only one card, so the boost must improve that card.</summary>
    [Fact]
    public void ABoostGivesTheAmountThatTheCardShows()
    {
        using var game = StartInMenu();
        var popup = SceneReferences.UIDirector!.GetPopup<ChestOpenPopup>()!;
        var loot = new LootList();
        loot.AddCash(100);
        popup.Setup(ChestController.ChestData.Create(ChestQuality.SILVER, 1), loot, grant: true);
        popup.director.PrependPopup<ChestOpenPopup>();
        Assert.True(game.Until(() =>
        {
            popup.OnScreenTouch();
            return popup.boostFreeButton.Object.ActiveInTree;
        }));
        popup.OnBoostFreeButton();
        game.Frame();
        // During the boost the buttons are hidden, and the free boost is already used up.
        Assert.False(popup.buttons.Object.Active || Chests.HaveFreeBoost());
        // The wallet has the tripled amount, 3 * 100, before the animation ends. The card in the
        // table must show the same 300 afterwards.
        Assert.Equal(300, CurrencyWallet.GetCash());
        Assert.True(game.Until(() => popup.buttons.Object.Active, 8));
        Assert.False(popup.boostFreeButton.Object.Active);
        Assert.Equal(300, popup.table.Object.AllInChildren<MenuChestCard>()[0].chestReward.amount);
    }
}
