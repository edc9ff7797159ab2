namespace Game;

/// <summary>Chooses stages for raids and towers, and avoids recent ones.</summary>
static class RecentStages
{
    const int Remembered = 20;

    extension(List<int> recent)
    {
        /// <summary>
        /// Returns a random stage that is not in this list of recent stages. If all stages are in the list, clears the list and returns any stage.
        /// </summary>
        public int DrawOther(int[] stages)
        {
            var fresh = stages.Except(recent).ToList();
            if (fresh.Count == 0) recent.Clear();
            return fresh.Count > 0 ? fresh.RandomElement() : stages.RandomElement();
        }

        public void AddPlayed(int stage)
        {
            if (!recent.Contains(stage)) recent.Add(stage);
            recent.RemoveRange(0, Math.Max(recent.Count - Remembered, 0));
        }
    }
}
