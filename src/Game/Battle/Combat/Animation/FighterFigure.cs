namespace Game;

/// <summary>Builds the animated figures of agents and enemies.</summary>
public static class FighterFigure
{
    const float ShadowSize = 0.6f;

    static readonly Color shadow = Color.Hex("#080820").WithAlpha(0.55f);

    /// <summary>
    /// Builds an agent's figure. In a fight, the animations depend on the agent's weapon.
    /// So set <see cref="Actor.attackModule"/> before you call <see cref="SceneObject.Wake"/>.
    /// </summary>
    /// <param name="look">the name of an agent or of an outfit</param>
    /// <param name="detail">how finely the figure is modelled: 1 for a battle, <see cref="People.NearEye"/> for a close view</param>
    public static SceneObject Build(string look, float detail = 1) => Build(look, figure => People.Dress(figure, look, detail: detail));

    public static SceneObject Build(EnemyType kind) => Build(kind.ToString(), figure => People.Dress(figure, kind));

    static SceneObject Build(string name, Action<Figure> dress)
    {
        var root = new SceneObject(name);
        var figure = root.Add<Figure>();
        dress(figure);
        figure.Build();
        root.Add<Animator>().Controller = AnimationTypeMap.Unarmed;
        root.Add<AnimatorChanger>();
        root.Add<AnimationController>();
        root.Add<Blows>();
        root.Add<AnimationWeaponEvents>();
        root.Add<AnimationSound>();
        root.Add<AnimationEffect>().walkEffect = ContentLibrary.Game.Template("Dust");
        var dark = root.Mark(EffectKind.ContactShadow, ShadowSize * figure.Body!.Measures.Size, shadow);
        dark.Object.Add<UnderTheBody>();
        return root;
    }
}

/// <summary>Keeps a fighter's shadow or ring on the ground below the body, even when the fighter falls over.</summary>
public sealed class UnderTheBody : Component
{
    Figure? figure;

    /// <summary>The height of the ground below a fallen fighter. The fighter may have died in the middle of a leap.</summary>
    float? ground;

    protected override void Created() => figure = GetInParents<Figure>();

    protected override void LateFrame()
    {
        if (figure is { IsLimp: true })
        {
            ground ??= GameUtils.GetGroundPoint(figure.Object.Position + Vector3.UnitY).Y;
            Object.Position = figure.Bone(BodyBone.Hips).Position.WithY(ground.Value);
            return;
        }
        ground = null;
        if (Object.LocalPosition != Vector3.Zero) Object.LocalPosition = Vector3.Zero;
    }
}
