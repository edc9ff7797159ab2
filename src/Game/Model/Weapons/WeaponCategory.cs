/*
 * Sorts weapons into categories, which also decide whose scrap pays for upgrades.
 */
namespace Game;

public enum WeaponCategory
{
    UNSET = -1,
    PISTOL = 0,
    SUBMACHINE_GUN = 1,
    SHOTGUN = 2,
    ASSAULT_RIFLE = 3,
    SNIPER = 4,
    EXPLOSIVE = 5,
    LIGHT_MACHINE_GUN = 6,
}
