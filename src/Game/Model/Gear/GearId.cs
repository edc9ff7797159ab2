namespace Game;

public enum GearId
{
    UNSET = 0,

    // Worn on the head.
    SUNGLASSES = 1, GOGGLES = 2, HELMET = 3, CAP = 4, FEDORA_HAT = 5, COMTACS = 6, NIGHT_VISION = 7,

    // Worn on the body.
    ARMOR_VEST = 8, RIG = 9, SHIRT = 10, SUIT = 11, JACKET = 12,

    // Worn on the wrist.
    WATCH = 13, GLOVES = 14, SMART_WATCH = 15, BRACELET = 16,

    // Drones that fly with the agent.
    DRONE = 17, SCIFI_DRONE = 18, RED_DRONE = 19, QUADE_DRONE = 20,
}

public enum GearCategory
{
    UNSET = 0,
    HEAD = 1,
    BODY = 2,
    WRIST = 3,
    GADGET = 4,
}

/// <summary>A stat that a piece of gear can improve. The number 5 is not used.</summary>
public enum GearStatType
{
    HEALTH = 0,
    DAMAGE = 1,
    DAMAGE_RESIST_ALL = 2,
    DAMAGE_RESIST_MELEE = 3,
    DAMAGE_RESIST_RANGED = 4,
    DAMAGE_RESIST_EXPLOSIVE = 6,
}
