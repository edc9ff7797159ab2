/*
 * Puts together the agent and its drone as object trees in code. Player adds components to the
 * root, links them through fields, and asks the private builders for child objects or components
 * that the Player component then keeps. Whatever is parented to the root moves with the agent,
 * including the anchor that drones circle. Drone builds a separate tree with no reference to the
 * agent: PlayerDrone searches the active scene for that anchor when it starts.
 */
namespace Game;

/// <summary>Builds the player's agent. <c>Player.Created</c> adds the agent's model.</summary>
[Recipes]
public static class PlayerRecipe
{
    const float Height = 1.7f, Radius = 0.35f;
    const float ChestHeight = 1.05f, BarHeight = 2.62f, DroneHeight = 1.75f;

    /// <summary>Metres between the health bar and the ammunition bar below it.</summary>
    const float BarGap = 0.3f;

    /// <summary>The lines that show the weapon's range lie this far above the ground, so that they stay visible.</summary>
    const float LineHeight = 0.04f;

    public static SceneObject Player()
    {
        var root = new SceneObject { Layer = Layers.Fighter };
        var capsule = root.Add<CapsuleCollider>();
        // The capsule's middle sits at half its height, 0.85, so the root's origin is at the
        // agent's feet. The other heights here count from there.
        capsule.Center = new(0, Height / 2, 0);
        capsule.Height = Height;
        capsule.Radius = Radius;
        var motor = root.Add<CharacterMotor>();
        motor.CollidableLayers = Layers.SightMask;
        var movement = root.Add<MovementController>();
        movement.Motor = motor;
        var module = root.Add<AttackModule>();
        var player = root.Add<Player>();
        root.Add<ActorHitAnimator>();
        var health = root.Add<Healthbar>();
        (health.barTemplate, health.worldOffset) = (StatusBars.Player, new(0, BarHeight, 0));
        root.Add<WeaponStatusBar>().worldOffset = new(0, BarHeight - BarGap, 0);

        (player.attackModule, player.movementController) = (module, movement);
        player.modsVisuals = root.Add<ModificationVisual>();
        player.visual = new("Visual") { Parent = root };
        player.targetPoint = new("TargetPoint") { Parent = root, LocalPosition = new(0, ChestHeight, 0) };
        player.hitbox = BuildHitbox(root);
        player.attackRangeVisual = BuildRange(root);
        player.moveIndicator = BuildMoveIndicator(root);
        // Drones circle this object's position plus their own offset, so its height sets theirs. A
        // drone that finds no PlayerDroneLocation when it starts switches itself off.
        new SceneObject("Drones") { Parent = root, LocalPosition = new(0, DroneHeight, 0) }.Add<PlayerDroneLocation>();
        return root;
    }

    public static SceneObject Drone()
    {
        var root = new SceneObject();
        root.Add<PlayerDrone>();
        // DroneRotor looks once, when it starts, for a part named "rotor". Without one by then,
        // nothing spins.
        root.Add<DroneRotor>();
        root.Mark(EffectKind.Glow, 0.3f, SignalColors.Agency * 0.2f);
        return root;
    }

    static SceneObject BuildHitbox(SceneObject root)
    {
        var hitbox = new SceneObject("Hitbox") { Parent = root, Layer = Layers.Hitbox };
        var capsule = hitbox.Add<CapsuleCollider>();
        capsule.Center = new(0, Height / 2, 0);
        capsule.Height = Height;
        capsule.Radius = Radius;
        // A trigger reports overlaps without pushing bodies, so only the root's capsule is solid.
        capsule.IsTrigger = true;
        return hitbox;
    }

    static RangeVisual BuildRange(SceneObject root)
    {
        var range = new SceneObject("Range") { Parent = root, LocalPosition = new(0, LineHeight, 0) }.Add<RangeVisual>();
        range.rangeIndicator = RangeIndicator.Build("Line", range.Object, width: 0.05f, SignalColors.Agency);
        range.circleRangeIndicator = RangeIndicator.Build("Ring", range.Object, width: 0.09f, SignalColors.Agency);
        return range;
    }

    static SceneObject BuildMoveIndicator(SceneObject root)
    {
        // At scale zero the mark can't be seen until something scales it up.
        var mark = new SceneObject("MoveIndicator") { Parent = root, LocalScale = Vector3.Zero };
        var dot = mark.Add<Effect>();
        dot.Kind = EffectKind.Circle;
        dot.Size = 0.22f;
        dot.Color = SignalColors.Agency.WithAlpha(0.7f);
        return mark;
    }
}
