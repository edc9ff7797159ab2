/*
 * Shows one unlocked feature as an icon, a title and, if there is room, an explanation. Template
 * builds the parts, Setup fills them from a feature, and Fit arranges them whenever the root's
 * size changes, so Setup leaves the layout alone.
 */
namespace Game;

/// <summary>Announces a part of the game that has just opened.</summary>
public sealed class UnlockedFeatureCell : Component
{
    const float Height = 370, IconSize = 330, SmallIconSize = 230, Gap = 24;
    const float LeastWidthForExplanation = 900;

    public Image icon = null!;
    public Label title = null!;
    public Label explanation = null!;

    public static readonly Template<UnlockedFeatureCell> Template = Recipe.Of<UnlockedFeatureCell>((cell, root) =>
    {
        root.Sized(0, Height).Grow();
        root.Ground(Theme.FeatureTop, Theme.FeatureFoot, Theme.PanelCorner).Edged(Color.White.WithAlpha(0.8f), 6);
        cell.icon = root.Icon(null, IconSize);
        cell.icon.Rect.Pin(Align.Left, Gap, 0);
        cell.title = root.Label(TextLook.Button with { Size = 130, LeastSize = 36, Align = Align.Left });
        // Fit stretches the label, so its own content fit stays off.
        cell.title.Get<ContentFit>()!.IsEnabled = false;
        cell.explanation = root.Label(TextLook.Text.Left);
        cell.explanation.Get<ContentFit>()!.IsEnabled = false;
        root.SizeChanged += cell.Fit;
        root.NewTag();
    });

    public void Setup(UnlockedFeature feature)
    {
        icon.Icon = Icon.Of(feature.Look);
        title.Text = LocalizedUIText.GetString(feature.Key);
        explanation.Text = LocalizedUIText.GetString($"{feature.Key}_explanation");
    }

    void Fit()
    {
        var explains = this.Rect.Width >= LeastWidthForExplanation;
        var size = explains ? IconSize : SmallIconSize;
        icon.Rect.Sized(size, size);
        explanation.Object.Active = explains;
        // With an explanation the texts start at 330 + 2 * 24 = 378. Without one they start at
        // 278, and the title takes the whole height between the gaps.
        title.Rect.Stretch(left: size + 2 * Gap, right: Gap, top: explains ? 60 : Gap, bottom: explains ? 160 : Gap);
        explanation.Rect.Stretch(left: size + 2 * Gap, right: Gap, top: 220, bottom: 40);
    }
}
