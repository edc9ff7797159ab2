namespace Game;

public sealed partial class ExpeditionPanel
{
    public const string KEY = "EXPEDITION_PANEL_DATA";

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>Floors below it have given the player all that they pay.</summary>
        public int lastLevel;

        /// <summary>So many rewards of that floor are taken already.</summary>
        public int claimedRewards;

        /// <summary>On the wheel that was not spun yet; none while no wheel waits.</summary>
        public List<OperationController.GambleReward>? prizes;

        /// <summary>The player has seen the tower from the street to the roof.</summary>
        public bool introAnimationPlayed;

        /// <summary>The tower that this is about, counted from the first that ever stood.</summary>
        public int previousExpeditionIndex = -1;
    }
}
