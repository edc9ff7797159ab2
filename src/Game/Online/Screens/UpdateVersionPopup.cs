namespace Game;

/// <summary>The cloud save comes from a newer version of the game: with this one the player goes no further.</summary>
public sealed class UpdateVersionPopup : Component
{
    const int CanvasOrder = 2100;

    static readonly Template<UpdateVersionPopup> template = new(nameof(UpdateVersionPopup), static () =>
    {
        var canvas = Canvas.Build(nameof(UpdateVersionPopup), CanvasOrder);
        canvas.Add<UpdateVersionPopup>();
        var root = canvas.Get<Rect>()!;
        root.Dim(0.92f);
        root.Text("newer_version_needed", TextLook.Text);
        return canvas;
    });

    /// <summary>Whether it stands in the way.</summary>
    public static bool IsShown => Scenes.Active.FindFirst<UpdateVersionPopup>() != null;

    public static void Open()
    {
        if (!IsShown) template.Create().Object.Wake();
    }
}
