namespace Game;

/// <summary>
/// A weapon of the player or of an enemy. Designers edit it in <c>content/weapons</c>. Lengths are in metres, times in seconds.
/// A chance of 1 is certain.
/// </summary>
[ContentOf("weapons")]
public sealed partial class WeaponData
{
    [FileName] public WeaponId id;

    // The kind of weapon, and whether players can find it.

    public bool droppable;

    /// <summary>The title for each rarity. The last title is also used for all higher rarities.</summary>
    [TextKey] public List<string> titleKeys = [];

    public WeaponCategory category;
    public Rarity minimumRarity;
    public int minimumEnemyLevel;
    public int baseCombatPower = 500;

    /// <summary>The bonuses that every copy has, besides its rolled bonuses.</summary>
    public List<BonusType> weaponSpecificBonuses = [];

    // How the weapon is held and aimed.

    public WeaponType weaponType;
    public MeleeAnimationType meleeAnimationType;
    public RangedAnimationType rangedAnimationType;

    /// <summary>The holder's animations; if null, the usual animations of the weapon's type.</summary>
    public AnimatorController? movements;

    public AimType aimType;
    public AimTarget aimTarget;
    public bool dualWield;
    public bool reloadAnimation;
    public bool prepareAfterReload;
    public float prepareAnimationMultiplier = 1;
    public float reloadAnimationMultiplier = 1;
    public float shootAnimationMultiplier = 1;

    /// <summary>The time of aiming before the first shot.</summary>
    public float aimTime = 0.5f;

    /// <summary>With <see cref="AimType.LockBeforeShot"/>, the aim stops moving after this share of the aiming time.</summary>
    public float lockOnAimTimePercent = 0.9f;

    public bool ignoreLineOfSight;

    /// <summary>Seconds of aiming after which a line shows where the shot will go; 0 for a weapon without a line.</summary>
    public float laserAimDelay;

    /// <summary>The aim turns by this many degrees from the first shot of a clip to the last.</summary>
    public float sweepAngle;

    // What a shot does.

    /// <summary>The damage of one bullet, for a common copy of item level 1.</summary>
    [AtLeast(0)] public float damage = 10;

    [AtLeast(0)] public float range = 5;
    [AtLeast(1)] public int bullets = 1;
    [AtLeast(1)] public int ammo = 10;
    public float spreadAngle;
    public SpreadType spreadType;
    public float bulletSpeed = 10;
    public float critChance = 0.5f;
    public float critMultiplier = 2;

    // The weapon's rhythm.

    /// <summary>The seconds between two shots, or two bursts.</summary>
    [AtLeast(0)] public float shotCooldown = 0.1f;

    [AtLeast(0)] public float reloadCooldown = 0.5f;
    public bool burst;
    public int burstBullets = 2;

    /// <summary>The seconds between the shots of a burst.</summary>
    public float burstCooldown;

    public float fireDelay;
    public MeleeHit[] meleeHitTimings = [];

    // How hard the weapon pushes, and how far it is heard.

    public float pushForce = 1;
    public float ragdollPushForce = 10;
    public RagdollPushTarget ragdollArea;
    public float loudnessRange = 13.5f;
    public float projectileLoudnessRange = 5;

    // How the weapon looks and sounds.

    /// <summary>The weapon's model, which changes with the copy's rarity.</summary>
    [Look] public string look = "";

    /// <summary>The template of the bullet, by the copy's rarity. The last template holds for all rarer copies.</summary>
    [TemplateName] public List<string> projectilePrefabs = [];

    [TemplateName] public string? shootFX = "MuzzleFire";
    [TemplateName] public string? shellPrefab = "Shell";
    [TemplateName] public string? meleeHitFX = "BlowHit";

    public SoundEffect? aimSound;
    public SoundEffect? shotSound;
    public SoundEffect? shotSoundSecondary;

    /// <summary>Sounds that play with the shot, by the copy's rarity. The last group holds for all rarer copies.</summary>
    public List<SoundGroup> shotSoundGroups = [];

    public SoundEffect? reloadSound;
    public SoundEffect? fastWeaponSwitch;
    public SoundEffect? gunDropSfx;
    public SoundEffect? batHit;
    public SoundEffect? idleLoop;

    /// <summary>A moment of a swing at which the weapon hits, and its reach at that moment.</summary>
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

    /// <summary>Without levels and bonuses. <see cref="ItemWeapon.GetDamage"/> adds them.</summary>
    public HitInfo GetDamage() => new() { weaponData = this, damage = MathF.Round(damage), critMultiplier = critMultiplier };

    /// <summary>A weapon for an enemy, without upgrades and bonuses. It belongs to no inventory.</summary>
    public WeaponInfo CreateWeaponInfo() => new() { weapon = ItemController.GenerateTemporaryItemWeapon(this), ammo = ammo };

    /// <summary>An agent's own weapon can be found once the player has the agent.</summary>
    public bool IsDroppable() => ItemController.GetAgentForWeapon(this) is { } agent
        ? SceneReferences.ItemController?.inventory.HasAgent(agent.id) ?? false
        : droppable;

    public bool IsSingleShotCategory() =>
        category is WeaponCategory.PISTOL or WeaponCategory.SUBMACHINE_GUN or WeaponCategory.ASSAULT_RIFLE;

    public override string ToString() => id.ToString();
}
