namespace Game;

/// <summary>Keeps the stages of raids and towers from coming again soon. A record holds their numbers, the oldest first.</summary>
static class RecentStages
{
    const int Remembered = 20;

    extension(List<int> recent)
    {
        /// <summary>Draws a stage that was not played lately. If all were played lately, all may come again.</summary>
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
