/*
 * Offers a sign-in from a panel of the menu, with a title, a description and two buttons. The
 * sign-in button hands the work to SignInFlow, which also reports errors, and the panel gives way
 * to MenuViewer once that succeeds. The back button goes there without signing in.
 */
namespace Game;

/// <summary>Invites the player to sign in.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class CloudSignInPanel : UIPanel
{
    const string ScreenName = "sign_in_panel";

    const float TitleTop = 186, TextTop = 430, PartSeconds = 0.2f, PartsApart = 0.05f;

    public Label signInText = null!;
    public Label descriptionText = null!;
    public Button backButton = null!;
    public Button signInButton = null!;

    public static readonly Template<CloudSignInPanel> Template = Recipe.Of<CloudSignInPanel>(static (panel, root) =>
    {
        panel.signInText = root.Text("sign_in_title", TextLook.ScreenTitle);
        panel.signInText.Rect.Pin(Align.Top, 0, TitleTop).Wide(Theme.WindowMargin);
        panel.descriptionText = root.Text("sign_in_description", TextLook.Number with { Wraps = true });
        panel.descriptionText.Rect.Pin(Align.Top, 0, TextTop).Wide(Theme.WindowMargin);
        var foot = root.Foot();
        panel.backButton = foot.WayBack(panel.OnBackButton);
        panel.signInButton = foot.GoButton("sign_in", panel.OnSocialButton);
        panel.signInButton.Rect.Grow();
    });

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        Corvane.trackScreen(ScreenName);
        director.ExitAllHeaders(withAnimation: true);
    }

    public override void ShowAnimation(bool withAnimation)
    {
        // The base appears at once, because the parts below bring their own animation.
        base.ShowAnimation(withAnimation: false);
        if (!withAnimation) return;
        var delay = 0f;
        // The delay grows before each use, so the parts start after 0.05, 0.10 and 0.15. The back
        // button is left out and doesn't wait.
        foreach (var part in (Component[])[signInText, descriptionText, signInButton]) part.Object.GrowIn(PartSeconds, delay += PartsApart);
    }

    public override void HideAnimation(bool withAnimation) => base.HideAnimation(withAnimation: false);

    public void OnBackButton()
    {
        ReturnToMenu();
        SceneReferences.MenuSounds.backButton?.Play();
    }

    public void OnSocialButton() => SignIn().Forget();

    async Task SignIn()
    {
        // The player may have left the panel while the sign-in ran, or the panel may be gone.
        // Exists is therefore checked before IsVisible, and without both a late success could pull
        // the player out of another panel.
        if (await SignInFlow.SignIn(ScreenName, signInButton) && this.Exists() && IsVisible) ReturnToMenu();
    }

    void ReturnToMenu() => director.EnterPanel<MenuViewer>();
}
