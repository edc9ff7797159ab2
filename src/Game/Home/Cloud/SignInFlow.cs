/*
 * Runs one sign-in for a button and returns true only when the platform is connected. Failures and
 * refusals are shown to the player, while cancelling stays silent. Exceptions from connecting end
 * here too, as a log entry, an event and a false result, so callers can simply test the result.
 */
using Connection = Game.CloudController.Connection;
using LoginType = Game.ServerController.LoginType;

namespace Game;

/// <summary>Signs the player in, and shows errors above the button.</summary>
public static class SignInFlow
{
    public static async Task<bool> SignIn(string screen, Button button)
    {
        Corvane.trackClick(screen, "login");
        // Stored before connecting, because TrackRestore sends it if a save is restored.
        CloudImplementation.restoreSource = screen;
        // Blocks a second press while this sign-in runs. The finally block lifts it after success,
        // failure or an exception alike.
        button.Interactable = false;
        try
        {
            var connection = await CloudController.TryConnectToPlatform();
            if (connection == Connection.Connected) AnalyticsEvents.SendEvent_login(CloudController.GetUsername(), LoginType.Social, screen);
            else if (connection != Connection.Cancelled) Say(connection == Connection.Refused ? "cloud_other_player" : "cloud_not_signed_in");
            return connection == Connection.Connected;
        }
        catch (Exception error)
        {
            Log.Warning($"The sign-in failed: {error.Message}", error);
            AnalyticsEvents.SendEvent_cloud_exception(error.Message, screen);
            Say(ServerController.HasInternetConnection() ? "cloud_sign_in_failed" : "cloud_no_internet");
            return false;
        }
        finally
        {
            if (button.Exists()) button.Interactable = true;
        }

        void Say(string key)
        {
            // During the sign-in, the game may have returned to the loading screen. Then the button no longer exists.
            if (button.Exists()) FloatingErrorText.Show(button, LocalizedUIText.GetString(key, CloudController.GetUsername()));
        }
    }
}
