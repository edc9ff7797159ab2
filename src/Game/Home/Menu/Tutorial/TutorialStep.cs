namespace Game;

/// <summary>The steps through which a new player is led. The numbers are stored.</summary>
public enum TutorialStep
{
    /// <summary>Play the first level.</summary>
    TUTORIAL_LEVEL = 0,

    /// <summary>Open the first chest.</summary>
    CHEST_TUTORIAL = 1,

    GOTO_INVENTORY = 2,

    /// <summary>Equip a second weapon.</summary>
    EQUIP_TUTORIAL = 3,

    GOTO_STARTVIEW = 4,
    START_GAME = 5,

    /// <summary>The main part is over; the player is not led any more.</summary>
    MAIN_COMPLETE = 6,

    UPGRADE_TUTORIAL_GOTO_INVENTORY = 7,

    /// <summary>Look at a weapon.</summary>
    UPGRADE_TUTORIAL_OPEN_ITEM = 8,

    UPGRADE_TUTORIAL_UPGRADE_ITEM = 9,
    UPGRADE_COMPLETE = 10,
}
