namespace Game;

// Where the law asks for consent, the player is asked before the first ad.
public static partial class AdsManager
{
    const string ConsentTimeKey = "CORVANE_GDPR_TIMESTAMP";

    /// <summary>Saves of older versions do not tell when the player agreed. The game then uses this fixed time, in Unix seconds.</summary>
    const int defaultConsentTimestamp = 1584621000;

    static RemoteConfigRuntime Rules => Corvane.remoteConfig.runtime;

    public static bool isGdprApplicable() => Rules is { status: not 0, gdpr_applicable: not 0 };

    static async Task SettleConsent()
    {
        await Wait.Until(static () => KitServers.WereTried);
        if (MustAsk()) await AskForConsent();
    }

    /// <summary>Whether the player must be asked for consent now. After an agreement, only new terms make this true again.</summary>
    static bool MustAsk()
    {
        if (Rules.status != 1) return false;
        if (!KitStorage.instance.consetWasGranted) return !KitServers.AreReachable || isGdprApplicable();
        var agreed = GameProcess.Current.Store.GetInt(ConsentTimeKey);
        return KitServers.AreReachable && (agreed == 0 ? defaultConsentTimestamp : agreed) < Rules.gdpr_applicable;
    }

    static async Task AskForConsent()
    {
        SetConsent(false);
        while (!KitStorage.instance.consetWasGranted)
        {
            await Wait.Until(static () => ServiceCard.Shown == null);
            await CorvaneUI.ShowPopup();
        }
    }

    public static void grantGdprConsent() => SetConsent(true);

    public static void revokeGdprConsent()
    {
        if (Rules.status != 0) AskForConsent().Forget();
    }

    static void SetConsent(bool given)
    {
        KitStorage.instance.consetWasGranted = given;
        KitStorage.save();
        GameProcess.Current.Store.Set(ConsentTimeKey, given ? CorvaneClock.now() : 0);
        Ads.Provider.SetConsent(given);
    }
}
