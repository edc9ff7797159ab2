/*
 * Draws a floor's rewards as a row of equally large places. Setup discards the previous row,
 * creates one place per reward in the order of the data and records the pair in RewardCells, while
 * AddRewardCell puts in the content that suits the reward's type. The claiming code relies on that
 * order to skip fetched rewards, and on the content being the first child of its place.
 */
using Reward = Game.ExpeditionData.ExpeditionRewardSingle;

namespace Game;

/// <summary>Shows the rewards for a floor of the tower.</summary>
public sealed class ExpeditionLevelRewardList : Component
{
    const float Gap = 28;

    public Rect cellParent = null!;

    public static readonly Template<ExpeditionLevelRewardList> Template = Recipe.Of<ExpeditionLevelRewardList>((list, root) =>
    {
        // Without a size of its own, the list can be positioned and scaled as a single point with
        // the row centred on it.
        root.Pin(Align.Center).Size = default;
        list.cellParent = root.Row(Gap);
    });

    readonly List<(Reward Reward, Rect Cell)> rewardCells = [];

    public IReadOnlyList<(Reward Reward, Rect Cell)> RewardCells => rewardCells;

    /// <summary>
    /// Can be called repeatedly. A floor whose rewards are null gives an empty row.
    /// </summary>
    public void Setup(in ExpeditionData.ExpeditionLevel floor)
    {
        // The old cells must be gone at once, or the row would briefly hold old and new ones
        // together.
        cellParent.Object.DestroyChildrenImmediate();
        rewardCells.Clear();
        foreach (var reward in floor.rewards ?? [])
        {
            // The place has the size of a loot cell whatever it will contain, which keeps the
            // spacing even and the row stable when content is hidden.
            var place = cellParent.Child(reward.type.ToString()).Sized(LootCell.Width, LootCell.Height);
            rewardCells.Add((reward, place));
            AddRewardCell(reward, place.Object);
        }
    }

    /// <summary>
    /// The place must still be empty, so that the content becomes Children[0], the object that is
    /// later hidden or flown away.
    /// </summary>
    static void AddRewardCell(Reward reward, SceneObject place)
    {
        switch (reward.type)
        {
            case ExpeditionRewardType.CHEST:
                // The chest id must exist in the database, as the result is used without a null
                // check.
                Show(GoodsLook.Chests, Icon.Of(Database.GetChestDataForQuality(reward.chestId)!.look));
                break;
            case ExpeditionRewardType.LOOT:
                LootElementUICell.Template.Create(place).Setup(reward.loot, interactable: false);
                break;
            case ExpeditionRewardType.RANDOM_SCRAP:
                Show(GoodsLook.Scrap, Icon.Of("ScrapHeap"));
                break;
            case ExpeditionRewardType.RANDOM_SHARDS:
                Show(GoodsLook.Gems, Icon.Of("AgentShard"));
                break;
            case ExpeditionRewardType.AGENT_CARDS:
                Show(GoodsLook.Cards, Icon.OfAgentCard(reward.loot.rarity));
                break;
            case ExpeditionRewardType.RANDOM_WEAPON_PART:
                // If no part is set, or its type is 0, a sniper part of type 1 in the reward's
                // rarity is shown in its place.
                var part = reward.weaponPartIdentifier is { type: > 0 } chosen ? chosen
                    : new() { category = WeaponCategory.SNIPER, rarity = reward.rarity, type = 1 };
                LootElementUICell.Template.Create(place)
                    .Setup(new() { type = LootType.WEAPON_PARTS, wpIdentifier = part, amount = reward.amount }, interactable: false);
                break;
            case ExpeditionRewardType.RANDOM:
                var wheel = OperationRewardCellRandom.Template.Create(place);
                wheel.Rect.Stretch();
                // The wheel's prize is not known yet, so the cell shows the best rarity it can
                // give.
                wheel.Setup(ExpeditionController.GetBestRarityOfWheel(reward.randomType));
                break;
            default:
                // A type without a case is logged and its place stays empty, while the other
                // rewards are still drawn.
                Log.Error($"Unkown Expedition Reward type : {reward.type}");
                break;
        }

        void Show(GoodsLook look, Icon picture) => UICurrencyElement.Template.Create(place).Setup(look, picture, reward.amount);
    }
}
