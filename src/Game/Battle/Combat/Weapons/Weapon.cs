/*
 * Builds weapon objects and takes them through their life: held, put away or dropped. Build
 * assembles the root with its body, muzzle, model and effects; after creation, the attack module
 * sets template and data and then calls Setup, which may add a second weapon in the left hand. The
 * main weapon passes Destroy, TakeOut, Drop and TakeUp on to that second one. In the hand the body
 * is kinematic and the colliders are off; Drop reverses both, and TakeUp restores them.
 */
using System.Collections.Concurrent;

namespace Game;

/// <summary>The model of a weapon in a fighter's hands. When the fighter dies, the weapon drops to the ground.</summary>
public sealed partial class Weapon : Component, ITouchListener
{
    const float DropSpin = 2.5f;
    const float LoudDropSpeed = 3;
    const float EnemyDropSeconds = 3, VanishSeconds = 0.4f;

    static readonly Color StreakColor = Color.White.WithAlpha(0.6f);

    public SceneObject? bulletSpawnPoint;

    public Body? rb;

    /// <summary>The weapon for the left hand, if the two hands hold different weapons.</summary>
    public Template? secondaryWeaponTemplate;

    public Template? template;
    public WeaponData? data;

    Weapon? secondaryWeapon;
    AudioSource? idleLoopSource;

    SceneObject? LeftHand => GetInParents<Figure>()?.Bone(BodyBone.LeftHand);

    internal static readonly ConcurrentDictionary<(WeaponId Id, Rarity Rarity, float Detail), Template> Templates = new();

    internal static SceneObject Build(WeaponData data, Rarity rarity, float detail)
    {
        var root = WeaponLooks.Build(data.look, rarity, detail);
        var body = root.Add<Body>();
        // Physics must not move the weapon while it follows the hand; Drop lets the body go.
        body.IsKinematic = true;
        var weapon = root.Add<Weapon>();
        weapon.rb = body;
        weapon.bulletSpawnPoint = root.Find("Muzzle");
        var effects = root.Add<WeaponEffects>();
        // Bare hands have nothing to show and nothing to drop.
        if (root.Get<Drawable>() is { Mesh: { } mesh } whole)
        {
            // The mesh moves from the root to a child, so that the model can be scaled to zero or
            // destroyed while the root and its muzzle stay as they are.
            var model = new SceneObject("Model") { Parent = root }.Add<Drawable>();
            (model.Mesh, model.Look) = (mesh, whole.Look);
            whole.Remove();
            effects.model = model.Object;
            // The box spans the mesh from corner to corner: if x runs from -1 to 3, the centre is
            // at 1 and the size is 4.
            var box = root.Add<BoxCollider>();
            (box.Center, box.Size) = ((mesh.Lowest + mesh.Highest) / 2, mesh.Highest - mesh.Lowest);
        }
        if (data.sweepAngle > 0) root.Add<SpreadAimPosition>().angle = data.sweepAngle;
        // The laser sits on the muzzle because it draws its beam from its own object's position.
        if (data.laserAimDelay > 0) (weapon.bulletSpawnPoint ?? root).Add<TargetingLaser>().laserAimDelay = data.laserAimDelay;
        if (data.rangedAnimationType == RangedAnimationType.Thrown)
            (effects.animateShow, effects.showWeaponOnStop) = (true, true);
        if (data.weaponType == WeaponType.Melee) effects.swingTrail = AddStreak(weapon.bulletSpawnPoint ?? root);
        root.SetLayerRecursively(Layers.Ragdoll);
        return root;
    }

    static Trail AddStreak(SceneObject tip)
    {
        var streak = tip.Add<Trail>();
        streak.Width = 0.4f;
        streak.Seconds = 0.14f;
        streak.Color = StreakColor;
        streak.IsEmitting = false;
        return streak;
    }

    protected override void Created()
    {
        rb ??= Get<Body>();
        SetCollidersEnabled(false);
    }

    public void SetCollidersEnabled(bool collide)
    {
        foreach (var collider in Object.AllInChildren<Collider>(inactiveToo: true)) collider.IsEnabled = collide;
    }

    public void Setup()
    {
        idleLoopSource = data?.idleLoop?.PlayOn(Object);
        // An explicit second template wins over a pair of the same weapon. Build sets neither data
        // nor template, and this method doesn't pass them on, so the second weapon of a pair
        // doesn't create a third one in its own Setup.
        if ((secondaryWeaponTemplate ?? (data is { dualWield: true } ? template : null)) is not { } second) return;
        secondaryWeapon = second.Create(LeftHand).Get<Weapon>();
        secondaryWeapon?.Setup();
    }

