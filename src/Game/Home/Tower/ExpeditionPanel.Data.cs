namespace Game;

public sealed partial class ExpeditionPanel
{
    public const string KEY = "EXPEDITION_PANEL_DATA";

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>Floors below it have given the player all that they pay.</summary>
        public int lastLevel;

        /// <summary>The number of rewards of that floor that were fetched already.</summary>
        public int claimedRewards;

        /// <summary>The prizes of a wheel that was not spun yet; null if there is none.</summary>
        public List<OperationController.GambleReward>? prizes;

        /// <summary>The player has seen the tower from the street to the roof.</summary>
        public bool introAnimationPlayed;

        /// <summary>The tower that this is about, counted from the first that ever stood.</summary>
        public int previousExpeditionIndex = -1;
    }
}
