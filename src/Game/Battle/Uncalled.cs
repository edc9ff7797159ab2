/*
 * Extends classes of the fight, the menus and the stages with small queries, resets and trial
 * calls, which mostly read or pass on state that those classes keep. Two components stand on their
 * own: FollowTransform moves its object after a target, and SfxOnEnable plays a sound when it is
 * enabled. OperationRewardMin merges two sets of operation rewards into one plain record.
 */
namespace Game;

// Members and components that work, but that the game does not use at present.

public sealed partial class CameraController
{
    public Camera? uiCam;
    public float shakeStrength = 0.05f;
    public float bulletDamageShakeMultiplier = 0.004f;

    public void ShakeDefault() => Shake(shakeStrength);
}

public sealed partial class DamageNumbersController
{
    public void TestText(bool isCrit, float damage, SceneObject? anchor, DamageKind kind)
    {
        // Without an anchor the number appears at the player; with no player either, nothing is
        // shown. The hit is passed on without an actor.
        if ((anchor ?? SceneReferences.Player?.Object) is { } place)
            ShowDamageNumbers(place, new() { isCrit = isCrit, damage = damage, damageKind = kind }, null, true);
    }
}

public sealed partial class LightningRenderer
{
    public Line? GetLineRenderer() => lineRenderer;

    public void ClearPoints() => lineRenderer?.Points.Clear();
}

public partial class RangeIndicator
{
    public void ClearPoints() => lineRenderer?.Points.Clear();
}

public sealed partial class RangeVisual
{
    public bool IsShowing() => showing;
}

public sealed partial class Player
{
    public void TestHeal()
    {
        // Health drops to a tenth first, so the healing has something to fill: with a maximum of
        // 1000 it starts from 100.
        health = maxHealth * 0.1f;
        Heal(150);
    }
}

public partial class BasicProjectile
{
    public Actor GetOwner() => owner;
}

public partial class Grenade
{
    public void SetCollisionsEnabled(bool collides)
    {
        if (this.Exists() && body.Exists()) body.DetectsCollisions = collides;
    }
}

public sealed partial class Modifications
{
    /// <summary>Adds an effect, or renews the one with this identifier.</summary>
    public void AddWithIdentifier(ModificationType type, float value, float duration, Actor? source, int identifier)
    {
        // Types with another apply mode go through the ordinary Add, and the identifier is
        // dropped.
        if (applyModes[(int)type] != ModificationApplyMode.STACK_WITH_IDENTIFIER)
        {
            Add(type, value, duration, source);
            return;
        }
        // Both adjustments change value and duration in place, so they must come before Apply. The
        // receiver's comes first; the source's is left out when the source is gone.
        AdjustReceived(type, ref value, ref duration);
        if (source.Exists()) AdjustInflicted(type, ref value, ref duration, source);
        // The index is -1 when no entry has both this type and this identifier. Entries of the
        // same type with another identifier are left alone.
        var index = modData.FindIndex(data => data.mod == type && data.userValueInt == identifier);
        Apply(type, value, duration, index, identifier, grows: false);
    }

    public IReadOnlyList<ModificationData> GetAll() => modData;
}

public sealed partial class Weapon
{
    /// <summary>A rotation for the dropped weapon, in degrees. The game does not use it at present.</summary>
    public Vector3 dropRotation;
}

public sealed partial class WeaponSelection
{
    /// <summary>
    /// The place of the first item whose weapon has this data, or -1. An item without a weapon
    /// compares as null and is passed over.
    /// </summary>
    public int IndexOfItem(WeaponData data) => items.FindIndex(item => item.weaponInfo?.weapon?.GetWeaponData() == data);

    /// <summary>
    /// The pattern lets only 0 and above through, so -1 becomes null instead of a bad index.
    /// </summary>
    public WeaponSelectionItem? GetItem(WeaponData data) => IndexOfItem(data) is >= 0 and var index ? items[index] : null;
}

public sealed partial class WeaponSelectionItem
{
    public void RefreshState()
    {
        if (!IsEmptyItem()) SetState(SelectionItemState.Active);
    }
}

public sealed partial class DropController
{
    public void ClearPickedLoot()
    {
        // The fresh value must be set before saving, or the old loot would be written again.
        data.picked = new();
        SaveData();
    }
}

public sealed partial class BreakpointItem
{
    public void Reset() => diamond.Color = Color.White;
}

public sealed partial class EpisodeController
{
    public static HashSet<EnemyType> GetAllEnemyTypesFromArea(int episode, int area) => GetConfig().episodes[episode].areas[area].GetAllEnemyTypes();

    public sealed partial class AreaConfig
    {
        /// <summary>
        /// False both when there is no such level and when the level names no enemy level of its
        /// own.
        /// </summary>
        public bool HasLevelEnemyLevel(int level) => LevelAt(level)?.enemyLevel != null;
    }
}

public sealed partial class WorldController
{
    public static int GetLevelsInSelectedArea() => GetSelectedAreaConfig().levels.Length;

    public static int[] GetCurrentLevelStages() => GetSelectedAreaConfig().GetStages(GetSelectedLevel());
}

public sealed partial class Stage
{
    public StageStart? GetStart() => start;

    public List<Lootbox> GetLootboxes() => lootboxes;

    /// <summary>
    /// A stage needs at least one enemy spot and one lootbox spot among its children.
    /// </summary>
    public bool IsValid() => enemySpots.Length > 0 && GetInChildren<LootboxSpot>() != null;

