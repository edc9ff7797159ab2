/*
 * Checks the generated models without starting a game: their triangle counts, that each
 * collectable has a model, and the shapes of heads and hats. The tests go through the names in
 * GameModels.All and the values of the enums, so a new model or enum value is covered without a
 * change here.
 */
namespace Game.Tests;

public class LooksTests
{
    [Fact]
    public void Every_model_can_be_built_and_has_few_triangles()
    {
        foreach (var name in GameModels.All.Names)
        {
            var model = GameModels.Get(name);
            // && binds before ||, so a name that starts with ENEMY gets the limit of 1000 even
            // without hips, while a MiniBoss with hips gets 4000.
            var isFighter = model.Parts.ContainsKey("hips") && !name.Contains("MiniBoss") || name.StartsWith("ENEMY");
            Assert.True(model.Parts.Values.Sum(part => part.TriangleCount) < (isFighter ? 1000 : 4000), name);
        }
    }

    [Fact]
    public void All_enhancements_traits_and_gear_bonuses_have_models()
    {
        // The value 0 counts as a real enhancement, but is left out for gear bonuses and affixes.
        string[] names =
        [
            .. Enum.GetValues<EnhancementId>().Where(id => id >= 0).Select(id => $"Enhancement_{id}"),
            .. Enum.GetValues<GearBonusId>().Where(id => id > 0).Select(id => $"Bonus_{id}"),
            .. Enum.GetValues<AffixType>().Where(id => id > 0).Select(id => $"Trait_{id}"),
        ];
        Assert.All(names, name => Assert.True(GameModels.All.Has(name), name));
    }

    [Fact]
    public void All_soldiers_can_be_dressed_and_elites_have_taller_heads()
    {
        foreach (var kind in Enum.GetValues<EnemyType>())
            if (kind is > EnemyType.None and < EnemyType.Turret and not (EnemyType.RollerRobot or EnemyType.RollerRobotElite))
                People.Dress(new SceneObject().Add<Figure>(), kind);
        Assert.True(People.Body("Shotgun", isElite: true).Head.Highest.Y > People.Body("Shotgun").Head.Highest.Y + 0.1f);
    }

    [Fact]
    public void Directors_who_lose_a_hat_lose_all_of_it()
    {
        foreach (var director in GameModels.All.Names.Where(static name => name.EndsWith("MiniBoss")))
        {
            // Pairs a director with its ordinary model by name, ignoring case. Directors without
            // such a model, or whose ordinary model has no hat, are skipped.
            var kind = GameModels.All.Names.FirstOrDefault(name => $"{name}MiniBoss".Equals(director, StringComparison.OrdinalIgnoreCase));
            if (kind == null || !GameModels.Get(kind).Parts.ContainsKey("hat")) continue;
            float HeightOfHead(string name) => GameModels.Get(name).Parts["head"].Highest.Y;
            Assert.True(HeightOfHead(director) <= HeightOfHead(kind), $"{director} keeps something on its bare head.");
        }
    }
}
