/*
 * Keeps the agent's weapon slots and puts one weapon at a time into the attack module. Each switch
 * ends in Take: SelectWeapon adds a sound, and SwitchByItself also remembers the player's choice
 * in replacedWeapon. The module's OnStartReloading event drives the automatic switch, and
 * PrepareForStage returns to the remembered weapon through TakeReplacedWeapon. LoadWeapons must
 * fill the slots before a weapon can be selected.
 */
namespace Game;

// While an empty weapon reloads, the agent uses the next one. When the next stage begins, the agent goes back to the weapon that the player chose.
public sealed partial class Player
{
    const float AccidentalTapTime = 0.5f;

    /// <summary>How high above the ground notices such as "Too far" appear, in metres.</summary>
    public const float NoticeHeight = 3.25f;

    /// <summary>The agent's weapons, one entry for each slot. The entry of a free slot is empty.</summary>
    public List<WeaponInfo> weapons = [];

    public readonly List<DisabledWeaponSlot> disabledWeapons = [];

    /// <summary>
    /// Set by StartReloadingCurrentWeapon and used up by AttackModule_OnStartReloading, so that a
    /// reload asked for on purpose doesn't trigger the automatic switch.
    /// </summary>
    bool manualReloadPending;
    /// <summary>
    /// Set when a thrown weapon starts to reload with automatic switching on. Take clears it, so it
    /// stays true only while no other weapon was ready.
    /// </summary>
    bool isEmptyHanded;
    /// <summary>
    /// True while SetupAttackModule stops the old weapon, so that a reload started by that stop
    /// doesn't cause another switch.
    /// </summary>
    bool isSwitching;

    /// <summary>If the agent has switched weapons automatically, this is the weapon that the player chose before.</summary>
    WeaponInfo? replacedWeapon;

    bool weaponsLoaded;

    /// <summary>A slot that an enemy has locked.</summary>
    public struct DisabledWeaponSlot
    {
        public int index;

        public float endTime;
        public float duration;
    }

    public WeaponInfo? GetSelectedWeaponInfo() => attackModule?.weaponInfo;

    public bool HasLoadedWeapos() => weaponsLoaded;

    public WeaponInfo? GetWeaponInfoFromData(WeaponData data) =>
        weapons.Find(weapon => !weapon.IsEmpty && weapon.weapon!.GetWeaponData() == data);

    public void SelectWeapon(int index) => SelectWeapon(weapons[index]);

    /// <summary>
    /// The weapon must not be an empty slot's entry, because both Take and the sound lookup read
    /// its item.
    /// </summary>
    public void SelectWeapon(WeaponInfo weapon)
    {
        Take(weapon);
        (weapon.weapon!.GetWeaponData()?.fastWeaponSwitch ?? SceneReferences.Sounds.uiWeaponSelect)?.Play(1);
    }

    /// <summary>Call this when the player presses the weapon in hand: then it counts as chosen, even if the agent took it by itself.</summary>
    public void KeepSelectedWeapon() => replacedWeapon = null;

    public void SetupWeaponInitialStates()
    {
        foreach (var weapon in weapons)
            if (!weapon.IsEmpty) weapon.ResetState();
    }

    /// <summary>Reloads the selected weapon if its clip is partly used. An empty clip reloads by itself.</summary>
    public void StartReloadingCurrentWeapon()
    {
        if (attackModule is not { weaponData: not null } module || module.IsClipFull() || module.weaponInfo!.ammo <= 0) return;
        // Set before the calls below, because the handler of OnStartReloading reads it.
        manualReloadPending = true;
        module.InitiatePreCooldown();
        module.ResetAmmo();
    }

    public void DisableWeaponSlot(int index, float duration)
    {
        var until = Time.Now + duration;
        var known = disabledWeapons.FindIndex(slot => slot.index == index);
        if (known >= 0)
        {
            // A repeated lock can only last longer: with an end at 10, a new lock until 7 changes
            // nothing.
            disabledWeapons[known] = disabledWeapons[known] with { endTime = Math.Max(disabledWeapons[known].endTime, until) };
            return;
        }
        disabledWeapons.Add(new() { index = index, endTime = until, duration = duration });
        // If no other weapon is usable, the locked one stays in hand, and UpdateAttack doesn't
        // attack with it.
        if (GetSelectedWeaponInfo() is { } selected && weapons.IndexOf(selected) == index) SwitchToNextUsable();
    }