    /// <summary>Whether the player fights a boss here.</summary>
    public bool IsChallenge() => enemies.Exists(static enemy => enemy is Boss);

    public int GetID() => text.Id;
}

public sealed partial class CellGameOver
{
    /// <summary>Shows the reward again, for example after it has changed.</summary>
    public void Resetup()
    {
        // Hands the cell its own data once more; a cell that was never filled is left as it is.
        if (!GetData().IsUnset()) Setup(GetData());
    }

    public void SetScale(float scale) => visual.Object.LocalScale = new(scale);
}

public sealed partial class OperationGamble
{
    /// <summary>Draws a prize and gives it to the player, without turning the wheel.</summary>
    public void GetRandomReward()
    {
        // The prize is given through the wheel's cell that holds it. When nothing is drawn, or no
        // cell holds the prize, no cell is marked.
        if (Draw() is { } prize) rewardCells.Find(cell => cell.rewardData == prize)?.SetReceived(true);
    }
}

public static partial class SceneReferences
{
    public static VisualController? VisualController => Find<VisualController>();
    /// <summary>
    /// Null as soon as one link is missing: the director, the gameplay panel or the arrows in it.
    /// </summary>
    public static EnemyArrows? EnemyArrows => UIDirector?.GetPanel<Gameplay>()?.GetInChildren<EnemyArrows>();
}

public sealed partial class TimeScaleController
{
    /// <summary>Sets the speed of the game's time to this value at once, and then gradually returns it to 1.</summary>
    public void Animate(float value, float duration, Ease ease = default) => AnimateHold(value, 0, duration, ease);
}

public sealed partial class ExpeditionData
{
    public partial struct ExpeditionLevel
    {
        public readonly bool ContainsGamble() => Has(ExpeditionRewardType.RANDOM);
    }
}

/// <summary>
/// Follows another object from LateFrame, at once or gradually, and stays where it is while there
/// is no target.
/// </summary>
public sealed class FollowTransform : Component
{
    public bool instant = true;
    /// <summary>
    /// Counts only while instant is off.
    /// </summary>
    public float speed = 8;
    public bool forceZ;
    public float forceZPos;
    public bool destroyIfAttachmentGone;

    SceneObject? target;

    public SceneObject? attachedTo
    {
        get => target;
        set
        {
            target = value;
            // A new target is joined at once, even when instant is off; only its later movement is
            // followed gradually.
            if (target.Exists()) Object.Position = target.Position;
        }
    }

    public void SetSpeed(float value) => speed = value;

    public void SetInstant(bool value) => instant = value;

    public void UpdatePosition()
    {
        if (!target.Exists()) return;
        // At speed 8 a frame of 1/60 second covers about 0.13 of the remaining way. From 0.125
        // seconds on the share is held at 1, so a slow frame cannot overshoot the target.
        var share = instant ? 1 : Math.Clamp(Time.Delta * speed, 0, 1);
        Object.Position = Vector3.Lerp(Object.Position, target.Position, share);
        // Must follow the line above, which writes all three axes. The forced value is local to
        // the parent, while the following works in world space.
        if (forceZ) Object.LocalPosition = Object.LocalPosition with { Z = forceZPos };
    }

    protected override void LateFrame()
    {
        UpdatePosition();
        // This also applies when no target was ever set, so attachedTo must be set before the
        // first LateFrame if this flag is on.
        if (destroyIfAttachmentGone && !target.Exists()) Object.Destroy();
    }
}

/// <summary>Plays a sound when its object is switched on. The music and the sounds of the fight are muffled for a moment.</summary>
public sealed class SfxOnEnable : Component
{
    public SoundEffect? onEnableSfx;

    protected override void Enabled()
    {
        // Without a sound nothing is muffled either.
        if (onEnableSfx == null) return;
        onEnableSfx.Play(1);
        SceneReferences.Audio?.MuffleDip(5000, 0.1f, 0.75f);
    }
}

/// <summary>The rewards of an operation, for analytics.</summary>
public struct OperationRewardMin
{
    public int gemCount;
    public int cashCount;
    public GameUtils.WeaponPart[] weaponParts;
    public ChestRewardsMin.ItemWeaponMin[] weapons;
    public GameUtils.AgentIdWithCount[] agents;

    /// <summary>
    /// Null lists count as empty. Weapons are only strung together, so equal ones stay separate,
    /// but agents are merged by id: 2 of an agent in one reward and 5 in the other give one entry
    /// with 7.
    /// </summary>
    public static OperationRewardMin GetFrom(OperationController.OperationRewards first, OperationController.OperationRewards second)
    {
        // A new sum takes both currencies, so neither reward is changed by the adding.
        var sum = new CurrencyData();
        sum.Add(first.currencies);
        sum.Add(second.currencies);
        return new()
        {
            gemCount = sum.gems,
            cashCount = sum.cash,
            weaponParts = [.. sum.weaponParts.weaponParts ?? []],
            weapons = [.. (first.weapons ?? []).Concat(second.weapons ?? []).Select(ChestRewardsMin.ItemWeaponMin.GetFrom)],
            agents = [.. (second.agents ?? []).Concat(first.agents ?? []).GroupBy(static agent => agent.id)
                .Select(static same => new GameUtils.AgentIdWithCount { id = same.Key, count = same.Sum(static agent => agent.count) })],
        };
    }
}
