/*
 * Connects the player to a cloud account on the way to the next scene. A returning player passes
 * through LoginOrLoadLocal, which goes on even if the cloud fails. The sign-in button runs SignIn,
 * which goes on only if it connected or a local save now exists. Both ask the cloud through
 * TryReach, which turns an exception into false.
 */
using Connection = Game.CloudController.Connection;
using LoginType = Game.ServerController.LoginType;

namespace Game;

// Signs the player in before the game begins.
public sealed partial class LoadingController
{
    async Task LoginOrLoadLocal()
    {
        if (CloudController.HaveAccountId())
        {
            AnalyticsEvents.SendEvent_account_id(CloudController.GetAccountId());
            if (ServerController.HasInternetConnection()) await TryReach("old_user", CloudController.LoginSequence);
        }
        // A failed or skipped login does not stop the player here; only the update popup does.
        if (!UpdateVersionPopup.IsShown) LoadNextScene();
    }

    public void OnSocialLoginButton()
    {
        Corvane.trackClick("first start", "login");
        CloudImplementation.restoreSource = "first_start";
        SignIn().Forget();
    }

    void Say(string key) => FloatingErrorText.Show(signInButton, LocalizedUIText.GetString(key));

    async Task SignIn()
    {
        (playButton.Interactable, signInButton.Interactable) = (false, false);
        var connection = Connection.None;
        // The lambda stores the answer in the local variable. After an exception this stays None,
        // so isAnswered is needed to tell a failure from an answer.
        var isAnswered = await TryReach("first_start", async () => connection = await CloudController.TryConnectToPlatform(mayCreate: false));
        (playButton.Interactable, signInButton.Interactable) = (true, true);
        if (!isAnswered) Say(ServerController.HasInternetConnection() ? "cloud_connection_error" : "cloud_no_internet");
        else if (connection == Connection.Unknown) Say("cloud_unknown_player");
        // The player may have loaded the save of a backup account, without staying in that account.
        if (connection != Connection.Connected && IsFirstStart) return;

        ShowFirstStartPanel(false);
        LoadNextScene();
        // A save without a connected account is enough to play, but is not reported as a login.
        if (connection != Connection.Connected) return;
        AnalyticsEvents.SendEvent_account_id(CloudController.GetAccountId());
        AnalyticsEvents.SendEvent_login(CloudController.GetUsername(), LoginType.Social, "first_start");
    }

    static async Task<bool> TryReach(string source, Func<Task> ask)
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
