/*
 * Keeps a table with a row for each loot type that can lie in a stage, and dresses drops by it. A
 * caller finds the row with Of, which gives null for a type without one, and passes the drop to
 * Dress for its mesh, scale and streak colour. Meshes, labels and sounds are functions, so they
 * are chosen for the loot or the Sounds at hand when they are called.
 */
using System.Collections.Frozen;

namespace Game;

/// <summary>All that differs between the things that fall, a row each: how large they lie there, how they sound, and whether a name stands over them.</summary>
sealed record LootDropKind(float Size, Color Streak, Func<Sounds, SoundEffect?> Spawned, Func<Sounds, SoundEffect?> Reached, Func<Sounds, SoundEffect?> Landed)
{
    /// <summary>Banknotes are of any thickness.</summary>
    static readonly Vector2 pileHeight = new(0.5f, 2);

    /// <summary>Writes what stands over it; cash and gems need no words.</summary>
    public Action<DropLabel, LootElement>? Label { get; init; }

    /// <summary>
    /// A row that sets no Mesh gets the cash model; CASH itself relies on this.
    /// </summary>
    public Func<LootElement, Mesh> Mesh { get; init; } = static _ => GameModels.Get("Cash").Mesh;

    public bool VariesInHeight { get; init; }

    /// <summary>
    /// The functions need loot that is filled in for its type: a WEAPON drop must carry its weapon
    /// with data, and WEAPON_SCRAP builds the model's name from scrapType, so a new scrap type
    /// needs a model of that name.
    /// </summary>
    static readonly FrozenDictionary<LootType, LootDropKind> rows = new Dictionary<LootType, LootDropKind>
    {
        [LootType.CASH] = new(0.62f, Color.Hex("#7FE8B4"), sounds => sounds.cashSpawn, sounds => sounds.cashReachPlayer, sounds => sounds.cashCollision)
        {
            VariesInHeight = true,
        },
        [LootType.GEMS] = new(0.62f, SignalColors.Agency, sounds => sounds.lootSpawnGem, sounds => sounds.gemPickup, sounds => sounds.cashCollision)
        {
            Mesh = static _ => GameModels.Get("Gems").Mesh,
        },
        [LootType.TOOLS] = new(1.05f, Color.Hex("#9FB8FF"), sounds => sounds.lootSpawnWrench, sounds => sounds.lootReachWrench, sounds => sounds.lootCollisionWrench)
        {
            Mesh = static _ => GameModels.Get("Tools").Mesh, Label = static (label, loot) => label.Show(WithAmount(loot), Rarity.EXCEPTIONAL),
        },
        [LootType.GEAR_FRAGMENTS] = new(0.85f, Color.Hex("#FFB86A"), sounds => sounds.cashSpawn, sounds => sounds.cashReachPlayer, sounds => sounds.cashCollision)
        {
            Mesh = static _ => GameModels.Get("GearFragments").Mesh, Label = static (label, loot) => label.Show(WithAmount(loot), Rarity.UNCOMMON),
        },
        [LootType.WEAPON_SCRAP] = new(1.05f, Color.Hex("#C8D0E8"), sounds => sounds.lootSpawnScrap, sounds => sounds.lootReachPlayerScrap, sounds => sounds.lootCollisionPlate)
        {
            Mesh = static loot => GameModels.Get($"Scrap_{loot.scrapType}").Mesh, Label = static (label, loot) => label.Show(WithAmount(loot), Rarity.UNSET),
        },
        [LootType.AGENT_CARDS] = new(1, Color.White, sounds => sounds.lootSpawnAgentCard, sounds => sounds.lootReachPlayerAgentCard, sounds => sounds.lootCollisionPlate)
        {
            Mesh = static loot => Icons.GetInPaint("AgentCard", loot.rarity).Mesh,
            Label = static (label, loot) => label.Show(LocalizedUIText.GetString("agent_upgrade_card", loot.amount), loot.rarity),
        },
        [LootType.WEAPON] = new(1.5f, Color.White, sounds => sounds.lootSpawnGun, sounds => sounds.lootReachPlayerGun, sounds => sounds.lootCollisionGun)
        {
            Mesh = static loot => WeaponLooks.Get(loot.weapon!.GetWeaponData()!.look, loot.weapon.rarity).Mesh,
            Label = static (label, loot) => label.Show(loot.GetTitle().ToUpperInvariant(), loot.weapon!.rarity, loot.weapon),
        },
    }.ToFrozenDictionary();

    /// <summary>None for what never lies in a stage.</summary>
    public static LootDropKind? Of(LootType type) => rows.GetValueOrDefault(type);

    public void Dress(LootDrop drop)
    {
        drop.model.Mesh = Mesh(drop.Loot);
        // Only the height varies, so a pile keeps its footprint: cash has a scale of 0.62 across
        // and between 0.31 and 1.24 upwards. The factor is drawn anew at each call, so dressing a
        // drop again can change its height.
        drop.model.Object.LocalScale = new(Size, Size * (VariesInHeight ? RandomSource.Range(pileHeight.X, pileHeight.Y) : 1), Size);
        // Weapons and agent cards take the light colour of their rarity, and the Streak of their
        // rows is not used here. The weapon's own rarity goes first, and the loot's serves where
        // there is no weapon.
        if (drop.streak != null) drop.streak.Color = (drop.Loot.type is LootType.WEAPON or LootType.AGENT_CARDS ? RarityLook.Of(drop.Loot.weapon?.rarity ?? drop.Loot.rarity).Light : Streak).WithAlpha(0.8f);
    }

    /// <summary>
    /// A title of "Tools" and an amount of 3 give "Tools (3)".
    /// </summary>
    static string WithAmount(LootElement loot) => $"{loot.GetTitle()} ({loot.amount})";
}
