namespace Game;

/// <summary>Lines in the world, for developers. They are drawn only in debug builds.</summary>
public static class DebugLines
{
    const float HalfWidth = 0.025f;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Drawing? drawing;
    }

    readonly record struct Line(Vector3 From, Vector3 To, Color Color, float Until, int Frame);

    /// <param name="seconds">how long the line stays, in game time; 0 is one frame</param>
    public static void Add(Vector3 from, Vector3 to, Color color, float seconds = 0)
    {
        if (!DisableIfReleaseBuild.IsDebug) return;
        if (!state.Value.drawing.Exists()) state.Value.drawing = SceneObject.New("Debug lines").Add<Drawing>();
        state.Value.drawing.Lines.Add(new(from, to, color, Time.Now + seconds, Time.FrameCount));
    }

    sealed class Drawing : Visual
    {
        public readonly List<Line> Lines = [];

        public override void Draw(SceneDrawing drawing)
        {
            foreach (var line in Lines) drawing.AddRibbon([new(line.From, HalfWidth, line.Color), new(line.To, HalfWidth, line.Color)]);
        }

        protected override void Frame() => Lines.RemoveAll(static line => line.Frame < Time.FrameCount && line.Until <= Time.Now);
    }
}
