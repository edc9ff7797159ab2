/*
 * Shows one prize of the wheel and keeps whether it has been won. Setup fills the cell and clears
 * both marks. When the pointer stops here, the wheel calls SetReceived and AnimateReceived, and
 * before the next spin it calls SetClaimed, which swaps the tick for the dark overlay. A tap opens
 * details about the prize, if Setup allowed it.
 */
namespace Game;

/// <summary>A prize on a wheel.</summary>
public sealed class OperationRewardCell : Component
{
    const float TickSize = 92, WonScale = 1.2f, HopSeconds = 0.35f;

    public LootElementUICell visual = null!;

    /// <summary>Marks the prize of the last spin.</summary>
    public Rect receivedMark = null!;

    /// <summary>Darkens a prize that the player won in an earlier spin.</summary>
    public Rect claimedOverlay = null!;

    public static readonly Template<OperationRewardCell> Template = Recipe.Of<OperationRewardCell>((cell, root) =>
    {
        root.Pin(Align.Center).Size = new(LootCell.Width, LootCell.Height);
        cell.visual = root.Part(LootElementUICell.Template);
        cell.visual.OnClick += static tapped => Explain(tapped.GetLootElement());
        cell.claimedOverlay = root.Cover();
        var shade = cell.claimedOverlay.Object.Add<Image>();
        (shade.Color, shade.Corner) = (Theme.WellTop.WithAlpha(0.78f), Theme.CellCorner);
        cell.claimedOverlay.Sign(Sign.Check, 120).Color = Theme.Better;
        cell.receivedMark = root.Tick(TickSize);
    });

    public OperationController.GambleReward rewardData { get; private set; } = null!;

    /// <summary>
    /// Stays true after SetClaimed has hidden the tick, because the wheel uses it to leave won
    /// prizes out of later spins.
    /// </summary>
    public bool received { get; private set; }

    public void Setup(OperationController.GambleReward prize, bool isClickable)
    {
        rewardData = prize;
        visual.Fill(prize.reward);
        visual.HideNew();
        visual.button.Interactable = isClickable;
        SetReceived(false);
        SetClaimed(false);
    }

    public void SetReceived(bool isReceived)
    {
        received = isReceived;
        receivedMark.Object.Active = isReceived;
    }

    /// <summary>
    /// Claiming hides the tick, but taking the claim back doesn't show it again. Only SetReceived
    /// does.
    /// </summary>
    public void SetClaimed(bool isClaimed)
    {
        claimedOverlay.Object.Active = isClaimed;
        if (isClaimed) receivedMark.Object.Active = false;
    }

    public void AnimateReceived()
    {
        visual.Object.SettleFrom(WonScale, HopSeconds);
        SceneReferences.Sounds.spinReward?.Play();
    }

    static void Explain(LootElement prize)
    {
        // A prize of the weapon type must have its weapon set.
        if (prize.type == LootType.WEAPON) MenuItemPopup.OpenForPreview(prize.weapon!);
        else PopupCurrencyInfo.OpenFor(prize);
    }
}
