namespace Game;

/// <summary>Lets an enemy be thrown by another enemy. The thrown enemy begins to fight where it lands.</summary>
[AddOn]
public sealed class ThrowableEnemy : Component, ITouchListener
{
    /// <summary>A thrown enemy becomes solid when it falls below this height, in metres above the thrower's feet.</summary>
    const float SolidBelow = 1.2f;

    const float GrowTime = 0.5f;

    /// <summary>A landed enemy moves to walkable ground within NearPlace metres, or else within FarPlace metres.</summary>
    const float NearPlace = 0.5f, FarPlace = 4;

    public EnemyCategory category;

    /// <summary>Additional gravity: 1 doubles the usual gravity.</summary>
    public float extraGravity;

    /// <summary>How fast the enemy spins as it leaves the hand, in radians a second.</summary>
    public Vector3 throwTorque;

    /// <summary>The enemy's scale while it is carried.</summary>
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

    /// <summary>Called when the thrower takes the enemy into the hand.</summary>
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
        // Shots pass through the enemy while it is carried or flies.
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
        // If all other enemies were killed during the flight, the fight is over, and the thrown enemy disappears.
        if (SceneReferences.LevelController!.currentStage!.AreAllEnemiesDead())
        {
            ShowLanding();
            Object.Destroy();
            return;
        }
        var place = GameUtils.GetGroundPointFromAbove(Object.Position);
        if (Navigation.Nearest(place, NearPlace, out var near) || Navigation.Nearest(place, FarPlace, out near)) place = near;
        body.IsKinematic = true;
        Get<Walker>()?.IsEnabled = true;
        if (enemy is SimpleAgent agent) agent.Teleport(place, continuous: false);
        else Object.Position = place;
        Activate();
    }

    /// <summary>Called when the enemy has landed.</summary>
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
