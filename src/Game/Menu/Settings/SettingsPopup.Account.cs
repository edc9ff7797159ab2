/*
 * Signs the player in and out and shows the name of his account. RefreshCloudSection works out
 * from the cloud's state which buttons are seen, so it runs again after an attempt to sign in and
 * after signing out. OnSocialButton starts SignIn without waiting for it, so SignIn reports its
 * own failures.
 */
using LoginType = Game.ServerController.LoginType;

namespace Game;

/// <summary>The player's account: he signs in to play on elsewhere, and reads by which name the agency knows him.</summary>
public sealed partial class SettingsPopup
{
    /// <summary>At home only: nobody signs in while he fights.</summary>
    void RefreshCloudSection()
    {
        // An account id alone is not enough: without the social login, the button to sign in
        // stays.
        var isSignedIn = CloudController.HaveAccountId() && CloudController.GetData().socialLoggedIn;
        signInButton.Object.Active = !IsInLevel && !isSignedIn;
        signOutButton.Object.Active = !IsInLevel && isSignedIn;
        cloudIdButton.Object.Active = !IsInLevel && CloudController.HaveAccountId() && ServerController.IsLoggedIn();
        cloudIdText.Text = LocalizedUIText.GetString("cloud_your_id", CloudController.GetUsername());
    }

    public void OnSocialButton()
    {
        Corvane.trackClick("settings", "login");
        CloudImplementation.restoreSource = "settings";
        if (ServerController.HasInternetConnection()) SignIn().Forget();
        else Say("cloud_no_internet", signInButton);
    }

    async Task SignIn()
    {
        // Off until the attempt ends, so that a second click cannot start another beside it.
        signInButton.Interactable = false;
        try
        {
            if (await CloudController.TryConnectToPlatform(LoginType.Social))
                AnalyticsEvents.SendEvent_login(CloudController.GetUsername(), LoginType.Social, "settings");
            else if (this.Exists()) Say("cloud_not_signed_in", signInButton);
        }
        catch (Exception error)
        {
            Log.Warning($"Nobody could sign in: {error.Message}", error);
            AnalyticsEvents.SendEvent_cloud_exception(error.Message, "settings");
            if (this.Exists()) Say("cloud_sign_in_failed", signInButton);
        }
        // The popup may be gone by the time the answer comes, so its buttons are touched only
        // while it exists; the analytics are sent either way.
        if (!this.Exists()) return;
        signInButton.Interactable = true;
        RefreshCloudSection();
    }

    /// <summary>What is played here still goes to the account; other computers ask anew who plays.</summary>
    public void OnLogoutSocialButton()
    {
        AnalyticsEvents.SendEvent_logout(CloudController.GetUsername());
        ServerController.LogOutFromPlatform(LoginType.Social);
        // Cleared before the refresh, which reads this flag to swap the two buttons.
        CloudController.SetSocialLoggedIn(false);
        RefreshCloudSection();
    }

    public void OnCopyIDButton()
    {
        Input.Clipboard = CloudController.GetUsername();
        Say("text_copied", cloudIdButton);
    }

    static void Say(string key, Component above) => FloatingErrorText.Show(above, LocalizedUIText.GetString(key));
}
