/*
 * Gives the model for a weapon's look and stands it in the scene with the points where it is held
 * and where shots start. Get sends common and ENEMY looks to GameModels undecorated, and keeps the
 * others in its own cache, painted by Dress. Build takes its model from Get, so both show the same
 * decoration.
 */
using System.Collections.Concurrent;

namespace Game;

/// <summary>The models of weapons. The player's rare weapons have more decoration than common ones.</summary>
public static class WeaponLooks
{
    /// <summary>
    /// The key holds all that the build depends on. A further input to the model must join it, or
    /// two different models would share one entry.
    /// </summary>
    static readonly ConcurrentDictionary<(string, Rarity, float), Model> dressed = new();

    public static Model Get(string look, Rarity rarity = Rarity.COMMON, float detail = 1) =>
        rarity <= Rarity.COMMON || look.StartsWith("ENEMY", StringComparison.Ordinal)
            ? GameModels.Get(look, detail)
            : dressed.GetOrAdd((look, rarity, detail), static key => GameModels.All.Build(key.Item1, key.Item3, Dress(key.Item2)));

    /// <summary>Builds a scene object that shows the weapon. Shots start at its child "Muzzle".</summary>
    public static SceneObject Build(string look, Rarity rarity = Rarity.COMMON, float detail = 1)
    {
        var model = Get(look, rarity, detail);
        var weapon = GameModels.Build(model);
        var held = weapon.Add<Held>();
        held.Hold = model.Point("hold");
        held.Muzzle = model.Point("muzzle");
        held.IsForOneHand = model.Number("onehand", 0) > 0;
        _ = new SceneObject("Muzzle") { Parent = weapon, LocalPosition = held.Muzzle };
        return weapon;
    }

    static Dictionary<string, Color?> Dress(Rarity rarity)
    {
        var paint = ContentLibrary.Game.One<RarityReference>().GetColor(rarity);
        var dress = new Dictionary<string, Color?> { ["grip"] = paint * 0.8f };
        // The tests are lower bounds, so parts add up along the numeric order of Rarity, and
        // renumbering it would change who gets what. From ELITE on there is a shell, in one colour
        // for ELITE itself and in another above it.
        if (rarity >= Rarity.EXCEPTIONAL) dress["stripe"] = paint;
        if (rarity >= Rarity.RARE) dress["seam"] = Color.Lerp(paint, Color.White, 0.4f);
        if (rarity >= Rarity.EPIC) dress["charm"] = paint;
        if (rarity >= Rarity.ELITE) dress["shell"] = Color.Hex(rarity == Rarity.ELITE ? "#DCE4F4" : "#F4C64A");
        return dress;
    }
}
