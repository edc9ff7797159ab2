/*
 * Does the player's chores in the menu by sending text commands to the game. Run walks through a
 * table of errands, each with a count of what waits and an action that fetches one thing, and
 * repeats the action while the count falls. After each action the player comes home, so that the
 * next one starts from the menu. FollowMarks is a separate pass that presses marked buttons until
 * their marks are gone or it gives up. Faults, Done and the set of faulty errands grow over the
 * life of the object, while the list of runs begins anew with each Run.
 */
namespace Robot;

/// <summary>Opens the chests and takes the rewards that wait for the player at home. If this fails, a fault is reported.</summary>
sealed class Errands
{
    /// <summary>
    /// Limits the tries of one errand within one Run, even if its count keeps falling.
    /// </summary>
    const int MostOfAKind = 60;
    const int MostChoices = 5;
    const float SettlingSeconds = 1;
    /// <summary>
    /// Limits the presses of one button, so that a mark that never goes away cannot keep
    /// FollowMarks busy forever.
    /// </summary>
    const int MostPresses = 3;

    /// <summary>
    /// Waiting must fall after each successful Fetch, because Run takes a count that does not fall
    /// for a fault. The errands are done in this order.
    /// </summary>
    readonly (string Name, Func<int> Waiting, Action Fetch)[] all;
    readonly Session game;
    readonly CareerPlayer player;
    /// <summary>
    /// Run returns this very list, so its result changes when Run is called again.
    /// </summary>
    readonly List<PlayedLevel> runs = [];
    bool wantsOtherModes;
    /// <summary>
    /// Names of errands that have failed. They are not tried again by this object, and each is
    /// reported by Run only once.
    /// </summary>
    readonly HashSet<string> faulty = [];

    public List<string> Faults { get; } = [];

    /// <summary>
    /// Gets a name before each try, so failed tries are listed too.
    /// </summary>
    public List<string> Done { get; } = [];

    public Errands(Session game, CareerPlayer player)
    {
        (this.game, this.player) = (game, player);
        // The counts are functions because each fetch changes them. Chests to unlock count as one
        // at most, since only one can be started at a time: three closed chests give 1, then 0
        // once one is unlocking. Season levels start at 0, so level 4 with 3 rewards taken leaves
        // 4 + 1 - 3 = 2.
        all =
        [
            ("open chests", () => Count(IsOpen), () => Do(Press(IsOpen), "until screen ChestOpenPopup")),
            ("chests for an ad", () => Count(IsForAd), () => Do(Press(IsForAd), "press buttonSkipFull", "until screen ChestOpenPopup")),
            ("chests for gems", () => Count(IsForGems), () => Do(Press(IsForGems), "press buttonOpenNow", "until screen ChestOpenPopup")),
            ("chests to unlock", () => Chests.CanUnlockOneChest() ? Math.Min(Count(IsClosed), 1) : 0, () => Do(Press(IsClosed), "press buttonStart")),
            ("presents", static () => DailyOffers.AreUnlocked ? DailyOffers.GetActiveOffers()
                .Count(static offer => offer is { price: 0, purchased: false }) : 0,
                () => Do("press \"Shop\"", "press \"Free\" in MenuViewShop 1", "press DailyPurchasePopup.OnBuyButton")),
            ("chests of weapons for tokens",
                static () => ShopController.IsShopUnlocked() && ShopController.IsWeaponChestFree() ? CurrencyWallet.GetWeaponChestTokens() : 0,
                () => Do("press \"Shop\"", "press \"Instrument Case\"", "press buttonOpenSpecialWeaponChest", "until screen ChestOpenPopup")),
            ("rewards of the season", static () => PassController.IsPassAvailable() ? PassController.GetLevel()
                + 1 - PassController.GetClaimedFreeRewards().Count : 0, TakeReward),
            ("rewards of the tower", static () => ExpeditionController.HasUnclaimedFloors() ? 1 : 0,
                () => Do("press \"Calls\"", "press ExpeditionButton.OnClick", "wait 3")),
            ("calls", () => MayGoOut("calls") && OperationController.IsUnlocked() ? OperationController.GetAvailableOperations().Count(IsWaiting) : 0,
                () => GoOut("calls", "press \"Calls\"", "press OperationCell.OnClick 1", "press \"Answer\"")),
            ("keycards", () => MayGoOut("keycards") && ExpeditionController.IsAvailable() && !ExpeditionController.IsCompleted()
                ? ExpeditionController.GetAttemptsLeft() : 0,
                () => GoOut("keycards", "press \"Calls\"", "press ExpeditionButton.OnClick", "press \"Go in\" in ExpeditionPanel")),
            ("raids", () => MayGoOut("raids") && Account.IsRaidsUnlocked() ? CurrencyWallet.GetRaidTickets() : 0,
                () => GoOut("raids", "press \"Home\"", "press raidButton", "wait 1", "press \"Go in\" in RaidStartPopup")),
        ];
    }

