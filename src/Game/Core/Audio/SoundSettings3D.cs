namespace Game;

public sealed class SoundSettings3D
{
    public float dopplerLevel = 1;

    /// <summary>The width of the sound in degrees: 0 comes from one point.</summary>
    public int spread;

    /// <summary>0 is equally loud everywhere, 1 depends fully on the distance.</summary>
    public float blend;

    /// <summary>Up to this distance in metres the sound has its full volume.</summary>
    public float minDistance = 1;

    /// <summary>The sound is silent at this distance, in metres, and beyond.</summary>
    public float maxDistance = 500;
}
