namespace Game;

/// <summary>A picture, a title and a text, for news, announcements and help.</summary>
public sealed class NewsEntry
{
    /// <summary>A number above 0 that identifies the announcement, so that the player sees it only once.</summary>
    public int id;
    public string? title, message;

    /// <summary>The name of the model that is shown as the picture. Null shows an envelope.</summary>
    public string? icon;
}

public sealed class NewsItem : Component
{
    const float IconSize = 190;
    const string Letter = "News";

    public Image picture = null!;
    public Label title = null!;
    public Label content = null!;

    public static readonly Template<NewsItem> Template = Recipe.Of<NewsItem>(static (item, root) =>
    {
        var line = root.Object.Add<RowLayout>();
        (line.Gap, line.Padding) = (36, new(30, 26));
        root.Object.Add<WellFace>().Corner = Theme.CellCorner;
        item.picture = root.Icon(null, IconSize);
        var words = root.Column(gap: 10, Align.Left).Filled().Grow();
        item.title = words.Label(TextLook.Number.Left);
        item.content = words.Label(TextLook.Text.Left with { Color = Theme.Quiet });
    });

    public void Setup(NewsEntry entry)
    {
        // A server may name unknown models.
        picture.Icon = Icon.Of(entry.icon is { } known && GameModels.All.Has(known) ? known : Letter);
        (title.Text, content.Text) = (entry.title ?? "", entry.message ?? "");
    }
}
