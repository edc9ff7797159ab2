namespace Game;

/// <summary>
/// Settings for the game's balance, ads and texts, which the publisher's servers can change. If the servers do not send a setting, the game
/// uses its own value.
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
            if (arguments[index] is { } argument) text = text.Replace($"{{{index + 1}}}", argument.ToString());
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

    /// <summary>"always" allows every ad, and "off" allows none. "skip" applies the limits of the <see cref="group"/>.</summary>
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

public sealed partial class RemoteConfigAdsSettings
{
    /// <summary>If an ad has not loaded after this many seconds, the game requests it again. 0 turns this off.</summary>
    public int watchdog_interstitial, watchdog_rewarded;

    // The game's account at the ad network.
    public string sdk_key = "";
    public string interstitial_unit_id = "";
    public string rewarded_unit_id = "";

    public int track_waterfall;

    /// <summary>
    /// The game reports these milestones, such as "imp_d2_3" for 3 ads by day 2. They are separated by commas.
    /// See <see cref="ImpressionStateChecker"/>.
    /// </summary>
    public string ping_events = "";
}

/// <summary>Settings of the publisher's kit. The publisher's servers can change them.</summary>
public sealed class RemoteConfigRuntime
{
    /// <summary>The number of the player's group, or 0 for none. The servers can send each group different settings.</summary>
    public int segment;

    public int debug;

    /// <summary>1 if the game may ask for consent to ads, otherwise 0.</summary>
    public int status;

    /// <summary>
    /// When the terms for ads last changed, in Unix seconds. After a change, the game asks the player for consent again.
    /// 0 means that the law requires no consent.
    /// </summary>
    public int gdpr_applicable;

    /// <summary>1 writes into the log which ads are ready.</summary>
    public int debug_mediation;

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
