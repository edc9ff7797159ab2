/*
 * Averages frame rate, game work and memory use, and shows them with drawing counts in a label on
 * a canvas of its own. Count adds each frame to running sums; once they span a quarter of a
 * second, it writes the averages and starts new sums. The label doubles as state: null means that
 * nothing is displayed.
 */
using Game;

namespace Desktop;

/// <summary>Shows the frame rate and other measurements. F3 switches this display on and off.</summary>
sealed class FrameMeter(Renderer renderer)
{
    const float Pause = 0.25f;

    Label? label;
    float seconds;
    double worked;
    int frames;
    long allocated;

    public void Count(float frameSeconds, TimeSpan workWithoutDrawing)
    {
        if (Input.WentDown(Key.F3)) FrameCost.IsShown = !FrameCost.IsShown;
        // Comparing the flag with the label also catches a change of the flag made elsewhere.
        if (FrameCost.IsShown != (label != null)) Toggle();
        if (label == null) return;
        seconds += frameSeconds;
        worked += workWithoutDrawing.TotalMilliseconds;
        frames++;
        if (seconds < Pause) return;
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        // For example, 15 frames in 0.25 seconds read as 60 pictures a second.
        label.Text = $"{frames / seconds:0} pictures a second\n{worked / frames:0.0} ms game, {renderer.OwnTime:0.0} ms to draw\n"
            + $"{(bytes - allocated) / seconds / 1024:0} KB allocated a second\n{Visual.All.Count} visuals\n"
            + $"{renderer.DrawCalls} draw calls, {renderer.Triangles / 1000} thousand triangles";
        seconds = 0;
        worked = 0;
        frames = 0;
        allocated = bytes;
    }

    void Toggle()
    {
        if (label != null)
        {
            // The label sits on the child object, so destroying its parent, the canvas, removes
            // both.
            label.Object.Parent!.Destroy();
            label = null;
            return;
        }
        var canvas = Canvas.Build("Frame meter", order: 1000);
        var rect = new SceneObject("Numbers") { Layer = Visual.CanvasLayer, Parent = canvas }.Add<Rect>().Stretch(20, 20, 20, 20);
        rect.FillsWindow = true;
        label = rect.Object.Add<Label>();
        label.Align = Align.BottomLeft;
        label.FontSize = 48;
        label.Outline = Color.Black;
        label.OutlineWidth = 5;
        Scenes.Keep(canvas);
        canvas.Wake();
    }
}
