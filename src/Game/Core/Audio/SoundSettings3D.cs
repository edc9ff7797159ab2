namespace Game;

/// <summary>How a sound depends on its place.</summary>
public sealed class SoundSettings3D
{
    public float dopplerLevel = 1;

    /// <summary>In degrees. At 0 the sound comes from one point, at 180 equally from both sides.</summary>
    public int spread;

    /// <summary>0 ignores the sound's place, 1 uses it fully.</summary>
    public float blend;

    /// <summary>Up to this distance the volume is full. At <see cref="maxDistance"/> it is 0.</summary>
    public float minDistance = 1;
    public float maxDistance = 500;
}
