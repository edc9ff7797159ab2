using LoginType = Game.ServerController.LoginType;

namespace Game;

/// <summary>A game begins with the player's newest saves, wherever he played them.</summary>
public sealed partial class LoadingController
{
    /// <summary>Without an account, or a way to it, the game goes on at once. A newer version of the game may have to come first.</summary>
    async Task LoginOrLoadLocal()
    {
        if (CloudController.HaveAccountId())
        {
            AnalyticsEvents.SendEvent_account_id(CloudController.GetAccountId());
            if (ServerController.HasInternetConnection()) await Survive("old_user", CloudController.LoginSequence);
        }
        if (!UpdateVersionPopup.IsShown) LoadNextScene();
    }

    /// <summary>Who has played elsewhere goes on here.</summary>
    public void OnSocialLoginButton()
    {
        Corvane.trackClick("first start", "login");
        if (ServerController.HasInternetConnection()) SignIn().Forget();
        else FloatingErrorText.Show(signInButton, LocalizedUIText.GetString("cloud_no_internet"));
    }

    async Task SignIn()
    {
        signInButton.Interactable = false;
        var isAnswered = await Survive("first_start", CloudController.CreateAccount);
        signInButton.Interactable = true;
        if (!isAnswered) FloatingErrorText.Show(signInButton, LocalizedUIText.GetString("cloud_connection_error"));
        if (!CloudController.HaveAccountId()) return;

        ShowFirstStartPanel(false);
        await LoginOrLoadLocal();
        AnalyticsEvents.SendEvent_login(CloudController.GetUsername(), LoginType.Social, "first_start");
        AnalyticsEvents.SendEvent_restore(CloudController.GetUsername(), LoginType.Social, "first_start");
    }

    /// <summary>Whatever goes wrong with the server, the game begins.</summary>
    /// <returns>whether it did what it was asked</returns>
    static async Task<bool> Survive(string source, Func<Task<bool>> ask)
    {
        try
        {
            await ask();
            return true;
        }
        catch (Exception error)
        {
            Log.Warning($"The account could not be reached: {error.Message}", error);
            AnalyticsEvents.SendEvent_cloud_exception(error.Message, source);
            return false;
        }
    }
}
