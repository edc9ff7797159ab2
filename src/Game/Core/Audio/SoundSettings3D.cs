namespace Game;

/// <summary>How a sound spreads from its place.</summary>
public sealed class SoundSettings3D
{
    public float dopplerLevel = 1;

    /// <summary>The width of the sound in degrees: 0 comes from one point.</summary>
    public int spread;

    /// <summary>0 is equally loud everywhere, 1 depends fully on the distance.</summary>
    public float blend;

    /// <summary>Metres up to which the sound has its full volume, and from which on it is silent.</summary>
    public float minDistance = 1;
    public float maxDistance = 500;
}
