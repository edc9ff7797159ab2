/*
 * Shows up to three stats side by side. The template builds all the cells at once, and Setup fills
 * them from the left and hides the ones left over, so other gear needs no new cells. AnimateIn
 * lets the row appear as a whole.
 */
namespace Game;

/// <summary>The stats of a piece of gear, such as health or damage.</summary>
public sealed class GearInfoPopupStatsBlock : Component
{
    /// <summary>
    /// Stats beyond this number, counted in the order of their types, are not shown.
    /// </summary>
    const int MostStats = 3;
    const float Height = 180, Gap = 20, IconSize = 100, AppearSeconds = 0.35f;

    public Rect parentStats = null!;

    public static readonly Template<GearInfoPopupStatsBlock> Template = Recipe.Of<GearInfoPopupStatsBlock>((block, root) =>
    {
        root.Pin(Align.Center).Sized(0, Height);
        block.parentStats = root.Row(Gap).Filled().Stretch();
        for (var place = 0; place < MostStats; place++) block.parentStats.Part(GearValue.Template).Rect.Grow();
    });

    public void Setup(ItemGear gear)
    {
        var stats = gear.GetStats();
        // Gives the stats the same order on every card, whatever order they come in.
        stats.Sort(static (one, other) => one.type.CompareTo(other.type));
        // Hidden cells must be found too: an earlier call may have hidden some, and the loop below
        // needs all three places.
        var places = parentStats.Object.AllInChildren<GearValue>(inactiveToo: true);
        // With two stats, places 0 and 1 are filled, and place 2 gets null, which hides it.
        for (var place = 0; place < MostStats; place++) places[place].Setup(place < stats.Count ? stats[place] : null, gear.rarity);
    }

    public void AnimateIn(float delay) =>
        parentStats.Object.GrowIn(AppearSeconds, delay).AtStart(static () => SceneReferences.MenuSounds.craftResultBlockApper?.Play(1));

    sealed class GearValue : Component
    {
        public Image icon = null!;
        public Label value = null!;
        public Label title = null!;

        public static readonly Template<GearValue> Template = Recipe.Of<GearValue>((stat, root) =>
        {
            root.Pin(Align.Center).Sized(1, Height);
            root.Object.Add<WellFace>();
            var content = root.Row(gap: 10).Stretch(14, 14);
            stat.icon = content.Icon(null, IconSize);
            var words = content.Column(gap: 0, Align.Left);
            stat.value = words.Label(TextLook.BigNumber with { Size = 78, LeastSize = 56 });
            stat.title = words.Label(TextLook.QuietText with { Size = 48, LeastSize = 32 });
        });

        public void Setup(GearUtils.GearStat? shown, Rarity rarity)
        {
            Object.Active = shown != null;
            if (shown is not { } stat) return;
            var amount = stat.GetValue(rarity);
            // Used only by the last case below, where the title names the type of damage resisted.
            var resisted = GearUtils.GetResistTypeForStat(stat.type);
            // Health is an amount, and the cast cuts off its fraction, so 120.9 shows as 120. The
            // other stats are percentages.
            value.Text = stat.type == GearStatType.HEALTH ? $"+{GameUtils.FormatGroupedNumber((int)amount)}" : $"+{GameUtils.FormatTenths(amount)}%";
            (icon.Icon, title.Text) = stat.type switch
            {
                GearStatType.HEALTH => (Icon.Of("Heart"), LocalizedUIText.GetString("stat_health")),
                GearStatType.DAMAGE => (Icon.Of("Better"), LocalizedUIText.GetString("stat_damage")),
                _ => (Icon.Of("Shield"), GameUtils.GetStringForResistType(resisted)),
            };
        }
    }
}
