namespace Game;

/// <summary>The colours and measures of the whole interface. Lengths are canvas units.</summary>
public static partial class Theme
{
    // Surfaces. Top and Foot are the ends of a gradient.
    public static readonly Color PanelTop = Color.Hex("#3D4894"), PanelFoot = Color.Hex("#252C66"), PanelEdge = Color.Hex("#8B9BF5");
    public static readonly Color WellTop = Color.Hex("#14163A"), WellFoot = Color.Hex("#181C48"), WellEdge = Color.Hex("#0C0E2C");
    public static readonly Color DimTop = Color.Hex("#0D1036"), DimFoot = Color.Hex("#171A4C");
    public static readonly Color LockedTop = Color.Hex("#4A5280"), LockedFoot = Color.Hex("#8D95BD");

    /// <summary>The background of the card that announces a newly unlocked feature.</summary>
    public static readonly Color FeatureTop = Color.Hex("#8A3FC8"), FeatureFoot = Color.Hex("#F0568C");
    public static readonly Color ShadowColor = Color.Hex("#0A0C2C");

    /// <summary>A dark blue for the outlines of light letters, and for the backgrounds of badges.</summary>
    public static readonly Color Ink = Color.Hex("#14163A");

    // Colours of words and numbers
    public static readonly Color Quiet = Color.Hex("#C4CAFF");
    public static readonly Color Power = Color.Hex("#FFEC1E");
    public static readonly Color Level = Color.Hex("#82E6FF");
    public static readonly Color Better = Color.Hex("#55FD43");
    public static readonly Color Worse = Color.Hex("#FF5252");

    /// <summary>The red of small marks, such as the dot on new things.</summary>
    public static readonly Color MarkTop = Color.Hex("#FF7A68"), MarkFoot = Color.Hex("#E02F4A");

    /// <summary>The glow around a free gift.</summary>
    public static readonly Color Present = Color.Hex("#FFD860");

    // Fills of bars
    public static readonly Color ExperienceTop = Color.Hex("#7FE6FF"), ExperienceFoot = Color.Hex("#1F8FE0");
    public static readonly Color UpgradeTop = Color.Hex("#FFE256"), UpgradeFoot = Color.Hex("#FFA61F");
    public static readonly Color DoneTop = Color.Hex("#7FE667"), DoneFoot = Color.Hex("#2FAE58");

    // Radii of rounded corners
    public const float PopupCorner = 72, PanelCorner = 52, ButtonCorner = 44, GoCorner = 74, CellCorner = 36;

    // Distances
    public const float WindowMargin = 44, PanelPadding = 40, PanelGap = 60, CellGap = 24, ButtonGap = 24;

    /// <summary>From this width on, a window has room for the usual arrangement of most screens.</summary>
    public const float WideWindow = 1600;

    /// <summary>The width of a large popup. Even a narrow window has room for it.</summary>
    public const float PopupWidth = 1290;

    /// <summary>Buttons should be at least this high, so that they are easy to hit even in a small window.</summary>
    public const float LeastButton = 120;

    public static readonly Ease Spring = Ease.OutElastic.Swing(1, 0.65f);
}
