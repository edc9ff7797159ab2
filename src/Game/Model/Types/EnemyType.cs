/*
 * Numbers the enemies in blocks, from the ones below 100 up to the minibosses above 1000, so that
 * the related forms of an enemy can be found by arithmetic. Sumo, for example, is 132, its elite
 * 133 and its miniboss 1132. Not every enemy has all three forms, so a calculated number may have
 * no name here. A new enemy should leave the next number free for an elite.
 */
namespace Game;

/// <summary>
/// The kinds of enemies. The files in <c>content/</c> use the names, and saves hold the numbers. The number of an elite is that of the
/// normal enemy plus 1, and the number of a miniboss is that of the normal enemy plus 1000.
/// </summary>
public enum EnemyType
{
    /// <summary>
    /// A field that was never set has this value.
    /// </summary>
    None = 0,

    /// <summary>
    /// Pistol is the one normal enemy with an odd number, and its elite is even, so odd and even
    /// cannot tell elites from normal enemies.
    /// </summary>
    Pistol = 1, PistolElite = 2, PistolGunRange = 4, PistolGunRangeElite = 5, UziUser = 10, UziUserElite = 11,
    UziUserGunRange = 12, UziUserEliteGunRange = 13, OfficeRifle = 20, OfficeRifleElite = 21, CasinoShotgun = 30,
    CasinoShotgunElite = 31, Ninja = 40, NinjaElite = 41, LadySMG = 50, LadySMGElite = 51, EgyptSMG = 60, EgyptSMGElite = 61,
    ScientistGirl = 70, ScientistGirlElite = 71, FancyJacket = 72, FancyJacketElite = 73, ForestHunter = 74,
    ForestHunterElite = 75,

    Shotgun = 100, ShotgunElite = 101, ShotgunnerGunRange = 102, ShotgunnerGunRangeElite = 103, RocketLauncher = 112,
    RocketLauncherElite = 113, ShieldBully = 120, ShieldBullyElite = 121, RPGEgypt = 130, RPGEgyptElite = 131, Sumo = 132,
    SumoElite = 133, TwoHeadedSoldier = 134, TwoHeadedSoldierElite = 135, HelmetLMG = 136, HelmetLMGElite = 137, Boxer = 138,
    BoxerElite = 139,

    Bat = 200, BatElite = 201, Knife = 210, KnifeElite = 211, BatElectric = 220, BatElectricElite = 221, Machette = 230,
    MachetteElite = 231, Katana = 240, KatanaElite = 241, Lumberjack = 250, LumberjackElite = 251, Scimitar = 270,
    ScimitarElite = 271, Tentacles = 280, TentaclesElite = 281, MutantScientist = 290, MutantScientistElite = 291,

    Grenadier = 300, GrenadierElite = 301, ElectroGrenadier = 310, ElectroGrenadierElite = 311, Mortar = 320,
    MortarElite = 321, MobRoller = 330, MobRollerElite = 331, RollerRobot = 332, RollerRobotElite = 333, FrankMonster = 334,
    FrankMonsterElite = 335, OfficeEngineer = 336, OfficeEngineerElite = 337, Longbow = 338, LongbowElite = 339,
    Dynamite = 340, DynamiteElite = 341, DreadedPunk = 342, DreadedPunkElite = 343, Molotov = 344, MolotovElite = 345,

    Archer = 400, ArcherElite = 401,

    Sniper = 500, SniperElite = 501, CamoSniper = 510, CamoSniperElite = 511, CasinoSniper = 520, CasinoSniperElite = 521,
    SniperEgypt = 530, SniperEgyptElite = 531,

    /// <summary>
    /// EngineerCaseTurret is the only turret with an elite; the others still leave the next number
    /// free.
    /// </summary>
    Turret = 600, OrbTurret = 602, RocketTurret = 604, EngineerCaseTurret = 606, EngineerCaseTurretElite = 607,
    MinigunTurret = 608,

    /// <summary>
    /// Some names are spelt differently from the normal enemy, as OfficeRiffleMiniBoss (1020) is
    /// from OfficeRifle (20). Match the two by number, not by text.
    /// </summary>
    PistolMiniBoss = 1001, UziUserMiniBoss = 1010, OfficeRiffleMiniBoss = 1020, NinjaMiniBoss = 1040, LadysmgMiniBoss = 1050,
    EgyptsmgMiniBoss = 1060, ScientistGirlMiniBoss = 1070, ForestHunterMiniBoss = 1074, ShotgunMiniBoss = 1100,
    RocketLauncherMiniBoss = 1112, SumoMiniBoss = 1132, TwoHeadedSoldierMiniBoss = 1134, HelmetLMGMiniBoss = 1136,
    BoxerMiniBoss = 1138, BatMiniBoss = 1200, BatElectricMiniBoss = 1220, KatanaMiniBoss = 1240, ScimitarMiniBoss = 1270,
    MutantScientistMiniBoss = 1290, GrenadierMiniBoss = 1300, MobRollerMiniBoss = 1330, RollerRobbotMiniBoss = 1332,
    DynamiteMiniBoss = 1340, MolotovMiniBoss = 1344, ArcherMiniBoss = 1400,
}
