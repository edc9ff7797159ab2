namespace Game;

public sealed partial class LoadingController
{
    public Rect firstStartPanel;

    /// <summary>The first scene, which only shows the loading screen and, to a new player, the way in.</summary>
    public static void BuildScene(Scene scene)
    {
        scene.Add(new SceneObject(nameof(Runner))).Add<Runner>();
        scene.Add(Canvas.BuildCamera());
        var canvas = Canvas.Build("Canvas", order: 2000);
        var controller = canvas.Add<LoadingController>();
        controller.firstStartPanel = canvas.Get<Rect>()!.Cover();
        controller.firstStartPanel.Logo();
        var panel = controller.firstStartPanel.Column(gap: 60).Pin(Align.Bottom, 0, 250);
        panel.Text("welcome", TextLook.PopupTitle);
        panel.Text("welcome_explanation", TextLook.QuietText);
        panel.GoButton("play", controller.OnPlayButton).Rect.Sized(860, 0);
        scene.Add(canvas);
    }
}
