namespace Game;

/// <summary>How a sound depends on its place.</summary>
public sealed class SoundSettings3D
{
    public float dopplerLevel = 1;

    /// <summary>How wide the sound is, in degrees. At 0 it comes from one point, at 180 equally from both sides.</summary>
    public int spread;

    /// <summary>0 ignores the sound's place, 1 uses it fully.</summary>
    public float blend;

    /// <summary>Up to this distance from the camera, the sound has its full volume.</summary>
    public float minDistance = 1;

    /// <summary>From this distance on, the sound is at its quietest.</summary>
    public float maxDistance = 500;
}
