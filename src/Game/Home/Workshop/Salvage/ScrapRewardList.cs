/*
 * Shows what the chosen weapons yield as a row of reward cells and adds up what the player
 * accepts. Setup turns the currency data into elements, fills the cells and animates only what
 * differs from the previous call. Taps on priced cells are passed on through OnChosen, after which
 * GetRewards and GetPrice give the new totals, both read from the cells. FlyTo sends copies of the
 * accepted rewards to a target, and Disabled removes copies still under way.
 */
namespace Game;

/// <summary>Lists the rewards for shredding the chosen weapons.</summary>
public sealed class ScrapRewardList : Component
{
    const float Gap = 24, AppearApart = 0.1f, Puff = 1.2f, PuffSeconds = 0.14f, Rest = 0.3f, FliesApart = 0.07f, FlySeconds = 0.45f, EndScale = 0.15f;

    /// <summary>Room for prices above the cells.</summary>
    public const float Above = 60;

    public ScrollView scroll = null!;

    readonly List<ScrapRewardCell> cells = [];

    /// <summary>
    /// The elements of the last Setup, kept only to tell new, changed and unchanged rewards apart.
    /// </summary>
    readonly List<LootElement> shownBefore = [];

    public static readonly Template<ScrapRewardList> Template = Recipe.Of<ScrapRewardList>((list, root) =>
    {
        list.scroll = root.Object.Add<ScrollView>();
        (list.scroll.Horizontal, list.scroll.Vertical) = (true, false);
        list.scroll.Content = root.Row(Gap).Pin(Align.TopLeft, 0, Above);
        // Fit sets the content's width itself, so the automatic fitting must not compete with it.
        list.scroll.Content.Object.Get<ContentFit>()!.Width = false;
        root.Object.Add<Mask>().Corner = Theme.CellCorner;
        root.SizeChanged += list.Fit;
    });

    public event Action? OnChosen;

    public IReadOnlyList<ScrapRewardCell> Cells => cells;

    public void Setup(CurrencyData rewards)
    {
        var elements = ListElements(rewards).Where(static element => element.amount > 0).ToList();
        var appeared = 0;
        cells.Clear();
        scroll.Content.ShowCells(elements, ScrapRewardCell.Template, (cell, element) =>
        {
            // A cell may come back with the handler already attached. Removing it first keeps one
            // tap from raising OnChosen twice, and removing an absent handler does nothing.
            cell.OnChosen -= Choose;
            cell.OnChosen += Choose;
            cell.Setup(element);
            // Stops an animation left from the previous Setup, which could otherwise leave the
            // cell at a wrong size.
            Tween.Kill(cell.Object);
            cell.Object.LocalScale = new(1);
            // A reward that wasn't shown gives the default element with amount 0, so it counts as
            // new. Only new cells advance the delay: the first appears at 0 s, the second at 0.1
            // s.
            var before = shownBefore.Find(one => IsSame(one, element)).amount;
            if (before < 1) cell.PlayAppear(appeared++ * AppearApart);
            else if (before != element.amount) cell.PlayValueChange();
            cells.Add(cell);
        });
        shownBefore.Clear();
        shownBefore.AddRange(elements);
        Fit();
    }

    public CurrencyData GetRewards()
    {
        var rewards = new CurrencyData();
        foreach (var cell in cells.Where(static cell => cell.ShouldAdd)) rewards.Add(cell.Reward);
        return rewards;
    }

    /// <summary>Returns how many gems the player must pay for the chosen rewards.</summary>
    public int GetPrice() => cells.Where(static cell => cell.IsPurchased).Sum(static cell => cell.Price);

    /// <summary>The rewards fly to the target, except for cash, which has its own animation.</summary>
    /// <returns>seconds until the last reward arrives</returns>
    public float FlyTo(Rect target)
    {
        var delay = Rest;
        foreach (var cell in cells.Where(static cell => cell.ShouldAdd && cell.Reward.type != LootType.CASH))
        {
            // The copy goes beside the list, not into it, because the list's mask would clip it in
            // flight. Disabled looks for copies in the same parent.
            var flying = UICurrencyElement.Template.Create(Object.Parent);
            flying.Setup(cell.Reward);
            var (size, thing) = (cell.Rect.Width / LootCell.Width, flying.Object);
            (thing.Position, thing.LocalScale) = (cell.Rect.Center, new(size));
            // Each copy swells and shrinks for 0.28 s, waits its delay and flies for 0.45 s. The
            // first lands after 0.28 + 0.3 + 0.45 = 1.03 s, and each next one 0.07 s later.
            Tween.Sequence(owner: thing).Append(thing.ScaleTo(size * Puff, PuffSeconds).With(Ease.OutQuad)).Append(thing.ScaleTo(size, PuffSeconds))
                .Wait(delay).Append(thing.MoveTo(target.Center, FlySeconds).With(Ease.InQuad))
                .Join(thing.ScaleTo(size * EndScale, FlySeconds).With(Ease.InQuad))
                .Call(() =>
                {
                    SceneReferences.MenuSounds.flyingElemementSpawn?.Play();
                    thing.Destroy();
                }).RealTime();
            delay += FliesApart;
        }
        return delay + 2 * PuffSeconds + FlySeconds;
    }

    /// <summary>Removes the flying rewards. Otherwise they would fly on when the player opens the shredder again.</summary>
    protected override void Disabled()
    {
        // Destroying a child can change the list being walked, so the loop runs over a copy.
        foreach (var part in Object.Parent!.Children.ToArray()) part.Get<UICurrencyElement>()?.Object.Destroy();
    }

    void Choose() => OnChosen?.Invoke();

    void Fit()
    {
        // Gaps lie only between cells, so one is taken off: 5 cells need 5 * (150 + 24) - 24 =
        // 846. A narrower view makes the row scroll.
        var least = cells.Count == 0 ? 0 : cells.Count * (cells[0].Get<LayoutElement>()!.MinWidth + Gap) - Gap;
        scroll.Content.Width = MathF.Max(this.Rect.Width, least);
    }

    static IEnumerable<LootElement> ListElements(CurrencyData rewards)
    {
        foreach (var part in rewards.weaponParts.weaponParts ?? [])
            yield return new() { type = LootType.WEAPON_PARTS, wpIdentifier = part.identifier, amount = part.amount };
        yield return new() { type = LootType.TOOLS, amount = rewards.wrenches };
        // The yield order is the order on screen. Negative categories are skipped.
        foreach (var category in Enum.GetValues<WeaponCategory>().Where(static category => category >= 0).Order())
            yield return new() { type = LootType.WEAPON_SCRAP, scrapType = category, amount = rewards.Get(category) };
        yield return new() { type = LootType.CASH, amount = rewards.cash };
        yield return new() { type = LootType.WEAPON_CHEST_TOKENS, amount = rewards.weaponChestTokens };
    }

    /// <summary>
    /// The amount is left out on purpose: a reward with a new amount is still the same reward, and
    /// plays the value change instead of appearing again.
    /// </summary>
    static bool IsSame(LootElement one, LootElement other) =>
        one.type == other.type && one.scrapType == other.scrapType && one.wpIdentifier == other.wpIdentifier;
}