    /// <summary>
    /// The shot index alternates between 0 and 1, so a pair fires in turn from the right and the
    /// left muzzle. Without dualWield, index 1 also uses the main muzzle, even if the left hand
    /// holds a weapon.
    /// </summary>
    public SceneObject? GetBulletSpawnPoint(int shotIndex) =>
        shotIndex != 0 && (data?.dualWield ?? false) && secondaryWeapon.Exists() ? secondaryWeapon.bulletSpawnPoint : bulletSpawnPoint;

    public void Destroy()
    {
        // The second weapon hangs on the left hand and not under this object, so it has to be
        // destroyed separately.
        if (secondaryWeapon.Exists()) secondaryWeapon.Destroy();
        idleLoopSource?.Stop();
        Object.Destroy();
    }

    /// <summary>Moves the fighter's hand to the hip, and then destroys the weapon.</summary>
    public void PutAway()
    {
        // The component goes at once, because it would otherwise stay the module's aim provider
        // until the delayed Destroy.
        Get<SpreadAimPosition>()?.Remove();
        GetInParents<Figure>()?.ReachForHip();
        Tween.Delay(Object, Figure.HandToHip, Destroy);
    }

    public void TakeOut()
    {
        if (secondaryWeapon.Exists()) secondaryWeapon.TakeOut();
        if (Get<WeaponEffects>()?.model is not { } model) return;
        // The new model stays invisible for as long as PutAway keeps the old weapon, so the two
        // swap when the hand reaches the hip.
        model.LocalScale = Vector3.Zero;
        Tween.Delay(Object, Figure.HandToHip, () => model.LocalScale = Vector3.One);
    }

    public void Drop(Actor holder)
    {
        if (secondaryWeapon.Exists()) secondaryWeapon.Drop(holder);
        if (rb.Exists())
        {
            // The weapon is moved while it is still kinematic and without colliders, so that it
            // doesn't begin its fall inside a wall.
            PullBackFromWall(holder.Object.Position);
            rb.IsKinematic = false;
            // Without a spin, an upright weapon could stay standing on its end.
            rb.AngularVelocity = RandomSource.OnSphere * DropSpin;
            Object.SetParent(SceneReferences.Effects, keepPlace: true);
            SetCollidersEnabled(true);
            // The weapon lies in the body's arms. If they touched, they would throw each other about.
            if (Get<BoxCollider>() is { } box)
                foreach (var part in holder.Object.AllInChildren<Collider>()) Physics.Ignore(box, part);
            // Only an enemy's weapon disappears. Any other stays on the ground, where TakeUp can
            // still fetch it.
            if (holder is Enemy) Tween.Delay(Object, EnemyDropSeconds, Vanish);
        }
        idleLoopSource?.Stop();
    }

    /// <summary>Makes sure that a weapon whose muzzle is in a wall, or above a low one, falls on the holder's side.</summary>
    void PullBackFromWall(Vector3 holder)
    {
        const float height = 0.4f;
        // Both ends of the ray lie 0.4 above the holder's position, so a low wall is found even if
        // the real muzzle is higher.
        var (from, muzzle) = (holder + new Vector3(0, height, 0), (bulletSpawnPoint ?? Object).Position.WithY(holder.Y + height));
        // The shift is level and as long as the part of the weapon beyond the wall: with the
        // muzzle at 1.0 and the wall at 0.7, it moves back by 0.3.
        if (Physics.CastRay(from, muzzle - from, Vector3.Distance(from, muzzle), out var wall, Layers.EnvironmentMask, triggers: false))
            Object.Position += wall.Point - muzzle;
    }

    public void TakeUp(SceneObject hand)
    {
        if (rb.Exists()) rb.IsKinematic = true;
        SetCollidersEnabled(false);
        Object.SetParent(hand, keepPlace: false);
        (Object.LocalPosition, Object.LocalRotation, Object.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        if (secondaryWeapon.Exists() && LeftHand is { } left) secondaryWeapon.TakeUp(left);
    }

    public void Touched(in Contact contact)
    {
        // The speed limit keeps gentle contacts silent, such as a weapon that settles on the
        // ground.
        if (contact.Speed > LoudDropSpeed) data?.gunDropSfx?.Play(1);
    }

    void Vanish()
    {
        // Colliders and body both go before the weapon shrinks. A body without colliders would
        // fall through the ground during the animation.
        RemovePhysics();
        Object.ScaleTo(0, VanishSeconds).With(Ease.InBack).Then(Object.Destroy);
    }

    void RemovePhysics()
    {
        foreach (var collider in Object.AllInChildren<Collider>(inactiveToo: true)) collider.Remove();
        rb?.Remove();
    }
}
