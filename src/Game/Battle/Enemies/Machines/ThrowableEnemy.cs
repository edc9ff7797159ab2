namespace Game;

/// <summary>An enemy that another enemy throws. It begins to fight where it lands.</summary>
[AddOn]
public sealed class ThrowableEnemy : Component, ITouchListener
{
    /// <summary>A falling enemy becomes solid at this height above the thrower's feet.</summary>
    const float SolidBelow = 1.2f;

    const float GrowTime = 0.5f;

    public EnemyCategory category;

    /// <summary>Additional gravity during the flight, as a multiple of the usual gravity.</summary>
    public float extraGravity;

    /// <summary>How fast the thrown enemy turns about its own axes, in radians a second.</summary>
    public Vector3 throwTorque;

    /// <summary>The enemy's scale while it is carried. After the throw it grows to its full size.</summary>
    public float startScale = 1;

    public Template? enableFX;
    public SoundEffect? enableSelf;

    Enemy enemy = null!;
    Body body = null!;
    Collider? ownCollider;
    int level;
    bool flying;
    float solidBelow;

    public bool IsFlying => flying;

    /// <summary>Switches the enemy off, so that the thrower can carry it.</summary>
    public void Setup()
    {
        body = Object.GetOrAdd<Body>();
        body.IsKinematic = true;
        DisableEnemy();
    }

    public void DisableEnemy()
    {
        enemy = Get<Enemy>()!;
        enemy.IsEnabled = false;
        ownCollider = Get<Collider>();
        ownCollider?.IsEnabled = false;
        Get<Obstacle>()?.IsEnabled = false;
        Get<Walker>()?.IsEnabled = false;
        Get<Healthbar>()?.IsEnabled = false;
        enemy.hitbox?.Active = false;
        // The throw replaces the usual arrival.
        Get<EnemyArrival>()?.Remove();
        Object.LocalScale = new(startScale);
    }

    public void Throw(Vector3 velocity, Enemy thrower)
    {
        level = thrower.level;
        Object.SetParent(SceneReferences.LevelController!.currentStage!.Object, keepPlace: true);
        body.IsKinematic = false;
        body.Velocity = velocity;
        body.AngularVelocity = Vector3.Transform(throwTorque, Object.Rotation);
        (flying, solidBelow) = (true, thrower.Object.Position.Y + SolidBelow);
        if (startScale != 1) Object.ScaleTo(1, GrowTime);
        foreach (var hits in thrower.Object.AllInChildren<ActorHitAnimator>()) hits.CollectResources();
        Get<ActorHitAnimator>()?.ClearBlinks();
    }

    void BecomeSolid()
    {
        ownCollider!.IsEnabled = true;
        foreach (var friend in SceneReferences.LevelController!.currentStage!.enemies)
            if (friend.Exists() && friend.Get<Collider>() is { } friendly) Physics.Ignore(ownCollider, friendly);
    }

    protected override void FixedStep()
    {
        if (!flying) return;
        if (body.UsesGravity) body.Velocity += Physics.Gravity * (extraGravity * Time.Delta);
        if (ownCollider is { IsEnabled: false } && body.Velocity.Y < 0 && body.Position.Y < solidBelow) BecomeSolid();
    }

    public void Touched(in Contact contact)
    {
        if (!flying) return;
        flying = false;
        // If all other enemies died during the flight, the fight is over, and this enemy disappears where it lands.
        if (SceneReferences.LevelController!.currentStage!.AreAllEnemiesDead())
        {
            ShowLanding();
            Object.Destroy();
            return;
        }
        var place = GameUtils.GetFreeGround(Object.Position);
        body.IsKinematic = true;
        Get<Walker>()?.IsEnabled = true;
        if (enemy is SimpleAgent agent) agent.Teleport(place, continuous: false);
        else Object.Position = place;
        Activate();
    }

    public void Activate()
    {
        body.IsKinematic = true;
        enemy.Setup(level, category);
        SceneReferences.LevelController!.currentStage!.AddEnemy(enemy);
        enemy.attackTarget = SceneReferences.Player;
        Object.EulerAngles = Object.EulerAngles with { X = 0, Z = 0 };
        enemy.IsEnabled = true;
        enemy.hitbox?.Active = true;
        if (Get<Healthbar>() is { } bar)
        {
            bar.IsEnabled = true;
            bar.Setup();
        }
        enableSelf?.Play(1);
        ShowLanding();
    }

    void ShowLanding()
    {
        if (enableFX != null) ObjectPool.Show(enableFX, Object.Position + enableFX.Sample.LocalPosition);
    }
}
