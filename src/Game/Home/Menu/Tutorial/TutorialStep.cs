namespace Game;

/// <summary>The steps of the tutorial, in order. Don't change their numbers: they are stored in saves.</summary>
public enum TutorialStep
{
    TUTORIAL_LEVEL = 0,

    CHEST_TUTORIAL = 1,

    GOTO_INVENTORY = 2,

    EQUIP_TUTORIAL = 3,

    GOTO_STARTVIEW = 4,
    START_GAME = 5,

    /// <summary>The main part of the tutorial is complete. The player may press anything until the lesson about upgrades begins.</summary>
    MAIN_COMPLETE = 6,

    UPGRADE_TUTORIAL_GOTO_INVENTORY = 7,

    UPGRADE_TUTORIAL_OPEN_ITEM = 8,

    UPGRADE_TUTORIAL_UPGRADE_ITEM = 9,
    UPGRADE_COMPLETE = 10,
}
