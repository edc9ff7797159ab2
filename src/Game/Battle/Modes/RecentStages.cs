namespace Game;

/// <summary>Chooses stages for raids and towers, and avoids recent ones.</summary>
static class RecentStages
{
    const int Remembered = 20;

    extension(List<int> recent)
    {
        /// <summary>If all stages were played lately, all may come again.</summary>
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
