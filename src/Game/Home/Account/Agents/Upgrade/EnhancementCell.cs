/*
 * Draws one enhancement of an agent as a button and turns its unlock and pick state into fading, a
 * lock, a tick and a breathing glow. The template builds the parts. Setup must run before a click,
 * because it stores the block and the enhancement that the click handlers use. OnClick opens the
 * popup and hands it OnSelect as the callback. OnSelect passes the pick up through the block to
 * the list, and the list then runs Setup again, which is the only place where the state changes.
 */
namespace Game;

/// <summary>A cell that shows an enhancement. A click opens a popup in which the player can pick it for the agent.</summary>
public sealed class EnhancementCell : Component
{
    public enum State
    {
        /// <summary>The player can pick this enhancement, and has not picked one in this tier yet.</summary>
        AVAILABLE = 0,
        SELECTED = 1,

        /// <summary>The agent's level is too low.</summary>
        LOCKED = 2,

        /// <summary>Another enhancement of the tier is picked. The player can still pick this one instead.</summary>
        BLOCKED = 3,
    }

    /// <summary>
    /// Setup resizes only the cell and its icon for an ultimate. The lock and the tick keep 0.36 of
    /// the normal size, about 67, in the larger cell too.
    /// </summary>
    const float Size = 186, UltimateSize = 250, IconShare = 0.78f, MarkShare = 0.36f, FaintAlpha = 0.7f;
    const float Breath = 1.135f, BreathSeconds = 0.65f, Landing = 0.3f, LandSeconds = 0.5f;

    public CanvasGroup canvasGroup = null!;
    public EnhancementGround background = null!;

    public Image vunderAvailable = null!;
    public Image icon = null!;
    public Image lockImage = null!;
    public Rect voverSelected = null!;

    EnhancementTierBlock owner = null!;
    AgentEnhancement enhancement;
    State state;

    public static readonly Template<EnhancementCell> Template = Recipe.Of<EnhancementCell>((cell, root) =>
    {
        root.Pin(Align.Center);
        cell.canvasGroup = root.Object.Add<CanvasGroup>();
        cell.vunderAvailable = root.Cover(-Size * 0.3f).Object.Add<Image>();
        (cell.vunderAvailable.Shape, cell.vunderAvailable.TakesPointer) = (QuadShape.Glow, false);
        cell.vunderAvailable.Color = Theme.UpgradeTop.WithAlpha(0.75f);
        cell.background = root.Cover().Object.Add<EnhancementGround>();
        cell.background.Object.Add<Button>().Calls(cell.OnClick);
        cell.background.Object.Add<UIButtonScaleAnim>();
        cell.icon = cell.background.Rect.Icon(null, Size);
        cell.lockImage = cell.background.Rect.Icon(Icon.Of("Lock"), Size * MarkShare);
        cell.lockImage.Rect.Pin(Align.BottomRight, -8, -6);
        cell.voverSelected = cell.background.Rect.Tick(Size * MarkShare);
    });

    /// <summary>
    /// This is also true for a blocked cell, so it does not mean that the tier still waits for a
    /// pick.
    /// </summary>
    public bool IsUnlocked => state != State.LOCKED;
    public bool IsSelected => state == State.SELECTED;

    public void Setup(EnhancementTierBlock block, AgentEnhancement shown, bool unlocked, bool selected, bool nothingPickedInTier)
    {
        (owner, enhancement) = (block, shown);
        // The order of the tests matters: a locked tier hides a stored pick, and selected counts
        // only if the tier has a valid pick. In an unlocked tier of three cells, no pick makes all
        // three AVAILABLE, while index 1 gives BLOCKED, SELECTED, BLOCKED.
        state = !unlocked ? State.LOCKED : nothingPickedInTier ? State.AVAILABLE : selected ? State.SELECTED : State.BLOCKED;
        var isUltimate = shown.label == EnhancementTierLabel.ULTIMATE;
        var size = isUltimate ? UltimateSize : Size;
        this.Rect.Sized(size, size);
        icon.Rect.Sized(size * IconShare, size * IconShare);
        // An invalid enhancement shows neither an icon nor, further down, a lock, so its cell
        // stays empty.
        icon.Object.Active = shown.id != EnhancementId.INVALID;
        if (icon.Object.Active) icon.Icon = shown.id == EnhancementId.ULTIMATE_UNLOCK ? Icon.OfUltimate(block.AgentId) : Icon.Of(shown.id);
        background.State = state;
        background.IsRound = isUltimate;
        background.IsGlobal = shown.label == EnhancementTierLabel.GLOBAL;
        canvasGroup.Alpha = state is State.LOCKED or State.BLOCKED ? FaintAlpha : 1;
        icon.Greyed = state == State.LOCKED ? 1 : 0;
        lockImage.Object.Active = state == State.LOCKED && icon.Object.Active;
        voverSelected.Object.Active = state == State.SELECTED;
        Breathe(state == State.AVAILABLE);
    }

    public void OnClick()
    {
        Corvane.trackClick("enhancement", $"cell_{enhancement.id}");
        // AVAILABLE and BLOCKED both open the popup as UNLOCKED, which lets the player replace an
        // earlier pick.
        var step = state switch
        {
            State.LOCKED => AgentEnhancementSelectPopup.State.LOCKED,
            State.SELECTED => AgentEnhancementSelectPopup.State.SELECTED,
            _ => AgentEnhancementSelectPopup.State.UNLOCKED,
        };
        AgentEnhancementSelectPopup.Open(enhancement, owner.Agent, step, OnSelect);
    }

    public void OnSelect()
    {
        // This call sets up the whole list again, so the cell already has its new state when the
        // animations below start.
        owner.OnSelect(enhancement.index);
        this.Rect.PunchScale(Landing, LandSeconds, swingsPerSecond: 6).RealTime();
        AnalyticsEvents.SendEvent_perk(owner.Agent, enhancement);
        GetInParents<MenuAgentPanel>()?.PlayEnhancementActivateAnimation(isUltimate: enhancement.id == EnhancementId.ULTIMATE_UNLOCK);
        Marrowind.SendEvent("enhancement_selected", $"enhancement_id: {enhancement.id}");
    }

    void Breathe(bool breathes)
    {
        vunderAvailable.Object.Active = breathes;
        // Setup can run many times, so the old tween is stopped before a new one starts. Resetting
        // the scale makes each breath start from 1 and not from where the last one stopped.
        Tween.Kill(vunderAvailable.Object);
        vunderAvailable.Object.LocalScale = new(1);
        if (breathes) vunderAvailable.Object.ScaleTo(Breath, BreathSeconds).With(Ease.InOutQuad).BackAndForth().RealTime();
    }
}
