/*
 * Lists the news items from a JSON catalogue and keeps a saved flag that tells whether the player
 * has yet to see them. EnsureInitialized loads the flag and registers for version changes,
 * MarkNewVersion raises it, and Show lowers it again. The data must be loaded before Show runs, by
 * OnSetup or by an earlier call of EnsureInitialized.
 */
namespace Game;

/// <summary>What is new in this version of the game. Opens from a button on the home page.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class NewsPopup : DialogPopup
{
    public const string KEY = "NEWS_STORAGE";

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>True from an update until the player opens the news.</summary>
        public bool newVersion;
    }

    public Rect layout = null!;
    public Button kitButton = null!;

    Data? data;

    public static readonly Template<NewsPopup> Template = Dialog<NewsPopup>(static (popup, card) =>
    {
        card.Title("whats_new");
        popup.layout = card.Column().Filled();
        popup.kitButton = card.Button("news_kit", popup.OnGotoInventory, height: 180);
        card.CloseButton(popup.OnCloseButton);
        popup.scaleLaterObjects = [popup.kitButton.Rect];
    }, Theme.PopupWidth);

    protected override void OnSetup()
    {
        EnsureInitialized();
        layout.ShowCells(ContentLibrary.Game.One<News>().items, NewsItem.Template, static (item, news) =>
            item.Setup(new() { icon = news.icon, title = LocalizedUIText.GetString(news.titleKey),
                message = LocalizedUIText.GetString(news.messageKey) }));
    }

    /// <summary>
    /// Can be called repeatedly, because later calls return at the first line and so register no
    /// second callback.
    /// </summary>
    public void EnsureInitialized()
    {
        if (data != null) return;
        data = GameStorage.LoadOrNew<Data>();
        // A flag that is still raised needs no callback, which would merely raise it again. The
        // data is assigned first, because MarkNewVersion uses it without a null check.
        if (!data.newVersion) Versioneer.RegisterUpdateAnyVersion(KEY, MarkNewVersion);
    }

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        SceneReferences.MenuSounds.whatsNewPupup?.Play();
        data!.newVersion = false;
        GameStorage.Save(data);
    }

    public void OnCloseButton() => Hide(withAnimation: true);

    public void OnGotoInventory()
    {
        Hide(withAnimation: true);
        director.GetPanel<MenuViewer>()!.EnterView<MenuViewInventory>(animated: true);
    }

    void MarkNewVersion()
    {
        data!.newVersion = true;
        GameStorage.Save(data);
    }
}

[ContentOf("catalogues/news.json")]
public sealed class News
{
    public List<Item> items = [];

    public sealed class Item
    {
        public string icon = "";
        [TextKey] public string titleKey = "";
        [TextKey] public string messageKey = "";
    }
}
