namespace Game;

/// <summary>Aims, shoots and reloads a fighter's weapon. The fighter calls <see cref="TryAttacking"/> in every frame of an attack.</summary>
public sealed partial class AttackModule : Component
{
    public enum State { None = 0, Aiming = 1, Shooting = 2, PreCooldown = 3, Cooldown = 4 }

    public WeaponInfo? weaponInfo;

    public Weapon? weapon;

    /// <summary>How detailed the weapon's model is: 1 in the battle, and more for figures near the camera.</summary>
    public float weaponDetail = 1;

    public State state;

    /// <summary>The things that pause the module. While the list has an entry, the fighter does not attack.</summary>
    public readonly List<object> timerPausers = [];

    /// <summary>True for enemies: they begin each attack with a full clip.</summary>
    public bool freeReload = true;

    /// <summary>Tells whether the fighter may shoot immediately after a reload. If it returns false, the fighter aims again first.</summary>
    public Func<bool>? CanShootAfterReload;

    public event Action? OnFire;
    public event Action? OnStartAiming;
    public event Action? OnStopAiming;
    public event Action? OnPreCooldown;
    public event Action<WeaponInfo>? OnStartReloading;

    /// <summary>Raised before each reload, even if a bonus then fills the clip at once.</summary>
    public event Action<WeaponInfo>? OnInitiatePreCooldown;

    public event Action? OnStopReloading;
    public event Action? OnWeaponChanged;

    readonly List<Tween> pendingTweens = [];
    Actor? target;
    float timer;
    int burstShotCount;
    int meleeHitIndex;
    int shotIndex = -1;

    public WeaponData? weaponData { get; private set; }

    public Actor Owner { get; private set; } = null!;

    /// <summary>Which weapon of a pair fired last: 0 for the main one, 1 for the one in the left hand, and -1 before the first shot.</summary>
    public int ShotIndex => shotIndex;

    ItemWeapon Item => weaponInfo!.weapon!;

    WeaponData Data => weaponData!;

    public void Setup(Actor owner)
    {
        Owner = owner;
        CheckSpawnWeapon(force: false);
    }

    public void TryAttacking(Actor attacked)
    {
        if (timerPausers.Count > 0) return;
        target = attacked;
        timer += Time.Delta;
        UpdateAim();
        switch (state)
        {
            case State.None: StartAiming(); break;
            case State.Aiming: Aim(); break;
            case State.Shooting: KeepShooting(); break;
            case State.Cooldown when !weaponInfo!.IsReloading: FinishReload(); break;
        }
    }

    /// <summary>Reloads the weapon, but does not shoot. The player's agent calls this while no enemy can be hit.</summary>
    public void SoftUpdate()
    {
        burstShotCount = 0;
        if (timerPausers.Count > 0) return;
        if (state == State.Cooldown)
        {
            if (weaponInfo!.IsReloading) return;
            OnStopReloading?.Invoke();
            Stop();
        }
        else if (state == State.Shooting)
        {
            timer += Time.Delta;
            if (timer < Data.shotCooldown) return;
            timer -= Data.shotCooldown;
            if (weaponInfo!.ammo == 0) InitiatePreCooldown();
        }
    }

    /// <summary>Ends the attack. If the player's agent has just emptied the clip, a reload begins.</summary>
    public void Stop()
    {
        if (!freeReload && state == State.Shooting && weaponInfo!.ammo == 0) InitiatePreCooldown();
        ReloadAmmo();
        OnStopAiming?.Invoke();
        OnStopReloading?.Invoke();
        foreach (var shot in pendingTweens) shot.Kill();
        pendingTweens.Clear();
        timer = 0;
        burstShotCount = 0;
        state = State.None;
    }

    /// <summary>Begins a reload, unless a bonus fills the clip at once.</summary>
    public void InitiatePreCooldown()
    {
        OnInitiatePreCooldown?.Invoke(weaponInfo!);
        if (Item.RollCooldownReset())
        {
            weaponInfo!.ResetState();
            burstShotCount = 0;
            return;
        }
        state = State.PreCooldown;
        OnPreCooldown?.Invoke();
        UpdateAim();
        weaponInfo!.reloadFinishTime = Time.Now + Item.GetReloadCooldown();
        state = State.Cooldown;
        OnStartReloading?.Invoke(weaponInfo!);
    }

    public void SetTarget(Actor? attacked) => target = attacked;

    public Actor? GetTargetActor() => target;

    /// <summary>Returns true if no reload is running, or if reloading takes less time than aiming.</summary>
    public bool HasReloaded() => Data.aimTime >= Item.GetReloadCooldown() || !weaponInfo!.IsReloading;

    public void ReloadAmmo()
    {
        if (freeReload || weaponInfo!.ammo < 1) ResetAmmo();
    }

    public void ResetAmmo()
    {
        weaponInfo!.ammo = Item.GetClipSize();
        burstShotCount = 0;
    }

    public float GetAmmoPercent() => (float)weaponInfo!.ammo / Item.GetClipSize();

    public bool IsClipFull() => weaponInfo!.ammo == Item.GetClipSize();

    /// <summary>Returns how much of the reload is done, from 0 to 1. The value is above 1 when no reload runs.</summary>
    public float GetReloadProgress() => 1 - (weaponInfo!.reloadFinishTime - Time.Now) / Item.GetReloadCooldown();

    /// <summary>Counts the seconds while the fighter aims, and then the seconds between two shots.</summary>
    public float GetTimer() => timer;

    public bool IsInAttackRange(Actor actor)
    {
        var range = Item.GetRange();
        return GetSqrDistanceToActor(actor) <= range * range;
    }

    public float GetSqrDistanceToActor(Actor actor) =>
        Vector3.DistanceSquared(Owner.targetPoint.Position, actor.targetPoint.Position);

    void StartAiming()
    {
        if (!freeReload && weaponInfo!.ammo == 0 && HasReloaded())
        {
            InitiatePreCooldown();
            return;
        }
        state = State.Aiming;
        ReloadAmmo();
        OnStartAiming?.Invoke();
        Data.aimSound?.PlayAt(Owner.targetPoint.Position, 1);
    }

    void Aim()
    {
        if (timer < Data.aimTime) return;
        if (HasReloaded())
        {
            timer -= Data.aimTime;
            Shoot(bonusShot: false);
        }
        else timer -= Time.Delta;
    }

    void KeepShooting()
    {
        var delay = GetShotDelay();
        if (timer >= delay)
        {
            timer -= delay;
            if (weaponInfo!.ammo < 1) InitiatePreCooldown();
            else Shoot(bonusShot: false);
        }
        UpdateMeleeHits();
    }

    void FinishReload()
    {
        timer = 0;
        ReloadAmmo();
        OnStopReloading?.Invoke();
        if (!Data.prepareAfterReload && (CanShootAfterReload?.Invoke() ?? true)) Shoot(bonusShot: false);
        else state = State.None;
    }

    float GetShotDelay() =>
        Data.burst && burstShotCount % Math.Max(1, Data.burstBullets) != 0 ? Data.burstCooldown : Item.GetShotInterval();
}