    /// <param name="wantsOtherModes">true if the robot may also play missions outside the story: a call, a raid and a floor of the tower</param>
    public IReadOnlyList<PlayedLevel> Run(bool wantsOtherModes)
    {
        runs.Clear();
        // Must be set before the first count is read, because MayGoOut looks at it.
        this.wantsOtherModes = wantsOtherModes;
        // The tutorial lets the player press only the control that it points to.
        if (TutorialFlow.IsLeading()) return runs;
        // An errand goes on while its count falls. From 3 waiting, a fetch that leaves 2 leads to
        // another try, but one that leaves 3 or more marks the errand as faulty and ends it.
        foreach (var (name, waiting, fetch) in all)
            for (var (tries, left) = (0, waiting()); left > 0 && tries < MostOfAKind && !faulty.Contains(name); tries++)
            {
                Done.Add(name);
                try
                {
                    fetch();
                    player.ComeHome();
                }
                catch (StepFailure failure)
                {
                    Faults.Add($"{name}: {failure.Message}");
                    faulty.Add(name);
                    player.ComeHome();
                }
                // After a caught failure the name is already in the set, so Add returns false and
                // the same errand is not reported twice.
                if (waiting() is var now && now >= left && faulty.Add(name)) Faults.Add($"{name}: the robot took one of {left}, but {now} remain.");
                left = now;
            }
        return runs;
    }

    /// <summary>Presses every button that has a red dot or is marked as new. A mark that stays is a fault.</summary>
    public void FollowMarks()
    {
        var presses = new Dictionary<SceneObject, int>();
        // Marks are searched anew in each round, since a press can open a screen with other marks
        // or remove some.
        while (FindMarked().Find(button => presses.GetValueOrDefault(button.Element) < MostPresses) is { } button)
        {
            // Counted before the press, so a button without a point to press also uses up its
            // tries and the loop still ends.
            presses[button.Element] = presses.GetValueOrDefault(button.Element) + 1;
            if (!button.IsInView) new Hand(game).ScrollTo(button);
            game.Play(SettlingSeconds);
            if (button.FindPoint() is { } point) new Hand(game).Press(point);
            game.Play(SettlingSeconds);
            // Stays on the present screen as long as it shows a marked button not yet pressed, and
            // goes home only when there is none.
            if (!FindMarked().Exists(one => !presses.ContainsKey(one.Element))) player.ComeHome();
        }
        player.ComeHome();
        Do("press \"Home\"", "wait 1");
        foreach (var button in FindMarked()) Faults.Add($"The mark on {button} stays after the robot has pressed the button.");
    }

    /// <summary>Returns the marked buttons. The tiles that lead to other pages come last.</summary>
    static List<PageButton> FindMarked()
    {
        // Two things count as marks: a notification bubble whose visual is active, and an
        // inventory cell whose item is new.
        var marks = Scenes.Active.FindAll<NotificationBubble>().Where(static mark => mark.visual.Object.ActiveInTree)
            .Select(static mark => mark.Object)
            .Concat(Scenes.Active.FindAll<InventoryGearCell>().Where(static cell => cell.data is { isNew: true }).Select(static cell => cell.Object))
            .ToList();
        // A button counts as marked if a mark lies beneath it in the tree. False sorts before
        // true, so marks on the present page are followed before a tile leads away from it.
        return [.. PageButton.FindAll()
            .Where(button => button.Hindrance() == null && marks.Exists(mark => mark.FindUp(above => above == button.Element) != null))
            .OrderBy(static button => button.IsIn(nameof(MenuTile)))];
    }

