using System.Reflection;

namespace Game.Tests;

public sealed class PoolTests : IDisposable
{
    /// <summary>These values are always written before they are read, or can't be seen.</summary>
    static readonly string[] harmless =
    [
        ".struck", ".passed",               // found anew at each hit
        ".lastRotation",                    // the last one of the present flight
        "/Visual/Model.Rotation",           // of a model that tumbles
        ".Line.Width",                      // begins to grow in the next frame
        ".Splinters.",                      // painted for each wall
    ];

    /// <summary>At an enemy, far away, up, and at the nearest wall.</summary>
    static readonly Vector3[] aims = [new(0, 1, 5), new(0, 2, 50), new(0, 50, 5), new(9, 0, 0), new(-9, 0, 0)];

    readonly PlayerGame game = new(WeaponId.UZI);

    public void Dispose() => game.Dispose();

    /// <summary>Shots, fires, explosions and other effects are used again and again. New ones take part without a change here.</summary>
    [Fact]
    public void WhatWasUsedEqualsWhatIsNew()
    {
        foreach (var enemy in game.Face(new(0, 0, 5), new(2, 0, 5))) enemy.health = 1e9f;
        var weapon = game.Player.weapons[0].weapon!;
        BonusType[] chances = [BonusType.RICOCHET, BonusType.PIERCE, BonusType.BOUNCING_WALL, BonusType.EXPLOSION_AREA];
        weapon.bonuses = [.. chances.Select(static type => new ItemWeapon.Bonus { type = type, forcedValueSet = true, forcedValue = 60 })];
        var used = ContentLibrary.Game.TemplateNames.Select(ContentLibrary.Game.Template).Where(CanShow)
            .ToDictionary(static template => template, static _ => new HashSet<SceneObject>());
        // At the end, some things have just begun, some fade, and some ended long ago.
        const int times = 9;
        for (var second = 0; second < times; second++)
        {
            foreach (var (template, known) in used) known.Add(Show(template, aims[second % aims.Length], scale: 3));
            game.Run(1);
        }
        // What never ends by itself, such as a director's trait, is not used again.
        foreach (var (template, known) in used)
            if (known.Count == times && known.All(static shown => shown.Active)) used.Remove(template);
        weapon.bonuses = [];
        ObjectPool.DisableAll();
        var old = used.ToDictionary(static one => one.Key, one => one.Value.Select(_ => Read(one.Key)).ToList());
        // From here on, everything is new.
        ObjectPool.DestroyAll();
        var wrong = new HashSet<string>();
        foreach (var (template, known) in old)
        {
            var (created, other) = (Read(template), Read(template));
            wrong.UnionWith(known.SelectMany(one => one.Compare(created, other)).Where(static difference => !harmless.Any(difference.Contains))
                .Select(difference => $"{template.Name}{difference}"));
        }
        Assert.True(used.Count > 100, $"Only {used.Count} things were used.");
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));

        Memory Read(Template template) => new(Show(template, aims[0]));
    }

    static MethodInfo? FindSetup(SceneObject thing) =>
        thing.Components.SelectMany(static component => component.GetType().GetMethods()).FirstOrDefault(static method => method.Name == "Setup");

    bool CanShow(Template template) => template.Sample.Get<Actor>() == null
        && (FindSetup(template.Sample)?.GetParameters().All(parameter => Give(parameter.ParameterType, default) != null) ?? true);

    SceneObject Show(Template template, Vector3 aim, float? scale = null)
    {
        Memory.RepeatChance();
        var start = game.Player.Object.Position + Vector3.UnitY;
        var setup = FindSetup(template.Sample);
        var shown = ObjectPool.Show(template, start, Quaternion.Identity, setup == null ? scale : null);
        setup?.Invoke(shown.Components.First(component => setup.DeclaringType!.IsInstanceOfType(component)),
            [.. setup.GetParameters().Select(parameter => Give(parameter.ParameterType, start + aim))]);
        return shown;
    }

    object? Give(Type type, Vector3 place) =>
        type == typeof(Actor) ? game.Player
        : type == typeof(WeaponInfo) ? game.Player.weapons[0]
        : type == typeof(Vector3) ? place
        : type == typeof(float) ? 10f
        : type == typeof(int) ? 0
        : null;
}
