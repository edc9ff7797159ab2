/*
 * Collects the announcements from the configuration and shows the unread ones together as cells.
 * ShouldShow answers whether there is anything new, and Show builds the cells and marks them as
 * seen before it calls the base dialog. Both work on one shared state, loaded on first use, which
 * holds the entries, the seen ids and the flag that keeps ShouldShow from asking for the popup
 * again.
 */
namespace Game;

/// <summary>A message from the makers to all players, shown once.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class GlobalAnnouncementPopup : DialogPopup
{
    public const string KEY = "GLOBAL_ANNOUNCEMENT_POPUP";

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public NewsEntry[]? entries;
        public Data data = new();
        public bool wasShown;
    }

    [StoredAs(KEY)]
    public sealed class Data
    {
        public List<int>? seenIndexes;
    }

    public Rect layout = null!;
    public Button closeButton = null!;

    public static readonly Template<GlobalAnnouncementPopup> Template = Dialog<GlobalAnnouncementPopup>(static (popup, card) =>
    {
        card.Title("announcement");
        popup.layout = card.Column().Filled();
        popup.closeButton = card.Button("read_it", popup.OnCloseButton, ButtonLook.Pay, height: 180);
        popup.closeButton.Rect.Sized(620, 0);
        popup.closeButton.Object.Add<AndroidBackButton>().dontPopOnPush = true;
        popup.closeButton.Object.Add<GoKey>();
        popup.scaleLaterObjects = [popup.closeButton.Rect];
    }, Theme.PopupWidth);

    public static bool ShouldShow()
    {
        EnsureLoaded();
        var known = state.Value;
        // Only an unseen id above 0 can open the popup. Entries with other ids merely come along
        // when it opens.
        return !known.wasShown && TutorialFlow.IsMainComplete() && Array.Exists(known.entries!, static entry => entry.id > 0 && !WasSeen(entry));
    }

    public override void Show(bool withAnimation)
    {
        BuildItems();
        base.Show(withAnimation);
        SceneReferences.MenuSounds.defaultPopup?.Play();
    }

    /// <summary>Loads the messages once. Messages that arrive later are shown after the next start of the game.</summary>
    static void EnsureLoaded()
    {
        var known = state.Value;
        if (known.entries != null) return;
        // Null elements are dropped here, since later code reads the id without a check.
        known.entries = [.. Utils.JsonWrap<NewsEntry>.FromJson(Corvane.gameConfig.global_announcement).Where(static entry => entry != null)];
        known.data = GameStorage.LoadOrNew<Data>();
        known.data.seenIndexes ??= [];
    }

    static bool WasSeen(NewsEntry entry) => state.Value.data.seenIndexes!.Contains(entry.id);

    void BuildItems()
    {
        EnsureLoaded();
        var known = state.Value;
        known.wasShown = true;
        // With ids 0, 3 and 5, and 3 already seen, the cells show 0 and 5, and only 5 is added to
        // the saved list. An id of 0 or below is not stored, so it appears whenever the popup is
        // built.
        var unread = Array.FindAll(known.entries!, static entry => entry.id <= 0 || !WasSeen(entry));
        layout.ShowCells(unread, NewsItem.Template, static (item, entry) => item.Setup(entry));
        known.data.seenIndexes!.AddRange(unread.Select(static entry => entry.id).Where(static id => id > 0));
        GameStorage.Save(known.data);
    }

    public void OnCloseButton() => Hide(withAnimation: true);
}