    static bool IsWaiting(OperationController.OperationData call) =>
        !call.completed && OperationController.IsOperationDifficultyUnlocked(call.difficulty);

    static ChestController Chests => SceneReferences.ChestController!;

    /// <summary>
    /// Slots with an UNSET quality hold no chest to count. Press skips them by the same test.
    /// </summary>
    static int Count(Func<ChestController.ChestData, bool> fits) =>
        Chests.data.ownedChests!.Count(chest => chest.quality != ChestQuality.UNSET && fits(chest));

    static bool IsOpen(ChestController.ChestData chest) => chest.GetState() == ChestController.ChestState.UNLOCKED;

    static bool IsClosed(ChestController.ChestData chest) => chest.GetState() == ChestController.ChestState.REGULAR;

    /// <summary>
    /// Open chests, chests for an ad and chests for gems exclude one another, so no chest is
    /// counted by two of these errands.
    /// </summary>
    static bool IsForAd(ChestController.ChestData chest) =>
        !IsOpen(chest) && !ChestController.IsGiftChest(chest.quality) && ChestInfoPopup.IsWorthAnAd(chest);

    /// <summary>
    /// Chests that the player cannot afford do not count. Paying for one may thus drop others from
    /// the count too, which Run accepts as progress.
    /// </summary>
    static bool IsForGems(ChestController.ChestData chest) => !IsOpen(chest) && !ChestController.IsGiftChest(chest.quality) && !IsForAd(chest)
        && Chests.GetInstantUnlockPrice(chest, useDiscount: false) <= CurrencyWallet.GetGems();

    /// <summary>
    /// Goes home and returns the command that presses the first fitting chest, but does not press
    /// it. Cells are numbered from 1 and empty slots keep their number: if the first slot is UNSET
    /// and the second fits, the result is "press ChestRewardCell 2". At least one chest must fit.
    /// </summary>
    string Press(Func<ChestController.ChestData, bool> fits)
    {
        Do("press \"Home\"");
        player.ComeHome();
        return $"press ChestRewardCell {Chests.data.ownedChests!.FindIndex(chest => chest.quality != ChestQuality.UNSET && fits(chest)) + 1}";
    }

    /// <summary>
    /// Allows one run of each kind per Run. The kind must equal the name given to GoOut, because
    /// that becomes the name of the run; afterwards the count is 0 and the errand ends.
    /// </summary>
    bool MayGoOut(string kind) => wantsOtherModes && !runs.Exists(run => run.Name == kind);

    /// <summary>
    /// The commands run as the way into the level. If one fails, PlayLevel catches the failure, so
    /// it is found in the faults of the returned run and not in Faults here.
    /// </summary>
    void GoOut(string name, params string[] way) => runs.Add(player.GoOut(name, () => Do(way)));

    /// <summary>Opens the season pass, and takes its next reward with the Enter key.</summary>
    void TakeReward()
    {
        // The reward may ask for a choice. Then the cells are tried from 1 upwards, each confirmed
        // with Enter, until the popup is gone or MostChoices is reached.
        Do("press \"Home\"", "press \"Pass\"", "wait 1", "key Enter", "wait 1");
        for (var cell = 1; cell <= MostChoices && new Sight().Sees(typeof(ChoicePopup)); cell++)
            Do($"press ChoiceCell {cell}", "key Enter", "wait 1");
    }

    /// <summary>
    /// Runs the commands in order, and a failure skips the rest. Each line must be a command that
    /// has an action in the game.
    /// </summary>
    void Do(params string[] lines)
    {
        foreach (var line in lines) Command.Read(line).InGame!(game);
    }
}
