/*
 * Carries one loot element from its spawn until the player picks it up or leaves it behind. Spawn
 * stores the loot, dresses the model, launches the body and shows a label if the kind has one. The
 * label follows the drop in each late frame and is hidden when the drop starts to fly or is
 * disabled.
 */
namespace Game;

/// <summary>Loot that can be picked up, such as cash, tools or cards. <see cref="LootDropKind"/> tells how each kind looks and sounds.</summary>
public class LootDrop : RigidbodyDrop
{
    protected const string Source = "drop";

    public Drawable model = null!;

    internal LootDropKind kind = null!;

    DropLabel? label;

    public LootElement Loot { get; private set; }

    protected override SoundEffect? LandingSound => kind.Sounds(SceneReferences.Sounds).Landed;

    public virtual void Spawn(LootElement loot)
    {
        Loot = loot with { source = Source };
        // Dress reads Loot, so Loot must be set first.
        kind.Dress(this);
        Launch();
        kind.Sounds(SceneReferences.Sounds).Spawned?.PlayAt(Object.Position, 1);
        if (kind.Label is not { } write) return;
        // A hidden label is kept and used again at the next spawn.
        if (!label.Exists()) label = DropLabel.Create();
        label.Object.Active = true;
        write(label, loot);
        label.Follow(Object.Position);
    }

    protected override void LateFrame()
    {
        if (label is { IsDestroyed: false, Object.Active: true }) label.Follow(Object.Position);
    }

    protected override void StartFlying()
    {
        base.StartFlying();
        HideLabel();
    }

    protected override void Disabled()
    {
        base.Disabled();
        HideLabel();
    }

    void HideLabel()
    {
        if (label.Exists()) label.Object.Active = false;
    }

    protected override void Destroyed()
    {
        // The label hangs under the world canvas and not under the drop, so it must be destroyed
        // separately.
        if (label.Exists()) label.Object.Destroy();
    }

    protected override void Collect()
    {
        base.Collect();
        kind.Sounds(SceneReferences.Sounds).Reached?.PlayAt(Object.Position, 1);
    }

    protected override void GiveReward(DropController.DropsCollection picked)
    {
        picked.Add(Loot);
        LootElement.Claim(Loot);
        SceneReferences.DropController?.RaiseCollected(Loot);
    }

    protected override void SaveReward(DropController.DropsCollection unpicked) => unpicked.Add(Loot);
}
