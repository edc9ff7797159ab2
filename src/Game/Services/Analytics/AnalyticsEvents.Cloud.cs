/*
 * Reports sign-in, cloud saves and conflicts between saves through CorvaneEvents. The sign-in
 * steps and the restore event go through SendLogin, which gives them one layout: the login type in
 * tag1 and the source in tag2. The other events go straight to trackEvent, and those that name an
 * account pass it through Digest first.
 */
using System.Security.Cryptography;
using System.Text;
using LoginType = Game.ServerController.LoginType;

namespace Game;

public static partial class AnalyticsEvents
{
    public static void SendEvent_login(string user, LoginType loginType, string source) => SendLogin("login", loginType, user, source);

    public static void SendEvent_logout(string user) => CorvaneEvents.trackEvent("logout", extra: user);

    /// <summary>Reports that the player's save was loaded from the cloud.</summary>
    public static void SendEvent_restore(string user, LoginType loginType, string source) => SendLogin("restore", loginType, user, source);

    public static void SendEvent_auth_start(LoginType loginType) => SendLogin("auth_start", loginType);

    public static void SendEvent_auth_success(LoginType loginType) => SendLogin("auth_success", loginType);

    /// <summary>
    /// The reason takes the place that the user has in the login and restore events.
    /// </summary>
    public static void SendEvent_auth_fail(LoginType loginType, string reason) => SendLogin("auth_fail", loginType, reason);

    /// <summary>Reports that the game has received a sign-in token. The report does not contain the token.</summary>
    public static void SendEvent_auth_token(LoginType loginType) => SendLogin("auth_token", loginType);

    public static void SendEvent_account_id(string account) => CorvaneEvents.trackEvent("account_token", extra: Digest(account));

    public static void SendEvent_cloud_exception(string message, string source) =>
        CorvaneEvents.trackEvent("cloud_exception", extra: message, tag2: source);

    /// <summary>
    /// The digest is the first 16 of the 64 hex digits of a SHA-256 hash. The same account gives
    /// the same digest in each event, so conflicts can be matched with account_token. An empty
    /// account gives an empty text.
    /// </summary>
    public static void SendEvent_data_conflict(string account) => CorvaneEvents.trackEvent("data_conflict", extra: Digest(account));

    public static void SendEvent_data_conflict_local(string account) => CorvaneEvents.trackEvent("data_conflict_local", extra: Digest(account));

    public static void SendEvent_data_conflict_cloud(string account) => CorvaneEvents.trackEvent("data_conflict_cloud", extra: Digest(account));

    /// <summary>Returns a short hash of the account, which tells accounts apart without revealing them.</summary>
    static string Digest(string account) =>
        account.Length == 0 ? "" : Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(account)))[..16];

    static void SendLogin(string name, LoginType loginType, string extra = "", string source = "") =>
        CorvaneEvents.trackEvent(name, extra: extra, tag1: GetLoginTypeText(loginType), tag2: source);

    /// <summary>
    /// Only Social is renamed, to "googleplay". Other types are sent as their enum names, with the
    /// case unchanged.
    /// </summary>
    public static string GetLoginTypeText(LoginType loginType) => loginType == LoginType.Social ? "googleplay" : $"{loginType}";
}
