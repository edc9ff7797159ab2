/*
 * Queues a welcome card for a hired agent and stores which agents have had theirs. Welcome checks
 * the stored list, fills the card through Setup and appends the popup to the queue. The agent is
 * recorded only in ShowAnimation, so a welcome that was queued but never shown can still come
 * later.
 */
namespace Game;

/// <summary>Welcomes a newly hired agent. Each agent is welcomed only once.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class AgentUnlockedPopup : AgentIntroPopup
{
    public const string KEY_SHOWN_POPUPS = "AGENT_UNLOCKED_POPUP_SHOWN";

    const float CellScale = 1.05f;

    [StoredAs(KEY_SHOWN_POPUPS)]
    public sealed class ShownPopups
    {
        /// <summary>
        /// Null until something is stored. ShouldShowFor reads that as an empty list.
        /// </summary>
        public List<AgentId>? agentids;
    }

    public RarityGround gunBackground = null!;
    public Image icon = null!;
    public RaritySigns stars = null!;
    public Label weaponTitle = null!;

    public UICurrencyElement agentCardCell = null!;

    public static readonly Template<AgentUnlockedPopup> Template = Stage<AgentUnlockedPopup>("welcome_in", static (popup, card) =>
    {
        var things = card.Row(gap: 36).Padded(44, 34);
        things.Object.Add<PanelFace>();
        popup.gunBackground = things.RarityCell(Rarity.COMMON, LootCell.Width * CellScale, LootCell.Height * CellScale);
        popup.icon = popup.gunBackground.Rect.Icon(null, LootCell.Width);
        var words = things.Column(gap: 14, Align.Left);
        words.Text("brings_along", TextLook.QuietText);
        popup.weaponTitle = words.Label(TextLook.Button.Left with { Size = 92 });
        popup.stars = words.Child().Sized(64, 64).Object.Add<RaritySigns>();
        popup.agentCardCell = things.Part(UICurrencyElement.Template);
    });

    public static void Welcome(AgentId id)
    {
        if (!ShouldShowFor(id) || SceneReferences.UIDirector is not { } director) return;
        // The popup holds one agent at a time, so while it is queued a second Setup would replace
        // the agent that is still waiting. In that case this call does nothing.
        if (director.GetPopup<AgentUnlockedPopup>() is not { IsInQueue: false } popup) return;
        popup.Setup(id);
        director.AppendPopup<AgentUnlockedPopup>();
    }

    /// <summary>Welcomes a new agent that was not welcomed before. The Vanguard is left out, because every player begins with this agent.</summary>
    public static void WelcomeNew()
    {
        // Find gives only the first match, so one call welcomes at most one agent, and further
        // newcomers need further calls.
        var newcomer = ItemController.Instance!.inventory.data.agents?.Find(static agent =>
            agent is { isNew: true, agentId: not AgentId.VANGUARD } && ShouldShowFor(agent.agentId));
        if (newcomer != null) Welcome(newcomer.agentId);
    }

    /// <summary>
    /// With a null list the expression is null, which differs from true, so the agent still counts
    /// as not welcomed.
    /// </summary>
    public static bool ShouldShowFor(AgentId id) => GameStorage.LoadOrNew<ShownPopups>().agentids?.Contains(id) != true;

    public static void ResetShownPopups() => GameStorage.Save(new ShownPopups { agentids = [] });

    public void Setup(AgentId id)
    {
        agent = Database.GetAgentForId(id)!.CreateAgent();
        var data = agent.GetData()!;
        if (data.weapon is { } weapon)
        {
            // The background, the stars, the icon and the title use the weapon's lowest rarity,
            // not that of a weapon the player holds.
            gunBackground.Rarity = stars.Rarity = weapon.minimumRarity;
            stars.Rect.Sized(stars.PreferredWidth, 0);
            icon.Icon = Icon.Of(weapon, weapon.minimumRarity);
            weaponTitle.Text = weapon.GetWeaponTitle((int)weapon.minimumRarity);
        }
        var cards = AgentUtils.GetCardsGrantedOnUnlock(id);
        // When the unlock grants no cards, the cell is hidden and its Setup is skipped.
        agentCardCell.Object.Active = cards > 0;
        if (cards > 0) agentCardCell.Setup(new() { type = LootType.AGENT_CARDS, rarity = data.rarity, amount = cards });
    }

    public override void ShowAnimation(bool withAnimation)
    {
        // Marked when shown, not when queued.
        MarkShown(agent.agentId);
        base.ShowAnimation(withAnimation);
    }

    static void MarkShown(AgentId id)
    {
        // Keeps each id in the list only once and avoids a needless save.
        if (!ShouldShowFor(id)) return;
        // Loads the stored list and adds to it, so that the ids of agents welcomed earlier are
        // kept.
        var shown = GameStorage.LoadOrNew<ShownPopups>();
        (shown.agentids ??= []).Add(id);
        GameStorage.Save(shown);
    }
}
