/*
 * Shows a dropped weapon as an upright, turning model with a light pillar below it, and puts the
 * weapon into the inventory when it is collected. Spawn borrows the pillar from the object pool,
 * and the drop lets go of it when it starts to fly or is disabled. From then on the pillar fades
 * and switches itself off without the drop.
 */
namespace Game;

/// <summary>A dropped weapon in a pillar of light.</summary>
public sealed class ItemDrop : LootDrop
{
    const float TurnSpeed = 50, Above = 0.55f;

    const float DipSeconds = 0.1f;

    WeaponPillar? pillar;

    public ItemWeapon GetItem() => Loot.weapon!;

    public override void Spawn(LootElement loot)
    {
        base.Spawn(loot);
        pillar = ObjectPool.Show(DropTemplates.Pillar, Object.Position).Get<WeaponPillar>()!;
        pillar.Begin(loot.weapon!.rarity);
    }

    protected override void Frame()
    {
        base.Frame();
        // The physics body tumbles, but the visible model stays upright.
        model.Object.Rotation = Rotations.Yaw(Time.Now * TurnSpeed % 360);
        // On the floor the model floats 0.55 above the body. In flight it sits right on the body.
        model.Object.Position = Object.Position + (IsFlying ? default : Vector3.UnitY * Above);
        if (!IsFlying) pillar?.Follow(Object.Position);
    }

    protected override void StartFlying()
    {
        base.StartFlying();
        pillar?.End();
        // The reference is dropped at once, so that Disabled doesn't end the pillar a second time,
        // when another drop may already be using it.
        pillar = null;
        SceneReferences.Sounds.lootStartFlyingGun?.PlayAt(Object.Position, 1);
    }

    protected override void Disabled()
    {
        base.Disabled();
        pillar?.End();
        pillar = null;
    }

    protected override void Collect()
    {
        base.Collect();
        var sounds = SceneReferences.Sounds;
        // Weapons up to UNCOMMON add nothing to the normal pickup sound. Rarities above that
        // without a case of their own get the longest muffling, 3.5 seconds.
        switch (GetItem().rarity)
        {
            case <= Rarity.UNCOMMON: break;
            case Rarity.EXCEPTIONAL: Celebrate(sounds.exeptionalLootAddon, cutoffHertz: 150, seconds: 1.5f); break;
            case Rarity.RARE: Celebrate(sounds.rareLootAddon, cutoffHertz: 50, seconds: 2.5f); break;
            default: Celebrate(sounds.epicLootAddon, cutoffHertz: 50, seconds: 3.5f); break;
        }
    }

    static void Celebrate(SoundEffect? sound, float cutoffHertz, float seconds)
    {
        sound?.Play();
        SceneReferences.Audio?.MuffleDip(cutoffHertz, DipSeconds, seconds);
    }

    /// <summary>
    /// This replaces the base method instead of extending it, so the weapon doesn't go through
    /// LootElement.Claim as other loot does. The weapon is in the inventory before the automatic
    /// equipping is tried.
    /// </summary>
    protected override void GiveReward(DropController.DropsCollection picked)
    {
        picked.Add(Loot);
        AnalyticsEvents.SendEvent_weapon_obtained(GetItem(), Source);
        var items = ItemController.Instance!;
        items.inventory.AddItemWeapon(GetItem(), raise: true, save: true);
        items.equipment.TryAutoEquipWeapon(GetItem());
        SceneReferences.DropController?.RaiseCollected(Loot);
    }
}

/// <summary>A pillar of light in the colour of a weapon's rarity.</summary>
public sealed class WeaponPillar : Visual
{
    const float Height = 3.2f, Width = 0.55f, Ring = 0.8f, GrowSeconds = 0.25f, EndSeconds = 1;

    Color color;
    float begun;
    /// <summary>
    /// A negative value means that the pillar has not ended. Begin restores it, because pooled
    /// pillars are used again.
    /// </summary>
    float ended = -1;

    public void Begin(Rarity rarity) => (color, begun, ended) = (RarityLook.Of(rarity).Light, Time.Now, -1);

    /// <summary>
    /// The height is set to 0, so the pillar stands at floor level even while the weapon is still
    /// in the air.
    /// </summary>
    public void Follow(Vector3 weapon) => Object.Position = weapon with { Y = 0 };

    /// <summary>
    /// The object stays active for one more second, so that Draw can show the pillar shrinking.
    /// </summary>
    public void End()
    {
        ended = Time.Now;
        After(EndSeconds, () => Object.Active = false);
    }

    public override void Draw(SceneDrawing drawing)
    {
        var size = Ease.OutBack.Evaluate(Math.Clamp((Time.Now - begun) / GrowSeconds, 0, 1));
        // The shrinking multiplies the growth, so a pillar that ends early doesn't jump to full
        // size. Half a second after the end, the factor is 1 - 0.25 = 0.75.
        if (ended >= 0) size *= 1 - Ease.InQuad.Evaluate(Math.Clamp((Time.Now - ended) / EndSeconds, 0, 1));
        var foot = Object.Position;
        drawing.Add(new EffectMark
        {
            Kind = EffectKind.LightShaft, Position = foot, End = foot + Vector3.UnitY * Height, Size = Width * size, Color = color.WithAlpha(0.5f),
        });
        drawing.Add(new EffectMark { Kind = EffectKind.GroundLight, Position = foot, Size = Ring * 1.6f * size, Color = color.WithAlpha(0.35f) });
        drawing.Add(new EffectMark { Kind = EffectKind.Circle, Position = foot, Size = Ring * size, Color = color });
        drawing.AddLight(foot + Vector3.UnitY, 2.5f * size, color);
    }
}
