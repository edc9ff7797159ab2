/*
 * Reserves its healing when it starts to fly and pays it out on arrival. The reservation is added
 * to the player's incomingHealing, so that a second heart in flight counts only the health that is
 * still missing. Disabled takes the reservation back, whether or not the heart arrived.
 */
namespace Game;

/// <summary>A heart that heals the agent. It stays on the floor while the agent needs no healing.</summary>
public sealed class HealPickup : RigidbodyDrop
{
    const float BeatsASecond = 1.3f, Beat = 0.14f, MiddleAboveFloor = 0.38f;

    public Drawable model = null!;

    float healAmount;

    static Player Player => SceneReferences.Player!;

    public void Spawn()
    {
        Launch();
        SceneReferences.Sounds.healthSpawn?.PlayAt(Object.Position, 1);
        SceneReferences.DropController?.RaiseHealDropped(this);
    }

    protected override bool CanBePicked() => base.CanBePicked() && Player.IsAcceptingHealthPickups();

    protected override void Frame()
    {
        base.Frame();
        // The lower half of the sine wave is cut off, so the heart swells to 1.14 times its size
        // and then rests for the other half of each 0.77 seconds.
        var beat = MathF.Max(0, MathF.Sin(Time.Now * BeatsASecond * MathF.Tau));
        model.Object.LocalScale = new(1 + Beat * beat);
        (model.Object.Position, model.Object.Rotation) = (Object.Position + new Vector3(0, MiddleAboveFloor, 0), Quaternion.Identity);
    }

    protected override void StartFlying()
    {
        base.StartFlying();
        // With 100 maximum health, 70 health and 20 already incoming, at most 10 is reserved, even
        // if the configured share is larger.
        healAmount = Math.Min(Player.maxHealth * Corvane.gameConfig.heal_amount_factor, Player.maxHealth - Player.health - Player.incomingHealing);
        Player.incomingHealing += healAmount;
    }

    protected override void Disabled()
    {
        base.Disabled();
        if (SceneReferences.Player is { } player) player.incomingHealing -= healAmount;
        // Zero keeps a later disabling from subtracting the same amount again.
        healAmount = 0;
    }

    protected override void Collect()
    {
        // Disabled clears healAmount, so the amount is read before the base call, which may end
        // the drop.
        var amount = healAmount;
        base.Collect();
        if (!Player.alive) return;
        Player.Heal(amount);
        SceneReferences.Sounds.healthPickup?.Play();
    }

    // Healing isn't recorded as loot.

    protected override void GiveReward(DropController.DropsCollection picked) { }

    protected override void SaveReward(DropController.DropsCollection unpicked) { }
}
