/*
 * Builds the object trees from which drops are made. Of looks a loot type up in a table that is
 * filled once, with one template for each type that has a row in LootDropKind. Weapons get an
 * ItemDrop and the other types a LootDrop, both on the falling body that the heart also uses. A
 * loot template has no mesh and a white streak, because LootDropKind.Dress sets both when the drop
 * spawns.
 */
using System.Collections.Frozen;

namespace Game;

/// <summary>The templates of the things that drop in a stage, such as cash and weapons.</summary>
static class DropTemplates
{
    const float ShellSize = 0.32f;

    public static readonly Template Heal = new("HealPickup", static () =>
    {
        var root = Falling<HealPickup>(Color.Hex("#5BF08A"));
        root.Get<HealPickup>()!.model = AddModel(root, GameModels.Get("HealHeart").Mesh);
        return root;
    });

    public static readonly Template Pillar = new("WeaponPillar", static () =>
    {
        var root = new SceneObject();
        root.Add<WeaponPillar>();
        return root;
    });

    static readonly FrozenDictionary<LootType, Template> kinds = Utils.GetEnumList<LootType>().Where(type => LootDropKind.Of(type) != null)
        .ToFrozenDictionary(type => type, static type => new Template($"Drop {type}", () => Build(type)));

    /// <summary>Returns the template for drops of this kind of loot, or null if such loot never lies in a stage.</summary>
    public static Template? Of(LootType type) => kinds.GetValueOrDefault(type);

    static SceneObject Build(LootType type) => type == LootType.WEAPON ? Build<ItemDrop>(type) : Build<LootDrop>(type);

    static SceneObject Build<T>(LootType type) where T : LootDrop, new()
    {
        var root = Falling<T>(Color.White);
        var drop = root.Get<T>()!;
        drop.kind = LootDropKind.Of(type)!;
        drop.model = AddModel(root, null);
        return root;
    }

    static SceneObject Falling<T>(Color color) where T : RigidbodyDrop, new()
    {
        var root = new SceneObject { Layer = Layers.Piece };
        var body = root.Add<Body>();
        body.Mass = 0.5f;
        body.Bounciness = 0.35f;
        body.Friction = 0.9f;
        body.AngularDrag = 3;
        // The box is 0.32 by 0.16 by 0.32 for each kind of drop, since Dress scales only the model
        // and not the body.
        root.Add<BoxCollider>().Size = new(ShellSize, ShellSize / 2, ShellSize);
        var streak = root.Add<Trail>();
        streak.Width = 0.28f;
        streak.Seconds = 0.22f;
        streak.Color = color;
        streak.IsEmitting = false;
        root.Add<T>().streak = streak;
        return root;
    }

    /// <summary>
    /// The model is a child object, so that a drop can turn, lift and scale it without moving the
    /// physics body.
    /// </summary>
    static Drawable AddModel(SceneObject root, Mesh? mesh)
    {
        var model = new SceneObject("Model") { Parent = root }.Add<Drawable>();
        model.Mesh = mesh;
        return model;
    }
}
