namespace Game;

/// <summary>The colours of a kind of button.</summary>
/// <param name="Lip">the strip below the face</param>
/// <param name="Edge">the outline of the face</param>
/// <param name="Line">the outline of the lip, and of each letter on the button</param>
public sealed record ButtonLook(Color Top, Color Foot, Color Lip, Color Edge, Color Line)
{
    /// <summary>For the main button of a screen.</summary>
    public static readonly ButtonLook Go = Of("#FFE256", "#FFA61F", "#BD5F14", "#FFF6C4", "#7A3708");

    /// <summary>For buttons that buy, improve or take something, and for "yes".</summary>
    public static readonly ButtonLook Pay = Of("#7FE667", "#2FAE58", "#1A7040", "#C8FFB8", "#0F4A2C");

    /// <summary>Mostly for prices in gems.</summary>
    public static readonly ButtonLook Gems = Of("#74F1FF", "#1F9FE2", "#14639C", "#D4FCFF", "#0B4274");

    /// <summary>For ordinary buttons, such as those that open other screens, and for the chosen tab.</summary>
    public static readonly ButtonLook Plain = Of("#7D93FF", "#4A5FE0", "#2B3796", "#BCCAFF", "#1D2668");

    public static readonly ButtonLook Quiet = Of("#5663B8", "#3A4590", "#232B66", "#8B9BF5", "#1A2056");

    public static readonly ButtonLook Close = Of("#FF8A78", "#E23A4C", "#9C1F38", "#FFC6BC", "#6A1028");

    /// <summary>For buttons that are of no use now, for example because something is locked or too expensive.</summary>
    public static readonly ButtonLook Off = Of("#8D95BD", "#666E9C", "#434A74", "#B4BBDD", "#333A60");

    static ButtonLook Of(string top, string foot, string lip, string edge, string line) =>
        new(Color.Hex(top), Color.Hex(foot), Color.Hex(lip), Color.Hex(edge), Color.Hex(line));
}
