namespace Game;

/// <summary>
/// A kind of weapon. Each kind has its own file in <c>content/weapons</c>. A single weapon of a fighter is an <see cref="ItemWeapon"/>.
/// Lengths are in metres, times in seconds, angles in degrees. Some lists have one entry for each rarity. If such a list is too short,
/// its last entry is used for all higher rarities.
/// </summary>
[ContentOf("weapons")]
public sealed partial class WeaponData
{
    [FileName] public WeaponId id;

    // ---- As an item

    public bool droppable;

    /// <summary>The text keys of the weapon's names, by rarity.</summary>
    [TextKey] public List<string> titleKeys = [];

    public WeaponCategory category;
    public Rarity minimumRarity;
    public int minimumEnemyLevel;
    public int baseCombatPower = 500;

    /// <summary>Each weapon of this kind gets these bonuses first. If the weapon has more bonuses, the others are random.</summary>
    public List<BonusType> weaponSpecificBonuses = [];

    /// <summary>Bonuses that would do nothing on this kind of weapon. They are never among the random ones.</summary>
    public List<BonusType> uselessBonuses = [];

    // ---- Holding and aiming

    public WeaponType weaponType;
    public MeleeAnimationType meleeAnimationType;
    public RangedAnimationType rangedAnimationType;

    /// <summary>The animations of a fighter with this weapon. If null, <see cref="AnimationTypeMap"/> chooses them.</summary>
    public AnimatorController? movements;

    public AimType aimType;
    public AimTarget aimTarget;
    public bool dualWield;
    public bool reloadAnimation;
    public bool prepareAfterReload;
    public float prepareAnimationMultiplier = 1;
    public float reloadAnimationMultiplier = 1;
    public float shootAnimationMultiplier = 1;
    public float aimTime = 0.5f;

    /// <summary>With <see cref="AimType.LockBeforeShot"/>, the aim follows the target for this share of <see cref="aimTime"/>.</summary>
    public float lockOnAimTimePercent = 0.9f;

    public bool ignoreLineOfSight;

    /// <summary>The time from the start of aiming until a laser line shows where the weapon aims. At 0 there is no line.</summary>
    public float laserAimDelay;

    /// <summary>How far the aim turns while the clip empties.</summary>
    public float sweepAngle;

    // ---- The shot

    /// <summary>The damage of one bullet or blow, if the weapon is common and has level 1.</summary>
    [AtLeast(0)] public float damage = 10;

    [AtLeast(0)] public float range = 5;
    [AtLeast(1)] public int bullets = 1;
    [AtLeast(1)] public int ammo = 10;
    public float spreadAngle;
    public SpreadType spreadType;
    public float bulletSpeed = 10;
    public float critChance = 0.5f;
    public float critMultiplier = 2;

    // ---- Rhythm

    /// <summary>The time between two shots or, for a weapon that shoots in bursts, between two bursts.</summary>
    [AtLeast(0)] public float shotCooldown = 0.1f;

    [AtLeast(0)] public float reloadCooldown = 0.5f;
    public bool burst;
    public int burstBullets = 2;

    /// <summary>The time between two shots of a burst.</summary>
    public float burstCooldown;

    /// <summary>The delay between the start of the attack animation and the shot, as a share of the time between two shots.</summary>
    public float fireDelay;

    public MeleeHit[] meleeHitTimings = [];

    // ---- Force and noise

    public float pushForce = 1;
    public float ragdollPushForce = 10;
    public RagdollPushTarget ragdollArea;
    public float loudnessRange = 13.5f;
    public float projectileLoudnessRange = 5;

    // ---- Looks and sounds

    [Look] public string look = "";

    /// <summary>The templates of the weapon's projectiles, by rarity.</summary>
    [TemplateName] public List<string> projectilePrefabs = [];

    [TemplateName] public string? shootFX = "MuzzleFire";
    [TemplateName] public string? shellPrefab = "Shell";
    [TemplateName] public string? meleeHitFX = "BlowHit";

    public SoundEffect? aimSound;
    public SoundEffect? shotSound;
    public SoundEffect? shotSoundSecondary;

    /// <summary>Further sounds of a shot, by rarity. They play together with <see cref="shotSound"/>.</summary>
    public List<SoundGroup> shotSoundGroups = [];

    public SoundEffect? reloadSound;
    public SoundEffect? fastWeaponSwitch;
    public SoundEffect? gunDropSfx;
    public SoundEffect? batHit;
    public SoundEffect? idleLoop;

    /// <summary>A moment at which a blow hits.</summary>
    public struct MeleeHit
    {
        public float time;
        public float range;
    }

    public string GetWeaponTitle(int rarity)
    {
        if (titleKeys.Count > 0) return LocalizedUIText.GetString(titleKeys[Math.Clamp(rarity, 0, titleKeys.Count - 1)]);
        Log.Error($"[WeaponData.GetWeaponTitle()] No weapon title assigned for {id}.");
        return "";
    }

    /// <summary>Returns a hit with the weapon's basic damage, without level, rarity, upgrades and bonuses.</summary>
    public HitInfo GetDamage() => new() { weaponData = this, damage = MathF.Round(damage), critMultiplier = critMultiplier };

    /// <summary>Makes a weapon of this kind for an enemy, with a full clip.</summary>
    public WeaponInfo CreateWeaponInfo() => new() { weapon = ItemController.GenerateTemporaryItemWeapon(this), ammo = ammo };

    /// <summary>Returns whether the player can get this weapon as loot. If the weapon belongs to an agent, the player must have that agent.</summary>
    public bool IsDroppable() => ItemController.GetAgentForWeapon(this) is { } agent
        ? ItemController.Instance?.inventory.HasAgent(agent.id) ?? false
        : droppable;

    public bool IsSingleShotCategory() =>
        category is WeaponCategory.PISTOL or WeaponCategory.SUBMACHINE_GUN or WeaponCategory.ASSAULT_RIFLE;

    public override string ToString() => id.ToString();
}
