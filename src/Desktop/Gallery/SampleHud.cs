namespace Desktop;

/// <summary>A HUD as a fight has it, with example numbers: who one is, where, what one carries.</summary>
static class SampleHud
{
    static readonly Color panelTop = Color.Hex("#3D4894F0"), panelFoot = Color.Hex("#252C66F5"), edge = Color.Hex("#8B9BF5"), ink = Color.Hex("#14163A");

    public static void Build(Scene scene)
    {
        var camera = new SceneObject("UI camera") { Tag = Camera.InterfaceTag };
        var eye = camera.Add<Camera>();
        (eye.IsOrthographic, eye.SeesCanvas, eye.Layers, eye.Near, eye.Far) = (true, true, 1 << Visual.CanvasLayer, 0.1f, 40);
        scene.Add(camera);

        var canvas = Canvas.Build("HUD");
        var window = Add(canvas, "Window", 0.5f, 0.5f, 0, 0, 0, 0);
        window.Stretch().FillsWindow = true;

        var who = Panel(window, 0, 1, 600, -160, 1000, 210, 105);
        Write(who, "Tilda Brisk", 0, 45, 500, 64, Typeface.Loud, Align.Left);
        Write(who, "412/560", 310, 42, 260, 48, Typeface.Count, Align.Right);
        Bar(who, 90, -42, 680, 64, 0.73f, "#7FE667", "#2FAE58");

        var where = Panel(window, 0.5f, 1, 0, -160, 1160, 220, 64);
        Write(where, "Lantern Row", -190, 52, 700, 84, Typeface.Loud, Align.Left).Foot = Color.Hex("#FFDF8A");
        Write(where, "Level 4", 410, 50, 280, 56, Typeface.Count, Align.Right).Color = Color.Hex("#C4CAFF");
        for (var i = 0; i < 5; i++)
        {
            var stage = Box(where, -432 + i * 216, -44, 196, 62, i < 2 ? "#7FE667" : i == 2 ? "#FFE256" : "#14163A", i < 2 ? "#2FAE58" : i == 2 ? "#FFA61F" : "#181C48", 31);
            (stage.Edge, stage.EdgeWidth) = (i == 2 ? Color.White : edge, 6);
            Write(stage.Rect, $"{i + 1}", 0, 0, 100, 48, Typeface.Count, Align.Center);
        }

        var stick = Box(Add(window, "Stick", 0, 0, 430, 430, 0, 0), 0, 0, 520, 520, "#10183C50", "#10183C70", 260);
        (stick.Edge, stick.EdgeWidth) = (Color.White.WithAlpha(0.6f), 10);
        Box(stick.Rect, 70, 40, 220, 220, "#BFF4FFF0", "#2A9CE8F0", 110);

        string[] rarities = ["#3FA2FF", "#9D74FF", "#5BD16A"];
        for (var i = 0; i < 3; i++)
        {
            var size = i == 0 ? 350 : 300;
            var cell = Box(Add(window, "Weapon", 0.5f, 0, (i - 1) * 380, 240, 0, 0), 0, 0, size, size, "#2C58AC", rarities[i], 60);
            (cell.Edge, cell.EdgeWidth) = (i == 0 ? Color.White : Color.Lerp(Color.Hex(rarities[i]), Color.White, 0.45f), i == 0 ? 14 : 8);
            Box(cell.Rect, 0, -size / 2 + 60, size - 50, 68, "#0C1028D0", "#0C1028D0", 34);
            Write(cell.Rect, i == 0 ? "22 / 30" : i == 1 ? "6 / 6" : "3", 0, -size / 2 + 60, 200, 52, Typeface.Count, Align.Center);
        }

        var ultimate = Add(window, "Ultimate", 1, 0, -410, 410, 0, 0);
        var ring = Box(ultimate, 0, 0, 480, 480, "#1A2148", "#141A3C", 240);
        (ring.Edge, ring.EdgeWidth) = (edge, 8);
        var charge = Box(ring.Rect, 0, 0, 440, 440, "#9FF6FF", "#22A8FF", 0);
        (charge.Fill, charge.FillAmount, charge.Count) = (ImageFill.Radial, 0.78f, 40);
        Box(ring.Rect, 0, 0, 330, 330, "#5663B8", "#3A4590", 165);
        Write(ring.Rect, "78%", 0, 0, 300, 88, Typeface.Loud, Align.Center);
        scene.Add(canvas);
    }

    static Rect Add(SceneObject parent, string name, float anchorX, float anchorY, float x, float y, float width, float height)
    {
        var rect = new SceneObject(name) { Parent = parent, Layer = Visual.CanvasLayer }.Add<Rect>();
        rect.Anchor(anchorX, anchorY);
        (rect.AnchoredPosition, rect.SizeDelta) = (new(x, y), new(width, height));
        return rect;
    }

    static Rect Add(Rect parent, string name, float anchorX, float anchorY, float x, float y, float width, float height) =>
        Add(parent.Object, name, anchorX, anchorY, x, y, width, height);

    static Image Box(Rect parent, float x, float y, float width, float height, string top, string foot, float corner)
    {
        var image = Add(parent, "Box", 0.5f, 0.5f, x, y, width, height).Object.Add<Image>();
        (image.Color, image.Foot, image.Corner) = (Color.Hex(top), Color.Hex(foot), corner);
        return image;
    }

    static Rect Panel(Rect parent, float anchorX, float anchorY, float x, float y, float width, float height, float corner)
    {
        var shadow = Add(parent, "Shadow", anchorX, anchorY, x, y - 16, width, height).Object.Add<Image>();
        (shadow.Color, shadow.Corner, shadow.Soft) = (Color.Hex("#0A0C2C80"), corner, 26);
        var panel = Add(parent, "Panel", anchorX, anchorY, x, y, width, height).Object.Add<Image>();
        (panel.Color, panel.Foot, panel.Edge, panel.EdgeWidth, panel.Corner) = (panelTop, panelFoot, edge, 6, corner);
        return panel.Rect;
    }

    static void Bar(Rect parent, float x, float y, float width, float height, float share, string top, string foot)
    {
        Box(parent, x, y, width, height, "#14163A", "#181C48", height / 2);
        var fill = Box(parent, x, y, width - 12, height - 12, top, foot, height / 2 - 6);
        (fill.Fill, fill.FillAmount) = (ImageFill.Horizontal, share);
    }

    static Label Write(Rect parent, string text, float x, float y, float width, float size, Typeface typeface, Align align)
    {
        var label = Add(parent, text, 0.5f, 0.5f, x, y, width, size * 1.2f).Object.Add<Label>();
        (label.Text, label.FontSize, label.Typeface, label.Align) = (text, size, typeface, align);
        (label.Outline, label.OutlineWidth) = (ink, size * 0.1f);
        return label;
    }
}
