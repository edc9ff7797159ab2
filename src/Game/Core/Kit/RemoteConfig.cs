using System.Globalization;

namespace Game;

/// <summary>
/// What the servers of the publisher's kit can change: the game's balance, its ads and its texts. Where they send nothing, the game's own
/// value stays.
/// </summary>
public sealed partial class RemoteConfig
{
    public RemoteConfigAdsPlace[]? ads_places;
    public RemoteConfigAdsGroup[]? ads_groups;
    public RemoteConfigAdsSettings? ads_settings;
    public RemoteConfigRuntime runtime = new() { status = 1 };
    public CorvaneGameConfig game_settings = new();
    public RemoteLocalizedMessages[]? game_messages;

    [NonSerialized] Dictionary<string, LocalizedMessage> localizedMessages = [];

    public sealed class LocalizedMessage
    {
        /// <summary>The possible texts of the message. The game chooses one at random.</summary>
        public readonly List<string> texts = [];

        public bool isFallback;
    }

    public void changeLanguage(CorvaneLanguage language)
    {
        AndroidNativeBridge.currentLanguage = language;
        localizedMessages = [];
        foreach (var received in (game_messages ?? []).OfType<RemoteLocalizedMessages>())
        {
            if (!localizedMessages.TryGetValue(received.code, out var message)) localizedMessages[received.code] = message = new();
            var text = received.GetText(language);
            message.texts.Add(string.IsNullOrEmpty(text) ? received.text_en : text);
            message.isFallback |= string.IsNullOrEmpty(text);
        }
    }

    /// <summary>
    /// Returns the text with this code, or the code itself if there is no such text. The first argument replaces {1}. <c>IsFallback</c> is true
    /// if the text lacks a translation.
    /// </summary>
    public (string Text, bool IsFallback) getLocalizedTuple(string code, params ReadOnlySpan<object?> arguments)
    {
        var received = localizedMessages.GetValueOrDefault(code);
        var text = received == null ? GameTexts.Find(code) : received.texts[RandomSource.Range(0, received.texts.Count)];
        for (int index = 0; index < arguments.Length; index++)
            if (arguments[index] is { } argument) text = text.Replace($"{{{index + 1}}}", Convert.ToString(argument, CultureInfo.InvariantCulture));
        return (text, received?.isFallback ?? (GameTexts.Has(code) && AndroidNativeBridge.currentLanguage != CorvaneLanguage.English));
    }

    public RemoteConfigAdsPlace? findAdsPlace(string place) => Array.Find(ads_places ?? [], entry => entry?.place == place);
    public RemoteConfigAdsGroup? findAdsGroup(string group) => Array.Find(ads_groups ?? [], entry => entry?.group == group);
}

/// <summary>An occasion for an ad, such as a lost run.</summary>
public sealed class RemoteConfigAdsPlace
{
    public string place = "";
    public string group = "";

    /// <summary>Whether an ad comes on this occasion: "always", "off", or "skip" if its group decides.</summary>
    public string status = "";
}

/// <summary>How often the ads of a group come; times are in seconds.</summary>
public sealed class RemoteConfigAdsGroup
{
    public string group = "";
    public int skip_after_start;
    public int skip_after_interstitial;
    public int skip_after_rewarded;
    public int skip_period_duration;
    public int skip_period_limit;
    public int force_impression_every;
}

public sealed class RemoteConfigAdsSettings
{
    /// <summary>Seconds after which a missing ad is requested again; 0 for never.</summary>
    public int watchdog_interstitial, watchdog_rewarded;

    // The game's account at the ad network.
    public string sdk_key = "";
    public string interstitial_unit_id = "";
    public string rewarded_unit_id = "";

    public int track_waterfall;

    /// <summary>
    /// The ad milestones to report, separated by commas. "imp_d2_3" means 3 ads by day 2. An ad with a reward counts as two.
    /// </summary>
    public string ping_events = "";
}

/// <summary>Settings of the publisher's kit that its servers can change.</summary>
public sealed class RemoteConfigRuntime
{
    /// <summary>The group of players with this configuration; 0 for none.</summary>
    public int segment;

    public int debug;

    /// <summary>1 if the game may ask for consent to ads, otherwise 0.</summary>
    public int status;

    /// <summary>When the terms last changed, in Unix seconds. The game then asks again for consent. 0 if the law requires none.</summary>
    public int gdpr_applicable;

    public int disable_imp_manager;
}

public sealed class RemoteLocalizedMessages
{
    public string code = "";
    public string text_en = "";
    public string text_ru = "";
    public string text_de = "";
    public string text_fr = "";
    public string text_es = "";
    public string text_it = "";
    public string text_pt = "";
    public string text_ja = "";
    public string text_zh = "";
    public string text_ko = "";
    public string text_ar = "";
    public string text_hi = "";

    public string? GetText(CorvaneLanguage language) => KitLanguages.GetCode(language) is { } code
        ? (string?)typeof(RemoteLocalizedMessages).GetField($"text_{code}")!.GetValue(this)
        : null;
}
