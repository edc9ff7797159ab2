namespace Game;

/// <summary>The recipes of effects around minibosses and elites.</summary>
[Recipes]
public static class MinibossRecipes
{
    /// <summary>The flying hoop that brings a called enemy, with a streak of light.</summary>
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

    /// <summary>A ring on the ground that moves with its enemy, one metre in radius.</summary>
    public static SceneObject Aura()
    {
        var root = new SceneObject();
        var ring = root.Add<Effect>();
        (ring.Kind, ring.Size) = (EffectKind.Aura, 1);
        return root;
    }

    /// <summary>Small signs that rise from an enemy for a moment.</summary>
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

    /// <summary>A bubble round a body. Only its edge is drawn, so that the body inside can be seen.</summary>
    public static SceneObject Bubble()
    {
        var root = new SceneObject();
        root.Mark(EffectKind.Halo, 1.25f, SignalColors.Elite, at: new(0, 1, 0));
        root.Mark(EffectKind.Circle, 1, SignalColors.Elite);
        return root;
    }

    /// <summary>A hoop that lies open on the ground.</summary>
    public static SceneObject OpenHoop()
    {
        var root = GameModels.Build("CompanyHoop");
        root.Mark(EffectKind.GroundLight, 0.9f, SignalColors.Company.WithAlpha(0.35f));
        return root;
    }

    /// <summary>Three shells that stand up on an enemy's back.</summary>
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
