namespace Game;

/// <summary>Shows the ball that the enemy "Dog Walker" builds from two halves. The ball becomes a new enemy.</summary>
public sealed class MobRollerAnimator : Component, IClipEvents
{
    const float BallSize = 0.55f;

    static readonly Vector3 beforeChest = new(0, 0.95f, 0.5f);

    public SceneObject partLeft = null!, partRight = null!, partFull = null!;

    public Template spawnFxTemplate = ContentLibrary.Game.Template("Dust");

    public event Action? OnSpawn;

    public static MobRollerAnimator? Of(Actor carrier) => carrier.GetInChildren<Figure>()?.Object.GetOrAdd<MobRollerAnimator>();

    /// <param name="side">0 for the right half, otherwise the left</param>
    public void PullOut(int side) => (side == 0 ? partRight : partLeft).Active = true;

    public void Switch()
    {
        partLeft.Active = partRight.Active = false;
        partFull.Active = true;
    }

    public void Spawn()
    {
        OnSpawn?.Invoke();
        ObjectPool.Show(spawnFxTemplate, partFull.Position);
    }

    /// <summary>Takes away the ball, whether it is whole or not.</summary>
    public void PutAway() => partLeft.Active = partRight.Active = partFull.Active = false;

    public void OnClipEvent(string name, int number, string? asset)
    {
        // A carrier that was frozen meanwhile goes on with the movement, but without a ball.
        if (OnSpawn == null) return;
        switch (name)
        {
            case nameof(PullOut): PullOut(number); break;
            case nameof(Switch): Switch(); break;
            case nameof(Spawn): Spawn(); break;
        }
    }

    protected override void Created()
    {
        var figure = Get<Figure>()!;
        partLeft = Hold("ENEMY_MOB_ROLLER", figure.Bone(BodyBone.LeftHand), default, 1);
        partRight = Hold("ENEMY_MOB_ROLLER", figure.Bone(BodyBone.RightHand), default, 1);
        partFull = Hold(nameof(EnemyType.RollerRobot), figure.Object, beforeChest, BallSize);
    }

    static SceneObject Hold(string look, SceneObject where, Vector3 place, float size)
    {
        var part = GameModels.Build(look);
        part.Parent = where;
        part.LocalPosition = place;
        part.LocalScale = new(size);
        part.Active = false;
        return part.Wake();
    }
}
