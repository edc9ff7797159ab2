namespace Game;

/// <summary>Extra abilities of minibosses. These numbers are stored in saves, so never change them.</summary>
public enum AffixType
{
    None = 0,
    Tough = 1,
    Evasive = 2,
    Vicious = 4,
    FastAttacks = 5,
    DecayAura = 6,
    DamageAura = 7,
    Fast = 8,
    Regenerative = 9,
    Barrier = 10,
    Mercenary = 11,
    Gunslinger = 12,
    ExplosionResist = 13,
    Toxic = 14,
    Resistant = 15,
    ArcaneBeams = 17,
    VeryFast = 18,
    Lifesteal = 21,
    BigExplosions = 22,
    HealingAura = 23,
    Berserk = 24,
    Psycho = 25,
    Teleporter = 26,
    Mortar = 27,
    Electrified = 28,
    Disabling = 29,
}
