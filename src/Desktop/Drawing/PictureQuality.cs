namespace Desktop;

/// <summary>How much work a picture is worth on this machine.</summary>
/// <param name="Scale">dots of the scene for each of the window; the interface is always drawn at the window's own size</param>
readonly record struct PictureQuality(float Scale, int ShadowSize, bool HasOutlines, bool HasBloom)
{
    /// <summary>For a processor that draws without a graphics card.</summary>
    public static readonly PictureQuality Software = new(1, 1024, true, true);

    /// <summary>For a graphics card: smooth edges and crisp shadows.</summary>
    public static readonly PictureQuality Normal = new(2, 2048, true, true);

    /// <summary>The game's own low quality: for weak machines.</summary>
    public static readonly PictureQuality Low = new(0.75f, 512, false, false);

    /// <summary>For pictures that need not be fast.</summary>
    public static readonly PictureQuality Finest = new(2, 4096, true, true);
}
