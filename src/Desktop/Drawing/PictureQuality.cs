namespace Desktop;

/// <summary>How finely pictures are drawn on this machine.</summary>
/// <param name="Scale">the scene's width in pixels, divided by the window's</param>
readonly record struct PictureQuality(float Scale, int ShadowSize, bool HasOutlines, bool HasBloom)
{
    /// <summary>The usual quality on machines without a graphics card.</summary>
    public static readonly PictureQuality Software = new(1, 1024, true, true);

    public static readonly PictureQuality Normal = new(2, 2048, true, true);

    /// <summary>A lower quality for slow machines. The player can also choose it in the settings.</summary>
    public static readonly PictureQuality Low = new(0.75f, 512, false, false);

    /// <summary>The highest quality. It is meant for tools that save pictures, not for playing.</summary>
    public static readonly PictureQuality Finest = new(2, 4096, true, true);
}