    public bool IsWeaponSlotDisabled(int index)
    {
        foreach (var slot in disabledWeapons)
            if (slot.index == index) return true;
        return false;
    }

    /// <summary>
    /// If the slot isn't locked, this returns a default value with index 0, which looks like an
    /// entry for slot 0. Ask IsWeaponSlotDisabled first.
    /// </summary>
    public DisabledWeaponSlot GetDisabledWeaponSlot(int index) => disabledWeapons.Find(slot => slot.index == index);

    void LoadWeapons()
    {
        // A free slot gets an empty entry instead of being left out, so that list indexes stay
        // equal to slot numbers.
        weapons = ItemController.Instance!.equipment.GetWeaponsBySlot().ConvertAll(weapon => weapon == null ? new() : CreateWeaponInfo(weapon));
        weaponsLoaded = true;
        OnLoadoutChanged?.Invoke();
    }

    WeaponInfo CreateWeaponInfo(ItemWeapon weapon)
    {
        weapon.owner = this;
        return new() { owner = this, weapon = weapon, ammo = weapon.GetClipSize() };
    }

    void FindAndSelectExistingWeapon()
    {
        var first = weapons.FindIndex(weapon => !weapon.IsEmpty && !IsWeaponSlotDisabled(weapons.IndexOf(weapon)));
        if (first >= 0) Take(weapons[first]);
        else Log.Error("PLAYER HAS NO WEAPONS!!!!!!!!");
    }

    void Take(WeaponInfo weapon)
    {
        isEmptyHanded = false;
        // A weapon taken this way counts as chosen. SwitchByItself therefore sets replacedWeapon
        // again after its call.
        replacedWeapon = null;
        // The reload must start before SetupAttackModule, because it acts on the weapon that the
        // module still holds.
        if (BattleRules.Current.reloadWeaponOnSwitch && GetSelectedWeaponInfo() is { IsEmpty: false } left && left != weapon)
            StartReloadingCurrentWeapon();
        weapon.owner = this;
        SetupAttackModule(weapon);
        OnWeaponSelected?.Invoke(weapon);
        SpawnWeaponSwitchEffect(weapon);
        if (!attackModule!.HasReloaded()) Say("no_ammo");
    }

    void SetupAttackModule(WeaponInfo weapon)
    {
        var module = attackModule!;
        isSwitching = true;
        if (module.weaponData != null) module.Stop();
        isSwitching = false;
        module.weaponInfo = weapon;
        module.freeReload = false;
        module.CheckSpawnWeapon(force: false);
    }

    void SpawnWeaponSwitchEffect(WeaponInfo weapon)
    {
        if (weaponSwitchEffects.Count == 0) return;
        // A rarity beyond the list uses the last effect: with 3 effects, rarity 4 gives index 2.
        var template = weaponSwitchEffects[Math.Clamp((int)weapon.weapon!.rarity, 0, weaponSwitchEffects.Count - 1)];
        var effect = ObjectPool.Get(template);
        effect.Parent = Object;
        effect.LocalPosition = template.Sample.LocalPosition;
    }

    void Say(string key) =>
        SceneReferences.FloatingTexts?.Show(Object.Position + new Vector3(0, NoticeHeight, 0), LocalizedUIText.GetString(key));

    int GetNextUsableWeaponIndex()
    {
        var selected = weapons.IndexOf(GetSelectedWeaponInfo()!);
        // Goes round from the slot after the selected one and leaves that one out. With 4 slots
        // and slot 2 selected, it tries 3, 0 and 1.
        for (var step = 1; step < weapons.Count; step++)
        {
            var index = (selected + step) % weapons.Count;
            if (!weapons[index].IsEmpty && !weapons[index].IsReloading && !IsWeaponSlotDisabled(index)) return index;
        }
        return -1;
    }

