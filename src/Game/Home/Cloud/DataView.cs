/*
 * Draws a summary of a list of save entries, so the same view serves this device's save and a
 * cloud save. Setup gets the account, inventory and equipment records out of the list with Read,
 * lets FindStrongest choose the loadout, and shows that loadout's agent, first weapon and power.
 * Missing or damaged records turn into new ones, so an incomplete save can still be shown.
 * CloudImplementation also uses Read, to judge whether a save has been played.
 */
using static Game.CloudController;

namespace Game;

/// <summary>Shows the progress in a save: the agent with the strongest loadout, the player's level and the combat power.</summary>
public sealed class DataView : Component
{
    public const float Width = 560;

    const float StageHeight = 660, AgentHeight = 520, LevelHeight = 120, TitleHeight = 80, PlayedHeight = 62;

    public Label title = null!;
    public Label playedText = null!;
    public RarityGround agentGround = null!;
    public UIPlayerPreview agentPreview = null!;
    public Label levelText = null!;
    public FillBar levelProgressFill = null!;
    public Label xpText = null!;
    public Label combatPowerText = null!;

    public static readonly Template<DataView> Template = Recipe.Of<DataView>(static (view, root) =>
    {
        var column = root.Object.Add<ColumnLayout>();
        (column.Gap, column.Fills) = (20, true);
        view.title = Line(TextLook.Number with { LeastSize = 30 }, TitleHeight);
        view.playedText = Line(TextLook.Small, PlayedHeight);
        view.agentGround = root.RarityCell(Rarity.COMMON, Width, StageHeight);
        view.agentPreview = view.agentGround.Rect.Child().Pin(Align.Bottom, 0, 70).Agent(AgentHeight);
        (_, view.levelText, view.levelProgressFill, view.xpText) = LevelBar.AddTo(root.Child().Sized(Width, LevelHeight));
        view.combatPowerText = root.Label(TextLook.Number);

        // A long name must not widen the line.
        Label Line(TextLook look, float height)
        {
            var line = root.Label(look);
            line.Get<ContentFit>()!.IsEnabled = false;
            line.Rect.Sized(Width, height);
            return line;
        }
    });

    public void Setup(string name, List<SaveEntry> save, int played)
    {
        title.Text = name;
        // A time of 0 means that none is known, so the line stays empty.
        playedText.Text = played > 0 ? WritePlayed(Utils.GetLikelyTimestamp() - played) : "";
        var (account, inventory) = (Read<Account.Data>(save, Account.KEY), Read<Inventory.Data>(save, Inventory.KEY));
        var (loadout, power) = FindStrongest(Read<Equipment.Data>(save, Equipment.KEY), inventory);

        // If the save doesn't hold the loadout's agent, an empty one takes its place, and the
        // ground falls back to the common rarity when the agent has no data.
        var agent = inventory.agents?.Find(owned => owned.agentId == loadout.agentId) ?? new();
        agentGround.Rarity = agent.GetData()?.rarity ?? Rarity.COMMON;
        agentPreview.Setup(agent, loadWeapon: false);
        // Empty slots are skipped. The weapon is looked up in this save's inventory, and if it
        // isn't there, none is loaded.
        if (loadout.weapons?.Find(static uuid => !string.IsNullOrEmpty(uuid)) is { } first
            && inventory.weapons?.Find(owned => owned.uuid == first) is { } weapon)
            agentPreview.LoadWeapon(weapon);

        var goal = Account.GetGoalXpForLevel(account.level);
        xpText.Text = $"{GameUtils.FormatShortNumber(account.xp)} / {GameUtils.FormatShortNumber(goal)}";
        levelText.Text = GameUtils.FormatShortNumber(account.level);
        // A goal of 0 would mean a division by zero, so the bar is then left as it is. The cast
        // keeps the fraction: 50 of 200 fills 0.25.
        if (goal > 0) levelProgressFill.FillAmount = account.xp / (float)goal;
        combatPowerText.Text = LocalizedUIText.GetString("total_cp_n", $"<color=yellow>{GameUtils.FormatShortNumber(power)}</color>");
    }

    /// <summary>
    /// Each unit starts at two, so no text has to deal with a single minute, hour or day: 119
    /// seconds count as now, 120 are 2 minutes, 7199 are 119 minutes and 7200 are 2 hours. The
    /// division drops the remainder. A negative value, from a clock that is behind the save's time,
    /// also counts as now.
    /// </summary>
    static string WritePlayed(int secondsAgo)
    {
        const int minute = 60, hour = 60 * minute, day = 24 * hour;
        return secondsAgo switch
        {
            < 2 * minute => LocalizedUIText.GetString("played_now"),
            < 2 * hour => LocalizedUIText.GetString("played_minutes_ago", secondsAgo / minute),
            < 2 * day => LocalizedUIText.GetString("played_hours_ago", secondsAgo / hour),
            _ => LocalizedUIText.GetString("played_days_ago", secondsAgo / day),
        };
    }

    static (Loadout Loadout, int Power) FindStrongest(Equipment.Data equipment, Inventory.Data inventory)
    {
        var (strongest, most) = (equipment.GetActiveLoadout(), 0);
        // The other loadouts are compared just when the active one is valid; otherwise the one
        // from GetActiveLoadout is the sole candidate. It takes a higher power to replace the
        // choice, so the earlier of two equals wins, and if no power exceeds 0, the active loadout
        // stays with a power of 0.
        foreach (var loadout in equipment.HasValidActiveLoadout() ? equipment.loadouts! : [strongest])
            if (CalculatePlayerCombatPowerForInventory(inventory, loadout) is var power && power > most) (strongest, most) = (loadout, power);
        return (strongest, most);
    }

    public static T Read<T>(List<SaveEntry> save, string key) where T : new()
    {
        if (save.Find(entry => entry.key == key).data is not { } text) return new();
        try
        {
            // Held as an object so that, if T is a struct, Mend works on the same boxed copy that
            // is returned below.
            object record = GameStorage.Deserialize<T>(text)!;
            RecordMender.Mend(record);
            return (T)record;
        }
        catch (Exception error) when (GameStorage.IsDamage(error))
        {
            // Errors that IsDamage recognizes end here with a new record; others reach the caller.
            return new();
        }
    }
}
