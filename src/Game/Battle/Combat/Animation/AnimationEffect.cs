namespace Game;

/// <summary>The sound and the dust of a running fighter's steps.</summary>
public sealed class AnimationEffect : Component
{
    const float LeastSpeed = 3;

    public SceneObject? footLeft;
    public SceneObject? footRight;

    public Template? walkEffect;

    /// <summary>The sound of each step. Only the player's agent has one; for all other fighters this is null.</summary>
    public SoundEffect? stepSound;

    protected override void Created()
    {
        if (Get<Figure>() is not { } figure) return;
        footLeft ??= figure.Bone(BodyBone.LeftFoot);
        footRight ??= figure.Bone(BodyBone.RightFoot);
        figure.Stepped += Figure_Stepped;
    }

    public void SpawnWalkEffectLeft(Template? effect) => Spawn(footLeft, effect);

    public void SpawnWalkEffectRight(Template? effect) => Spawn(footRight, effect);

    void Figure_Stepped(int side)
    {
        if (GetInParents<Actor>() is not { alive: true } actor || actor.GetVelocity().Length() < LeastSpeed) return;
        stepSound?.PlayAt(Object.Position, 1);
        if (side < 0) SpawnWalkEffectLeft(walkEffect);
        else SpawnWalkEffectRight(walkEffect);
    }

    void Spawn(SceneObject? foot, Template? effect)
    {
        if (!footLeft.Exists() || !footRight.Exists() || effect == null) return;
        var velocity = GetInParents<Actor>()?.GetVelocity() ?? Vector3.Zero;
        ObjectPool.Show(effect, foot!.Position, Rotations.Look(-velocity with { Y = 0 }));
    }
}
