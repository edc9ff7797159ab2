/*
 * Builds the card with the names and the row for the stage cells, and apart from it the large
 * tilted title that is stamped on the screen. The card lies on a GivesWay layer and fades when it
 * covers something, while the title hangs directly on the root and is faded by its own
 * CanvasGroup. The row starts empty, and Init fills it.
 */
namespace Game;

public sealed partial class HeaderLevel
{
    const float Width = 1060, SideMargin = 52, StampTop = 640, StampTilt = 3;

    public Label worldLabel;
    public Label labelLevel;
    public Rect stageCellParent;

    /// <summary>Shows the title of an operation for a moment.</summary>
    public CanvasGroup operationAnimation;
    public Label operationTitle;

    public static readonly Template<HeaderLevel> Template = Recipe.Of<HeaderLevel>((header, root) =>
    {
        root.FillsWindow = true;
        // In a narrow window the header is at the left, away from the pause button.
        var card = GivesWay.AddLayer(root, static layer => layer.Column(gap: 18).Sized(Width, 0).Padded(SideMargin, 30).Fit(Theme.WideWindow,
            wide: static rect => rect.Pin(Align.Top, 0, Theme.WindowMargin),
            narrow: static rect => rect.Pin(Align.TopLeft, Theme.WindowMargin, Theme.WindowMargin)));
        card.Object.Add<PanelFace>();
        // Both rows are as wide as the card without its side margins: 1060 - 2 * 52 = 956.
        var names = card.Row(gap: 30).Sized(Width - 2 * SideMargin, 90);
        header.worldLabel = names.Label(TextLook.Button.Left with { Size = 74, LeastSize = 50 });
        header.worldLabel.Rect.Grow();
        header.labelLevel = names.Label(TextLook.QuietText);
        header.stageCellParent = card.Row(gap: 22).Sized(Width - 2 * SideMargin, 0);
        header.stageCellParent.Get<RowLayout>()!.Spreads = true;

        header.operationTitle = root.Label(TextLook.ScreenTitle with { Size = 230 });
        header.operationTitle.TakesPointer = false;
        header.operationTitle.Rect.Pin(Align.Top, 0, StampTop).Wide(Theme.WindowMargin);
        header.operationTitle.Object.LocalEulerAngles = new(0, 0, StampTilt);
        header.operationAnimation = header.operationTitle.Object.Add<CanvasGroup>();
        // Stays inactive until LevelController_OnFirstStageLoaded stamps it, and becomes inactive
        // again afterwards.
        header.operationTitle.Object.Active = false;
    });
}
