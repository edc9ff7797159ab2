namespace Game;

// Measures the frame rate each second. The collected numbers are reported regularly, and also when the player enters or leaves a level.
public static partial class Marrowind
{
    const int SecondsPerReport = 20;

    static readonly PerProcess<FrameRate> frameRate = new();

    sealed class FrameRate
    {
        public readonly List<int> samples = [];
        public int frames, secondsUnreported;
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
        if (++rate.secondsUnreported == SecondsPerReport || !isSame)
        {
            var (level, stage) = rate.wasInLevel ? (Settings.level, Settings.stage) : (0, 0);
            SendFPSEvent("ping", level, stage, $"[{string.Join(",", rate.samples)}]");
            rate.samples.Clear();
            rate.secondsUnreported = 0;
        }
        // Don't record a frame rate that was measured partly inside and partly outside a level.
        if (isSame) rate.samples.Add((int)(rate.frames / seconds));
        rate.frames = 0;
        rate.since = Time.RealNow;
        rate.wasInLevel = kit.Value.inLevel;
    }
}
