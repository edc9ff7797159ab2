/*
 * Holds a table with the size, sounds, streak colour, model and label of each loot type that can
 * drop. DropTemplates makes templates only for types with a row here, and LootDrop reads its row
 * for sounds, looks and label. Most entries are functions of the loot element, because the look
 * can depend on its rarity, scrap type or weapon.
 */
using System.Collections.Frozen;

namespace Game;

/// <summary>How each kind of loot looks and sounds as a drop.</summary>
sealed record LootDropKind(float Size, Func<Sounds, (SoundEffect? Spawned, SoundEffect? Reached, SoundEffect? Landed)> Sounds)
{
    /// <summary>
    /// The least and greatest factor for the height of a pile. Cash with size 0.62 becomes between
    /// 0.31 and 1.24 high, while its width stays the same.
    /// </summary>
    static readonly Vector2 pileHeightFactors = new(0.5f, 2);

    public required Func<LootElement, Color> Streak { get; init; }

    /// <summary>
    /// A row without a model of its own shows cash, and the CASH row relies on this.
    /// </summary>
    public Func<LootElement, Model> Model { get; init; } = static _ => GameModels.Get("Cash");

    /// <summary>
    /// Null means that drops of this kind have no label, as with cash and gems. LootDrop.Spawn then
    /// stops before it creates one.
    /// </summary>
    public Action<DropLabel, LootElement>? Label { get; init; }

    public bool VariesInHeight { get; init; }

    /// <summary>
    /// A type that is missing here gets no template and can't lie in a stage. A new row is enough
    /// to give its type a LootDrop template. The rows for weapons and parts read the weapon or part
    /// identifier of the element, so such loot must carry it.
    /// </summary>
    static readonly FrozenDictionary<LootType, LootDropKind> rows = new Dictionary<LootType, LootDropKind>
    {
        [LootType.CASH] = new(0.62f, sounds => (sounds.cashSpawn, sounds.cashReachPlayer, sounds.cashCollision))
        {
            Streak = static _ => Color.Hex("#7FE8B4"),
            VariesInHeight = true,
        },
        [LootType.GEMS] = new(0.62f, sounds => (sounds.lootSpawnGem, sounds.gemPickup, sounds.cashCollision))
        {
            Streak = static _ => Color.Hex("#22E1F2"),
            Model = static _ => GameModels.Get("Gems"),
        },
        [LootType.TOOLS] = new(1.05f, sounds => (sounds.lootSpawnWrench, sounds.lootReachWrench, sounds.lootCollisionWrench))
        {
            Streak = static _ => Color.Hex("#9FB8FF"),
            Model = static _ => GameModels.Get("Tools"),
            Label = static (label, loot) => label.Show(WithAmount(loot), Rarity.EXCEPTIONAL),
        },
        [LootType.GEAR_FRAGMENTS] = new(0.85f, sounds => (sounds.cashSpawn, sounds.cashReachPlayer, sounds.cashCollision))
        {
            Streak = static _ => Color.Hex("#FFB86A"),
            Model = static _ => GameModels.Get("GearFragments"),
            Label = static (label, loot) => label.Show(WithAmount(loot), Rarity.UNCOMMON),
        },
        [LootType.WEAPON_SCRAP] = new(1.05f, sounds => (sounds.lootSpawnScrap, sounds.lootReachPlayerScrap, sounds.lootCollisionPlate))
        {
            Streak = static _ => Color.Hex("#C8D0E8"),
            Model = static loot => GameModels.Get($"Scrap_{loot.scrapType}"),
            Label = static (label, loot) => label.Show(WithAmount(loot), Rarity.COMMON),
        },
        [LootType.WEAPON_PARTS] = new(0.9f, sounds => (sounds.lootSpawnScrap, sounds.lootReachPlayerScrap, sounds.lootCollisionPlate))
        {
            Streak = static loot => RarityLook.Of(loot.wpIdentifier.rarity).Light,
            Model = static loot => Icons.GetPart(loot.wpIdentifier),
            Label = static (label, loot) => label.Show(loot.GetTitle(), loot.wpIdentifier.rarity),
        },
        [LootType.AGENT_CARDS] = new(1, sounds => (sounds.lootSpawnAgentCard, sounds.lootReachPlayerAgentCard, sounds.lootCollisionPlate))
        {
            Streak = static loot => RarityLook.Of(loot.rarity).Light,
            Model = static loot => Icons.GetInPaint("AgentCard", loot.rarity),
            Label = static (label, loot) => label.Show(WithAmount(loot), loot.rarity),
        },
        [LootType.WEAPON] = new(1.5f, sounds => (sounds.lootSpawnGun, sounds.lootReachPlayerGun, sounds.lootCollisionGun))
        {
            Streak = static loot => RarityLook.Of(loot.weapon!.rarity).Light,
            Model = static loot => WeaponLooks.Get(loot.weapon!.GetWeaponData()!.look, loot.weapon.rarity),
            Label = static (label, loot) => label.Show(loot.GetTitle(), loot.weapon!.rarity, loot.weapon),
        },
    }.ToFrozenDictionary();

    /// <summary>Returns how this kind of loot looks and sounds as a drop, or null if this kind is never dropped.</summary>
    public static LootDropKind? Of(LootType type) => rows.GetValueOrDefault(type);

    /// <summary>
    /// Must run at each spawn, after Loot is set, because a reused drop still has the mesh, scale
    /// and streak colour of its last loot. The drop also needs a streak, which its template
    /// provides.
    /// </summary>
    public void Dress(LootDrop drop)
    {
        drop.model.Mesh = Model(drop.Loot).Mesh;
        drop.model.Object.LocalScale = new(Size, Size * (VariesInHeight ? RandomSource.Range(pileHeightFactors.X, pileHeightFactors.Y) : 1), Size);
        drop.streak!.Color = Streak(drop.Loot).WithAlpha(0.8f);
    }

    /// <summary>
    /// Five pieces of loot titled "Tools" give "Tools (5)".
    /// </summary>
    static string WithAmount(LootElement loot) => $"{loot.GetTitle()} ({loot.amount})";
}
