/*
 * Keeps the effects of an actor in a list of structs, so a changed effect must be written back by
 * its index. Add adjusts the numbers, picks the apply mode of the type and lets Apply append or
 * merge the effect. Process then deals the periodic damage, removes what has run out and raises
 * OnModEnded. An effect that has run out can stay in the list until Process runs, so the queries
 * also test IsActive. The shield methods work on the same list and cache their sum, which Apply
 * and Clear discard.
 */
namespace Game;

/// <summary>The status effects of one actor.</summary>
public sealed partial class Modifications(Actor? owner)
{
    const float BleedInterval = 0.3f;
    const float PoisonInterval = 0.5f;
    const float MinibossBleedShare = 0.25f;

    static readonly ModificationApplyMode[] applyModes = ReadApplyModes();

    readonly List<ModificationData> modData = [];
    readonly float[] slows = new float[2];
    readonly float[] speedBoosts = new float[1];

    public readonly Actor? owner = owner;

    /// <summary>Raised when the actor gets an effect, and when an effect that it already has is renewed.</summary>
    public event Action<ModificationData>? OnModApplied;

    public event Action<ModificationData>? OnModEnded;

    /// <param name="source">the actor that causes the effect</param>
    public void Add(ModificationType type, float value, float duration, Actor? source = null)
    {
        // The receiver's improvements come first, and those of the source then work on the result.
        // An actor that causes its own effect gets only the first step.
        AdjustReceived(type, ref value, ref duration);
        if (source.Exists() && source != owner) AdjustInflicted(type, ref value, ref duration, source);
        var mode = applyModes[(int)type];
        // With an index, Apply merges into that entry. With -1 it appends, so stacking types get
        // an entry of their own each time.
        var index = mode is ModificationApplyMode.UPDATE or ModificationApplyMode.INCREASE ? modData.FindIndex(data => data.mod == type) : -1;
        Apply(type, value, duration, index, identifier: 0, grows: mode == ModificationApplyMode.INCREASE);
    }

    public bool Has(ModificationType type)
    {
        foreach (var data in modData)
            if (data.mod == type && data.IsActive()) return true;
        return false;
    }

    /// <summary>Returns the value of the strongest active effect of this type, or 0 if there is none.</summary>
    public float GetValue(ModificationType type) => GetData(type).value;

    /// <summary>Returns the strongest active effect of this type, or an empty one if there is none.</summary>
    public ModificationData GetData(ModificationType type)
    {
        // Types that don't stack return their first active entry. For the others, 0 is the value
        // to beat, so an effect without a positive value yields the empty result.
        var stacks = applyModes[(int)type] is ModificationApplyMode.STACK or ModificationApplyMode.STACK_WITH_IDENTIFIER;
        ModificationData strongest = default;
        foreach (var data in modData)
        {
            if (data.mod != type || !data.IsActive()) continue;
            if (!stacks) return data;
            if (data.value > strongest.value) strongest = data;
        }
        return strongest;
    }

    /// <summary>
    /// A duration of 0 makes the effect inactive at once, but the next Process removes it and
    /// raises OnModEnded. If several of this type run, only the first active one ends.
    /// </summary>
    public void End(ModificationType type)
    {
        var index = modData.FindIndex(data => data.mod == type && data.IsActive());
        if (index >= 0) modData[index] = modData[index] with { duration = 0 };
    }

    /// <summary>Removes all effects, without raising <see cref="OnModEnded"/>.</summary>
    public void Clear()
    {
        modData.Clear();
        ForgetTotalShield();
    }

    /// <summary>Returns the strength of each kind of slowing effect, in percent. The next call reuses the array.</summary>
    public float[] GetSlows()
    {
        slows[0] = GetValue(ModificationType.MOVESPEED_LOSS);
        slows[1] = GetValue(ModificationType.CHILL);
        return slows;
    }

    public float[] GetSpeedBoosts()
    {
        speedBoosts[0] = GetValue(ModificationType.MOVESPEED_BOOST);
        return speedBoosts;
    }

    /// <summary>
    /// Math.Max keeps strong slows from turning the factor negative, which would reverse the
    /// movement.
    /// </summary>
    public float GetMoveSpeedFactor() =>
        GameUtils.GetPercentSumMultiplier(GetSpeedBoosts()) * Math.Max(0, GameUtils.GetReductionMultiplier(GetSlows()));

