/*
 * Shows the state of the cloud account and handles signing in, signing out and copying the id.
 * RefreshCloudSection derives everything from the controllers, so the handlers change the account
 * first and refresh afterwards.
 */
namespace Game;

// The buttons for the player's cloud account.
public sealed partial class SettingsPopup
{
    void RefreshCloudSection()
    {
        // Outside a level exactly one of the two sign buttons is visible; inside a level both are
        // hidden.
        var isSignedIn = CloudController.HaveAccountId() && CloudController.GetData().socialLoggedIn;
        signInButton.Object.Active = !IsInLevel && !isSignedIn;
        signOutButton.Object.Active = !IsInLevel && isSignedIn;
        cloudIdButton.Object.Active = !IsInLevel && CloudController.HaveAccountId() && ServerController.IsLoggedIn();
        var saved = CloudController.HasUnsentChanges() ? "cloud_not_sent" : "cloud_your_id";
        cloudIdText.Text = LocalizedUIText.GetString(saved, CloudController.GetUsername());
    }

    public void OnSocialButton() => SignIn().Forget();

    async Task SignIn()
    {
        await SignInFlow.SignIn("settings", signInButton);
        // The popup may be destroyed while the sign-in is awaited.
        if (this.Exists()) RefreshCloudSection();
    }

    public void OnLogoutSocialButton()
    {
        // The event takes the name before signing out can change it.
        AnalyticsEvents.SendEvent_logout(CloudController.GetUsername());
        PlatformSignIn.SignOut();
        CloudController.SetSocialLoggedIn(false);
        RefreshCloudSection();
    }

    public void OnCopyIDButton()
    {
        Input.Clipboard = CloudController.GetUsername();
        FloatingErrorText.Tell(cloudIdButton, LocalizedUIText.GetString("text_copied"));
    }
}
