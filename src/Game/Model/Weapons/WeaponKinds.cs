namespace Game;

public enum WeaponType
{
    None = 0,
    Melee = 1,
    Ranged = 2,
}

public enum MeleeAnimationType
{
    None = 0,
    Swing = 1,
    Stab = 100,
}

public enum RangedAnimationType
{
    None = 0,
    OneHanded = 1,
    TwoHanded = 100,
    TwoHandedHeavy = 110,
    TwoHandedLMG = 120,
    DualWield = 200,
    Thrown = 300,
    Launcher = 400,
}

/// <summary>How long a weapon's aim follows its target.</summary>
public enum AimType
{
    Always = 0,
    LockOnStartAim = 1,
    LockOnFinishAim = 2,
    LockBeforeShot = 3,
}

public enum AimTarget
{
    TargetPoint = 0,
    Root = 1,
}

public enum SpreadType
{
    Random = 0,

    /// <summary>A shot's bullets fan out evenly over the spread angle.</summary>
    Constant = 1,
}

/// <summary>The part of the body that a killing hit pushes.</summary>
public enum RagdollPushTarget
{
    All = 0,
    Chest = 1,
    Head = 2,
}
