/*
 * Checks how a save is summed up on screen, how a player chooses between two saves, and what a
 * support email contains. xUnit builds a new instance for each case, so the constructor starts a
 * game and brings it to the menu each time, and Dispose ends it. The tests reach that game through
 * static members such as SceneReferences, ServiceCard.Shown and Opener.Last.
 */
using static Game.CloudController;

namespace Game.Tests.Online;

public sealed class OnlineScreenTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);

    public OnlineScreenTests()
    {
        TutorialFlow.ForceMainComplete();
        Scenes.Load(GameUtils.MenuSceneName);
        // The tests use UIDirector without a null check, so the menu must have a current view
        // before they begin.
        Assert.True(game.Until(static () => SceneReferences.UIDirector?.GetPanel<MenuViewer>()?.GetCurrentView() != null));
    }

    public void Dispose() => game.Dispose();

    /// <summary>Every case has the same weapons: a weak one and two equally strong ones. Only the loadouts differ.</summary>
    [Theory]
    [InlineData("""{"activeLoadout":2,"loadouts":[{"weapons":["weak"],"agentId":2},{"weapons":["","strong"],"agentId":6},{"weapons":["twin"]}]}""",
        "strong", AgentId.NINJA)]
    [InlineData("""{"activeLoadout":1,"loadouts":[{"weapons":["gone"],"agentId":2},{"agentId":6}]}""", null, AgentId.NINJA)]
    [InlineData("""{"equippedWeapons":["weak"],"activeAgent":2}""", "weak", AgentId.COWBOY)]
    [InlineData("no record", null, AgentId.VANGUARD)]
    [InlineData(null, null, AgentId.VANGUARD)]
    public void ASaveIsShownWithItsStrongestLoadout(string? equipment, string? weapon, AgentId agent)
    {
        // In the first case "strong" and "twin" tie at level 20, and "strong" is expected although
        // activeLoadout 2 points at "twin". In the second, "gone" is not among the weapons, so no
        // weapon is shown and the agent comes from the active loadout.
        List<SaveEntry> save = [new() { key = Account.KEY, data = """{"level":3,"xp":250}""" }, new()
        {
            key = Inventory.KEY, data = """
                {"agents":[{"agentId":0},{"agentId":2},{"agentId":6}],
                 "weapons":[{"uuid":"weak","weaponID":1,"itemLevel":1},
                   {"uuid":"strong","weaponID":1,"itemLevel":20},{"uuid":"twin","weaponID":1,"itemLevel":20}]}
                """,
        }];
        // Null leaves the record out, while "no record" adds one that isn't JSON. Both must give
        // the same default agent.
        if (equipment != null) save.Add(new() { key = Equipment.KEY, data = equipment });
        var view = DataView.Template.Create(SceneReferences.UIDirector!.Object);
        view.Setup("Mara", save, played: 0);
        Assert.Equal((weapon, "3"), (view.agentPreview.GetPreviewedWeapon()?.uuid, view.levelText.Text));
        Assert.Equal(Database.GetAgentForId(agent)!.rarity, view.agentGround.Rarity);
        Assert.Equal(250f / Account.GetGoalXpForLevel(3), view.levelProgressFill.FillAmount, 0.001f);
    }

    [Theory]
    [InlineData(Key.Left, true)]
    [InlineData(Key.Right, false)]
    public void TheArrowKeysAndEnterChooseASave(Key side, bool keepsLocal)
    {
        bool? kept = null;
        Ask();
        // No frame has run since Ask, so the popup must be up before Ask first suspends.
        var question = (DataConflictPopup)ServiceCard.Shown!;
        Assert.Equal(("3", "5"), (question.localDataView.levelText.Text, question.cloudDataView.levelText.Text));
        // Two presses of one arrow must end on that side, not wrap round to the other.
        foreach (var key in (Key[])[side, side, Key.Enter])
        {
            game.Run(0.3f);
            Input.Post(new KeyEvent(key, IsDown: true));
            game.Frame();
            Input.Post(new KeyEvent(key, IsDown: false));
        }
        game.Run(0.3f);
        Assert.Equal(keepsLocal, kept);

        async void Ask() => kept = await DataConflictPopup.Ask(DataConflictPopup.Question.TwoComputers, Save(level: 3), Save(level: 5), null, "Mara");

        static List<SaveEntry> Save(int level) => [new() { key = Account.KEY, data = $$"""{"level":{{level}}}""" }];
    }

    [Fact]
    public void ASupportEmailDescribesTheDeviceAndTheAccount()
    {
        Corvane.gameConfig.support_email = "help@quellmark.example";
        new SceneObject("Help").Add<SupportButton>().OnClick();
        var letter = Opener.Last!.OriginalString;
        Assert.StartsWith("mailto:help@quellmark.example?subject=", letter);
        // Mail programs show a plus sign literally, so spaces must be escaped as %20.
        Assert.DoesNotContain("+", letter);
        var body = Uri.UnescapeDataString(letter[(letter.IndexOf("&body=") + 6)..]);
        Assert.StartsWith("\n________\n\nModel: ", body);
        Assert.Contains("\nCloud ID: N/A\nAccount ID: N/A\nDevice ID: ", body);
        Assert.Contains($"\nVersion: v{Quellmark.Version} (", body);
    }
}
