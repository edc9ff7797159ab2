/*
 * Lists five rarities in fixed rows, from common to epic, and fills in their chances from the
 * workshop's current weights. The template builds the coloured rows once; Show recalculates the
 * numbers on each opening, so a level gained in between is taken into account.
 */
namespace Game;

/// <summary>Shows how likely each rarity of random gear is at the workshop's present level.</summary>
public sealed class WorkshopViewCraftInfo : WorkshopCard
{
    const float CardWidth = 980, RowWidth = 820, RowHeight = 130;

    public Label labelWorkshopLevel = null!;

    public Label labelChanceCommon = null!, labelChanceUncommon = null!, labelChanceExceptional = null!, labelChanceRare = null!,
        labelChanceEpic = null!;

    public static readonly Template<WorkshopViewCraftInfo> Template = Card<WorkshopViewCraftInfo>((view, card) =>
    {
        card.Title("luck");
        view.labelWorkshopLevel = card.Label(TextLook.Number with { Size = 66 });
        var rows = card.Column(gap: 16);
        view.labelChanceCommon = Row(Rarity.COMMON);
        view.labelChanceUncommon = Row(Rarity.UNCOMMON);
        view.labelChanceExceptional = Row(Rarity.EXCEPTIONAL);
        view.labelChanceRare = Row(Rarity.RARE);
        view.labelChanceEpic = Row(Rarity.EPIC);

        Label Row(Rarity rarity)
        {
            const float sides = 30;
            var ground = rows.Child().Sized(RowWidth, RowHeight);
            var (face, look) = (ground.Object.Add<Image>(), RarityLook.Of(rarity));
            face.Color = look.Deep;
            face.Foot = look.Light;
            face.Corner = Theme.CellCorner;
            face.Edge = look.Edge;
            face.EdgeWidth = 5;
            var signs = ground.Child().Object.Add<RaritySigns>();
            signs.Rarity = rarity;
            signs.Rect.Sized(signs.PreferredWidth, 70).Pin(Align.Left, sides);
            var chance = ground.Label(TextLook.BigNumber with { Size = 84 });
            chance.Rect.Pin(Align.Right, sides);
            return chance;
        }
    }, CardWidth);

    /// <summary>
    /// Hides the base method rather than overriding it, so a call through a WorkshopCard variable
    /// would skip Setup and show old numbers. WorkshopPanel calls it through this type.
    /// </summary>
    public new void Show()
    {
        Setup();
        base.Show();
    }

    void Setup()
    {
        labelWorkshopLevel.Text = LocalizedUIText.GetString("workshop_lvl_n",
            $"<color={GameUtils.ColorPalette.HighlightColor}>{Workshop.GetCurrentWorkshopLevel()}</color>");
        var weights = Workshop.GetCurrentRarityWeights();
        // The weights need not add up to 100: a weight of 3 in a sum of 8 shows as 37.5%.
        var all = weights.Sum(static weight => weight.amount);
        // Labels and weights are matched by index, so the weights must come in this order and have
        // at least five entries.
        ReadOnlySpan<Label> labels = [labelChanceCommon, labelChanceUncommon, labelChanceExceptional, labelChanceRare, labelChanceEpic];
        for (var i = 0; i < labels.Length; i++)
            labels[i].Text = $"{weights[i].amount * 100f / all:0.0}%";
    }
}
