/*
 * Shows the popups about saves and accounts: a conflict between two saves, a required update and
 * the sign-in panel. Saves builds an early and a late save as lists of entries in the game's own
 * JSON. Ask gives both to the conflict popup, together with a session and play times. The states
 * at the start set Open instead of passing a callback, as they appear before the menu.
 */
using static Game.CloudController;
using Question = Game.DataConflictPopup.Question;

namespace Screens;

static class Saves
{
    public static readonly List<SaveEntry> Early = Of(level: 2, xp: 240, AgentId.VANGUARD, WeaponId.UZI, weaponLevel: 4, Rarity.COMMON);

    public static readonly List<SaveEntry> Late = Of(level: 11, xp: 9800, AgentId.NINJA, WeaponId.AKM, weaponLevel: 30, Rarity.RARE);

    /// <summary>
    /// The uuid "a" ties the entries together: the inventory holds the weapon under it, and the
    /// loadout names it in its second place. Changing only one of them would leave the loadout
    /// pointing at nothing.
    /// </summary>
    static List<SaveEntry> Of(int level, int xp, AgentId agent, WeaponId weapon, int weaponLevel, Rarity rarity) =>
    [
        Entry(Account.KEY, new Account.Data { level = level, xp = xp }),
        Entry(Inventory.KEY, new Inventory.Data
        {
            agents = [new() { agentId = agent }], weapons = [new() { uuid = "a", weaponID = weapon, itemLevel = weaponLevel, rarity = rarity }],
        }),
        Entry(Equipment.KEY, new Equipment.Data { loadouts = [new() { agentId = agent, weapons = ["", "a"] }] }),
    ];

    static SaveEntry Entry<T>(string key, T record) => new() { key = key, data = StoredJson.Write(record) };
}

sealed class DataConflictSheet : Sheet
{
    public override Type Shows => typeof(DataConflictPopup);

    /// <summary>
    /// The last state compares the late save with an empty list and passes null for the other
    /// computer's record, so the popup must cope with both.
    /// </summary>
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("two computers", static () => Ask(Question.TwoComputers)) with { Shapes = Shape.All },
        State.InMenu("the entered name already has a save", static () => Ask(Question.NewName)) with { Shapes = Shape.All },
        State.InMenu("another account", static () => Ask(Question.OtherAccount)),
        State.AtStart("before the menu, an empty save")
        with { Open = static () => DataConflictPopup.Ask(Question.TwoComputers, Saves.Late, [], null, "Mara").Forget() },
    ];

    static void Ask(Question question)
    {
        const int hour = 3600;
        var now = Utils.GetLikelyTimestamp();
        // Times are in seconds. This computer was last played 30 * 3600 = 108000 seconds ago and
        // the other one 3600 / 4 = 900, so the two ages differ clearly. The value is set before
        // Ask, which is not given it as an argument.
        CloudController.GetData().playedTimestamp = now - 30 * hour;
        // The latest possible date keeps this session from running out.
        ServerController.OverrideSession(new("", "Anna", DateTime.MaxValue, ""));
        DataConflictPopup.Ask(question, Saves.Early, Saves.Late, new() { computer = "Mara's laptop", playedTimestamp = now - hour / 4 },
            "Mara").Forget();
    }
}

sealed class UpdateVersionSheet : Sheet
{
    public override Type Shows => typeof(UpdateVersionPopup);

    public override IReadOnlyList<State> States => [State.AtStart("before the menu") with { Open = UpdateVersionPopup.Open, Shapes = Shape.All }];
}

sealed class CloudSignInPanelSheet : Sheet<CloudSignInPanel>
{
    public override IReadOnlyList<State> States =>
        [State.InMenu("invites to sign in", static () => Director.EnterPanel<CloudSignInPanel>()) with { Shapes = Shape.All }];
}