    void SwitchToNextUsable()
    {
        var next = GetNextUsableWeaponIndex();
        if (next >= 0) SwitchByItself(next);
    }

    void TakeReplacedWeapon()
    {
        if (replacedWeapon is { IsEmpty: false } weapon && weapon != GetSelectedWeaponInfo() && !IsWeaponSlotDisabled(weapons.IndexOf(weapon)))
            Take(weapon);
    }

    void SwitchByItself(int slot)
    {
        // Read before SelectWeapon, which clears replacedWeapon. After two automatic switches,
        // from A to B to C, A is still the remembered choice.
        var chosen = replacedWeapon ?? GetSelectedWeaponInfo();
        SelectWeapon(slot);
        weapons[slot].disabledManualReloadTime = Time.Now + AccidentalTapTime;
        replacedWeapon = chosen;
    }

    /// <summary>
    /// Switches to a weapon that can hit the target, and returns true. Returns false if there is no such weapon, or if the player chose the
    /// present weapon.
    /// </summary>
    bool TakeWeaponThatReaches(Actor target)
    {
        if (replacedWeapon == null) return false;
        var isInSight = HasLineOfSight(target);
        // The module gives a squared distance, while GetRange is compared as a plain one.
        var distance = MathF.Sqrt(attackModule!.GetSqrDistanceToActor(target));
        for (var i = 0; i < weapons.Count; i++)
        {
            // The first slot that fits wins. A hidden target needs a weapon that ignores the line
            // of sight.
            if (weapons[i] is not { IsEmpty: false, IsReloading: false, ammo: > 0 } || weapons[i].weapon!.GetRange() < distance
                || IsWeaponSlotDisabled(i) || !isInSight && !weapons[i].weapon!.GetWeaponData()!.ignoreLineOfSight) continue;
            SwitchByItself(i);
            return true;
        }
        return false;
    }

    public override void OnReloadStart(WeaponInfo reloaded) =>
        improvements.ApplyModsOnReload(reloaded, [.. weapons.Where(static weapon => !weapon.IsEmpty)]);

    void AttackModule_OnStartReloading(WeaponInfo reloaded)
    {
        if (manualReloadPending)
        {
            manualReloadPending = false;
            return;
        }
        if (isSwitching) return;
        if (weapons.Count(static weapon => !weapon.IsEmpty) > 1 && attackModule!.weaponData!.ammo > 1) Say("no_ammo");
        if (!BattleRules.Current.autoWeaponSwitch) return;
        // Must come before the switch, because Take clears the flag when a weapon is found. If
        // none is found, TakeWeaponThatIsReady tries again each frame.
        isEmptyHanded = reloaded.weapon!.GetWeaponData()!.rangedAnimationType == RangedAnimationType.Thrown;
        SwitchToNextUsable();
    }

    void TakeWeaponThatIsReady()
    {
        if (!isEmptyHanded) return;
        // The wait ends when another weapon becomes usable or the selected one has reloaded,
        // whichever comes first.
        if (GetSelectedWeaponInfo() is { IsReloading: true }) SwitchToNextUsable();
        else isEmptyHanded = false;
    }

    void AttackModule_OnFire()
    {
        if (attackModule?.weapon?.data is not { } weapon) return;
        SceneReferences.LevelController?.PlayerShot(weapon);
        if (weapon.rangedAnimationType != RangedAnimationType.Thrown) HapticFeedback.Play(0);
    }

    void Equipment_OnEquipmentChanged()
    {
        // The entries are built anew with full clips, so a weapon must be selected again for the
        // module to hold one of them.
        LoadWeapons();
        FindAndSelectExistingWeapon();
    }

    void Equipment_OnAutoEquippedWeapon(ItemWeapon found)
    {
        if (!ItemController.Instance!.equipment.IsItemWeaponEquipped(found)) return;
        var slot = weapons.FindIndex(static weapon => weapon.IsEmpty);
        // Without a free slot the loadout stays as it is.
        if (slot < 0) return;
        weapons[slot] = CreateWeaponInfo(found);
        OnLoadoutChanged?.Invoke();
        SelectWeapon(slot);
    }
}
