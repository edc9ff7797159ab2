namespace Game;

public sealed partial class LoadingController
{
    public Rect firstStartPanel;
    public Button playButton;
    public Button signInButton;

    /// <summary>The first scene: the loading screen and, for a new player, the buttons that begin the game.</summary>
    public static void BuildScene(Scene scene)
    {
        scene.Add(new SceneObject(nameof(Runner))).Add<Runner>();
        scene.Add(Canvas.BuildCamera());
        var canvas = Canvas.Build("Canvas", order: 2000);
        var controller = canvas.Add<LoadingController>();
        controller.firstStartPanel = canvas.Get<Rect>()!.Cover();
        controller.firstStartPanel.Logo();
        // If several computers share a folder, the player may already have an account from another computer.
        var mayHaveAccount = CloudFolder.IsShared;
        var panel = controller.firstStartPanel.Column(gap: 60).Pin(Align.Bottom, 0, mayHaveAccount ? 140 : 250);
        panel.Text("welcome", TextLook.PopupTitle);
        if (!mayHaveAccount) panel.Text("welcome_explanation", TextLook.QuietText);
        controller.playButton = panel.GoButton("play", controller.OnPlayButton);
        controller.playButton.Rect.Sized(860, 0);
        controller.signInButton = panel.Button("played_elsewhere", controller.OnSocialLoginButton, ButtonLook.Quiet);
        controller.signInButton.Object.Active = mayHaveAccount;
        canvas.Add<KeyFocus>();
        scene.Add(canvas);
    }
}
