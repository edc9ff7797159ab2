using System.Collections.Frozen;

namespace Game;

/// <summary>
/// All that differs between the things that fall, a row each: how large they lie there, the colour of their streak, how they sound, and
/// whether a name stands over them.
/// </summary>
sealed record LootDropKind(float Size, string Streak, Func<Sounds, (SoundEffect? Spawned, SoundEffect? Reached, SoundEffect? Landed)> Sounds)
{
    /// <summary>Banknotes are of any thickness.</summary>
    static readonly Vector2 pileHeight = new(0.5f, 2);

    public Func<LootElement, Model> Model { get; init; } = static _ => GameModels.Get("Cash");

    /// <summary>Writes what stands over it; cash, gems and scrap need no words.</summary>
    public Action<DropLabel, LootElement>? Label { get; init; }

    public bool VariesInHeight { get; init; }

    static readonly FrozenDictionary<LootType, LootDropKind> rows = new Dictionary<LootType, LootDropKind>
    {
        [LootType.CASH] = new(0.62f, "#7FE8B4", sounds => (sounds.cashSpawn, sounds.cashReachPlayer, sounds.cashCollision))
        {
            VariesInHeight = true,
        },
        [LootType.GEMS] = new(0.62f, "#22E1F2", sounds => (sounds.lootSpawnGem, sounds.gemPickup, sounds.cashCollision))
        {
            Model = static _ => GameModels.Get("Gems"),
        },
        [LootType.TOOLS] = new(1.05f, "#9FB8FF", sounds => (sounds.lootSpawnWrench, sounds.lootReachWrench, sounds.lootCollisionWrench))
        {
            Model = static _ => GameModels.Get("Tools"),
            Label = static (label, loot) => label.Show(WithAmount(loot), Rarity.EXCEPTIONAL),
        },
        [LootType.GEAR_FRAGMENTS] = new(0.85f, "#FFB86A", sounds => (sounds.cashSpawn, sounds.cashReachPlayer, sounds.cashCollision))
        {
            Model = static _ => GameModels.Get("GearFragments"),
            Label = static (label, loot) => label.Show(WithAmount(loot), Rarity.UNCOMMON),
        },
        [LootType.WEAPON_SCRAP] = new(1.05f, "#C8D0E8", sounds => (sounds.lootSpawnScrap, sounds.lootReachPlayerScrap, sounds.lootCollisionPlate))
        {
            Model = static loot => GameModels.Get($"Scrap_{loot.scrapType}"),
        },
        [LootType.WEAPON_PARTS] = new(0.9f, "#FFFFFF", sounds => (sounds.lootSpawnScrap, sounds.lootReachPlayerScrap, sounds.lootCollisionPlate))
        {
            Model = static loot => Icons.GetPart(loot.wpIdentifier),
            Label = static (label, loot) => label.Show(loot.GetTitle(), loot.wpIdentifier.rarity),
        },
        [LootType.AGENT_CARDS] = new(1, "#FFFFFF", sounds => (sounds.lootSpawnAgentCard, sounds.lootReachPlayerAgentCard, sounds.lootCollisionPlate))
        {
            Model = static loot => Icons.GetInPaint("AgentCard", loot.rarity),
            Label = static (label, loot) => label.Show(LocalizedUIText.GetString("agent_upgrade_card", loot.amount), loot.rarity),
        },
        [LootType.WEAPON] = new(1.5f, "#FFFFFF", sounds => (sounds.lootSpawnGun, sounds.lootReachPlayerGun, sounds.lootCollisionGun))
        {
            Model = static loot => WeaponLooks.Get(loot.weapon!.GetWeaponData()!.look, loot.weapon.rarity),
            Label = static (label, loot) => label.Show(loot.GetTitle().ToUpperInvariant(), loot.weapon!.rarity, loot.weapon),
        },
    }.ToFrozenDictionary();

    /// <summary>None for what never lies in a stage.</summary>
    public static LootDropKind? Of(LootType type) => rows.GetValueOrDefault(type);

    public void Dress(LootDrop drop)
    {
        drop.model.Mesh = Model(drop.Loot).Mesh;
        drop.model.Object.LocalScale = new(Size, Size * (VariesInHeight ? RandomSource.Range(pileHeight.X, pileHeight.Y) : 1), Size);
        drop.streak!.Color = (drop.Loot.type switch
        {
            LootType.WEAPON => RarityLook.Of(drop.Loot.weapon!.rarity).Light,
            LootType.WEAPON_PARTS => RarityLook.Of(drop.Loot.wpIdentifier.rarity).Light,
            LootType.AGENT_CARDS => RarityLook.Of(drop.Loot.rarity).Light,
            _ => Color.Hex(Streak),
        }).WithAlpha(0.8f);
    }

    static string WithAmount(LootElement loot) => $"{loot.GetTitle()} ({loot.amount})";
}