    /// <summary>Deals the damage of poison and bleeding, and removes effects that have ended. Called in every frame.</summary>
    public void Process()
    {
        for (int i = 0; i < modData.Count; i++)
        {
            var data = modData[i];
            if (data.mod is not (ModificationType.BLEED_MAX_HP or ModificationType.POISON) || !data.IsActive()) continue;
            var bleeds = data.mod == ModificationType.BLEED_MAX_HP;
            var since = Time.Now - data.userValueFloat;
            if (since < (bleeds ? BleedInterval : PoisonInterval)) continue;
            // The new time is stored before the hit, because the hit can run code that changes the
            // list.
            modData[i] = data with { userValueFloat = Time.Now };
            // Bleeding is scaled by the time that really passed, so uneven frames don't change its
            // rate. With 200 maximum health, a value of 30 and a duration of 6 s, 0.3 s cost 200 *
            // 0.3 / 6 * 0.3 = 3. Poison deals its full value at each tick.
            DealTickDamage(data.mod, bleeds ? (owner?.maxHealth ?? 0) * data.value / 100 / data.duration * since : data.value);
        }
        // Going backwards keeps the remaining indices right after RemoveAt. A handler of
        // OnModEnded may shorten the list, hence the check against Count. The event follows the
        // removal, so Has then sees only the effects that are left.
        for (int i = modData.Count - 1; i >= 0; i--)
        {
            if (i >= modData.Count || modData[i].IsActive()) continue;
            var ended = modData[i];
            modData.RemoveAt(i);
            OnModEnded?.Invoke(ended);
        }
    }

    void Apply(ModificationType type, float value, float duration, int index, int identifier, bool grows)
    {
        var applied = new ModificationData
        {
            startTime = Time.Now, duration = duration, value = value, mod = type, userValueFloat = Time.Now,
            userValueInt = identifier,
        };
        if (index < 0) modData.Add(applied);
        else
        {
            // The merged effect starts now with the longer full duration, not the time left: 5 s
            // with 1 s to go, renewed with 3 s, runs for 5 s again. Values of 0.2 and 0.3 give 0.5
            // if they grow, otherwise 0.3.
            var before = modData[index];
            applied.duration = Math.Max(before.duration, duration);
            applied.value = grows ? before.value + value : Math.Max(before.value, value);
            applied.userValueInt = before.userValueInt;
            modData[index] = applied;
        }
        if (IsShield(type)) ForgetTotalShield();
        OnModApplied?.Invoke(applied);
    }

    void AdjustReceived(ModificationType type, ref float value, ref float duration)
    {
        if (!owner.Exists()) return;
        duration = owner.improvements.ModifyReceivedModDuration(duration, type);
        value = owner.improvements.ModifyReceivedModValue(value, type);
    }

    static void AdjustInflicted(ModificationType type, ref float value, ref float duration, Actor source)
    {
        duration = source.improvements.ModifyInflictedModDuration(duration, type);
        value = source.improvements.ModifyInflictedModValue(value, type);
    }

    void DealTickDamage(ModificationType type, float damage)
    {
        if (!owner.Exists() || !owner.alive) return;
        var bleeds = type == ModificationType.BLEED_MAX_HP;
        if (bleeds && owner is Enemy enemy && enemy.IsMiniboss()) damage *= MinibossBleedShare;
        // The minimum of 1 applies after the miniboss share: a bleeding tick of 3 becomes 0.75 and
        // then deals 1.
        owner.Hit(new()
        {
            damage = Math.Max(1, damage),
            damageKind = bleeds ? DamageKind.Unspecified : DamageKind.Poison,
            isDamageOverTime = true,
        });
        if (bleeds) SceneReferences.Sounds?.tickingBleed?.Play(1);
    }

    /// <summary>
    /// The enum value is the index, so the values must run from 0 without gaps. Types that aren't
    /// set here keep the default, UPDATE.
    /// </summary>
    static ModificationApplyMode[] ReadApplyModes()
    {
        var modes = new ModificationApplyMode[Enum.GetValues<ModificationType>().Length];
        foreach (var stacks in (ModificationType[])[ModificationType.MOVESPEED_LOSS, ModificationType.POISON,
            ModificationType.DODGE, ModificationType.ROLL_DODGE, ModificationType.MOVESPEED_BOOST, ModificationType.SHIELD])
            modes[(int)stacks] = ModificationApplyMode.STACK;
        modes[(int)ModificationType.INC_DAMAGE_FROM_AUTOMATICS] = ModificationApplyMode.INCREASE;
        modes[(int)ModificationType.SHIELD_WITH_IDENTIFIER] = ModificationApplyMode.STACK_WITH_IDENTIFIER;
        return modes;
    }
}
