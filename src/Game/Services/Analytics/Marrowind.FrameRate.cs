namespace Game;

// How smoothly the game runs: one sample a second, reported after 20 samples and whenever the player enters or leaves a level.
public static partial class Marrowind
{
    const int SamplesTold = 20;

    static readonly PerProcess<FrameRate> frameRate = new();

    sealed class FrameRate
    {
        public readonly List<int> samples = [];
        public int frames, ticks;
        public float since;
        public bool wasInLevel;
    }

    static void StartCountingFrames()
    {
        (frameRate.Value.since, frameRate.Value.wasInLevel) = (Time.RealNow, kit.Value.inLevel);
        GameProcess.Current.On(FrameStep.End, CountFrame);
    }

    static void CountFrame()
    {
        var rate = frameRate.Value;
        rate.frames++;
        var seconds = Time.RealNow - rate.since;
        if (seconds < 1) return;
        var isSame = rate.wasInLevel == kit.Value.inLevel;
        if (++rate.ticks == SamplesTold || !isSame)
        {
            var (level, stage) = rate.wasInLevel ? (Settings.level, Settings.stage) : (0, 0);
            SendFPSEvent("ping", level, stage, $"[{string.Join(",", rate.samples)}]");
            rate.samples.Clear();
            rate.ticks = 0;
        }
        // There is no sample for a second in which the player entered or left a level.
        if (isSame) rate.samples.Add((int)(rate.frames / seconds));
        rate.frames = 0;
        rate.since = Time.RealNow;
        rate.wasInLevel = kit.Value.inLevel;
    }
}
