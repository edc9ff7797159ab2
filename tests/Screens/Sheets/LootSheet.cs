/*
 * Catches loot and loot boxes at chosen moments in a level. Scatter and Boxes both await Begin,
 * which lets the level run for 1.5 seconds and removes the enemies, and then place their objects
 * beside the player. The delays of the states include that wait, so changing it shifts the moments
 * they show.
 */
namespace Screens;

/// <summary>Loot on the ground, loot that flies to the agent, and loot boxes.</summary>
sealed class LootSheet : Sheet
{
    static readonly Vector3 aside = new(-1.5f, 1, 2.5f);

    /// <summary>
    /// Offsets from the player, indexed by the position of a LootboxKind. There must be at least as
    /// many places as kinds, or Boxes runs past the end.
    /// </summary>
    static readonly Vector3[] places = [new(0, 0, 1.9f), new(1.7f, 0, 1), new(-1.7f, 0, 1), new(1.8f, 0, -0.7f), new(-1.8f, 0, -0.7f)];

    public override Type Shows => typeof(DropController);

    public override IReadOnlyList<State> States =>
    [
        Show("leaps out", () => Scatter(aside), after: 1.85f),
        Show("lies on the ground", () => Scatter(aside), after: 2.38f),
        Show("flies to the agent", () => Scatter(aside), after: 2.66f),
        Show("boxes are being opened", Boxes, after: 2.6f),
        Show("boxes are open", Boxes, after: 4.2f),
    ];

    /// <summary>
    /// With Begin's 1.5 seconds taken off, 1.85, 2.38 and 2.66 show the same drop about 0.35, 0.88
    /// and 1.16 seconds after it starts.
    /// </summary>
    static State Show(string name, Action begin, float after) => State.InLevel(name, begin, after) with { Shapes = [Shape.Wide] };

    static async void Scatter(Vector3 from)
    {
        await Begin();
        var loot = new LootList();
        loot.AddCash(40);
        loot.AddCash(40);
        loot.AddGems(1);
        loot.AddTools(1);
        loot.AddGearFragments(1);
        loot.AddWeaponScrap(WeaponCategory.SHOTGUN, 6);
        loot.AddWeaponParts(new() { category = WeaponCategory.PISTOL, rarity = Rarity.RARE, type = 3 }, 1);
        loot.AddAgentCards(Rarity.EXCEPTIONAL, 2);
        loot.AddWeapon(LootGenerator.CreateItemWeapon(Rarity.EPIC, WeaponId.M416, 46), skip: false);
        SceneReferences.DropController!.DropAll(loot, SceneReferences.Player!.Object.Position + from);
    }

    static async void Boxes()
    {
        await Begin();
        var stage = SceneReferences.LevelController!.currentStage!;
        var kinds = Enum.GetValues<LootboxKind>();
        for (var i = 0; i < kinds.Length; i++)
        {
            var box = LootboxRecipe.Build(kinds[i]);
            box.Parent = stage.Object;
            box.Position = SceneReferences.Player!.Object.Position + places[i];
            box.Rotation = Rotations.Yaw(180);
            // The box is woken last, when its parent, position and rotation are already set.
            box.Wake();
        }
    }

    static async Task Begin()
    {
        await Wait.Seconds(1.5f);
        foreach (var enemy in Battle.Stage.enemies) enemy.Object.Destroy();
        // The list is emptied after the loop, as it must not change while it is enumerated, and
        // then it holds no destroyed enemies.
        Battle.Stage.enemies.Clear();
    }
}
