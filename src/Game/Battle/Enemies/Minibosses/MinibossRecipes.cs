namespace Game;

[Recipes]
public static class MinibossRecipes
{
    /// <summary>
    /// Builds the hoop that flies from a miniboss to a free spot. There a hole opens in the ground, and a new enemy climbs out.
    /// </summary>
    public static SceneObject FlyingHoop()
    {
        var root = GameModels.Build("CompanyRing");
        root.Add<EnemySoul>();
        root.Mark(EffectKind.Glow, 0.35f, SignalColors.Company.WithAlpha(0.5f));
        var streak = root.Add<Trail>();
        streak.Width = 0.3f;
        streak.Seconds = 0.4f;
        streak.Color = SignalColors.Company.WithAlpha(0.7f);
        return root;
    }

    /// <summary>Builds a ring with a radius of one metre. The ring is then scaled to show how far a miniboss's aura reaches.</summary>
    public static SceneObject Aura()
    {
        var root = new SceneObject();
        var ring = root.Add<Effect>();
        (ring.Kind, ring.Size) = (EffectKind.Aura, 1);
        root.Add<DisableOnDeath>();
        return root;
    }

    public static SceneObject RisingSigns()
    {
        var root = new SceneObject { LocalPosition = new(0, 0.9f, 0), LocalEulerAngles = new(-90, 0, 0) };
        root.Add<EndsAfter>().seconds = 1.2f;
        root.Add<Particles>().Style = new()
        {
            Mesh = GameModels.Get("HealCross").Mesh, Burst = 5, Radius = 0.45f, Spread = 20, Speed = new(0.5f, 0.9f), Life = new(0.6f, 1.1f),
            Size = new(0.7f, 1.1f), Grows = 0.4f, Gravity = -0.4f,
        };
        return root;
    }

    /// <summary>Builds the bubble that surrounds a miniboss while it is invulnerable.</summary>
    public static SceneObject Bubble()
    {
        var root = new SceneObject();
        root.Mark(EffectKind.Halo, 1.25f, SignalColors.Elite, at: new(0, 1, 0));
        root.Mark(EffectKind.Circle, 1, SignalColors.Elite);
        return root;
    }

    public static SceneObject OpenHoop()
    {
        var root = GameModels.Build("CompanyHoop");
        root.Mark(EffectKind.GroundLight, 0.9f, SignalColors.Company.WithAlpha(0.35f));
        return root;
    }

    public static SceneObject BackShells()
    {
        var root = new SceneObject { LocalPosition = new(0, 1.35f, -0.3f) };
        var shells = new SceneObject("Shells") { Parent = root };
        for (var i = -1; i <= 1; i++)
        {
            var shell = GameModels.Build("Rocket");
            shell.Parent = shells;
            shell.LocalPosition = new(i * 0.28f, 0, 0);
            shell.LocalEulerAngles = new(-70, 0, 0);
        }
        return root;
    }
}
