namespace Game;

public sealed class AttributionRequestData
{
    public string adid = "";
    public string network = "";
    public string adgroup = "";
    public string campaign = "";
    public string creative = "";
    public string clickLabel = "";
    public string trackerName = "";
    public string trackerToken = "";
}

/// <summary>Knows which advertising campaign brought the player to the game.</summary>
public interface IAttributionSdk
{
    void Start(string service, string token);

    /// <summary>Returns the campaign that brought the player, or null until it is known.</summary>
    AttributionRequestData? GetAttribution();

    void OnPause(bool paused);
}

/// <summary>Always answers that no advert brought the player.</summary>
public sealed class OrganicAttribution : IAttributionSdk
{
    const float AnswersAfter = 0.2f;

    float? answersAt;

    public bool IsPaused { get; private set; }

    public void Start(string service, string token) => answersAt = Time.RealNow + AnswersAfter;

    public AttributionRequestData? GetAttribution() => Time.RealNow >= answersAt ? new() { network = "Organic" } : null;

    public void OnPause(bool paused) => IsPaused = paused;
}
