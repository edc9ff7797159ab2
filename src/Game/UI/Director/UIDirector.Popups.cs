namespace Game;

// Popups wait in a queue. The first one is shown.
public abstract partial class UIDirector
{
    readonly List<UIPopup> livePopups = [];
    readonly List<PopupQueueEntry> popupQueue = [];

    /// <summary>Covers the screen while the first popup waits for rewards that are still flying to their counters. A press opens the popup.</summary>
    SceneObject? cover;

    readonly record struct PopupQueueEntry(UIPopup popup, bool withAnimation, bool hideOthers, bool waitsForRewards = false);

    /// <summary>Whether rewards are flying to their counters.</summary>
    public virtual bool IsEarning => false;

    /// <summary>Raised when the queue of popups changes, with its new length.</summary>
    public event Action<int>? OnPopupQueueUpdate;

    /// <summary>Returns the popup of this type, or null if it has not been created yet.</summary>
    public T? GetLivePopup<T>() where T : UIPopup => First<UIPopup, T>(livePopups);

    /// <summary>Returns the popup of this type, and creates it if necessary. Returns null if the scene has no such popup.</summary>
    public T? GetPopup<T>() where T : UIPopup
    {
        if (GetLivePopup<T>() is { } live) return live;
        if (popups.Find(template => template.ComponentType.IsAssignableTo(typeof(T))) is not { } found) return null;
        var popup = found.Create(Object).Get<T>()!;
        livePopups.Add(popup);
        popup.Setup(this);
        popup.Hide(withAnimation: false);
        return popup;
    }

    /// <summary>
    /// Shows a popup when all earlier ones are closed and no rewards are flying. Use this if the player has not asked for the popup.
    /// </summary>
    public void AppendPopup<T>(bool withAnimation = true, bool hideOthers = true) where T : UIPopup
    {
        if (GetPopup<T>() is not { } popup || IsPopupInQueue(popup)) return;
        popup.IsAsked = false;
        popupQueue.Add(new(popup, withAnimation, hideOthers, waitsForRewards: true));
        OnPopupQueueChange();
        OnEnterNonPopover?.Invoke();
    }

    /// <summary>Shows a popup immediately. Use this if the player has asked for the popup.</summary>
    public void PrependPopup<T>(bool withAnimation = true, bool hideOthers = true) where T : UIPopup
    {
        if (GetPopup<T>() is not { } popup) return;
        popup.IsAsked = true;
        if (GetQueueIndex(popup) is >= 0 and var index) popupQueue.RemoveAt(index);
        popupQueue.Insert(0, new(popup, withAnimation, hideOthers));
        OnPopupQueueChange();
        OnEnterNonPopover?.Invoke();
    }

    public bool IsPopupInQueue<T>() where T : UIPopup => GetLivePopup<T>() is { } popup && IsPopupInQueue(popup);

    public bool IsPopupInQueue(UIPopup popup) => GetQueueIndex(popup) >= 0;

    public bool IsPopupFirst<T>() where T : UIPopup => GetLivePopup<T>() is { } popup && GetQueueIndex(popup) == 0;

    /// <summary>Returns the number of popups that are open or wait in the queue.</summary>
    public int GetOpenPopupCount() => popupQueue.Count;

    public void OnPopupClose(UIPopup popup)
    {
        if (popupQueue.Count == 0) return;
        popupQueue.RemoveAll(entry => entry.popup == popup);
        OnPopupQueueChange();
    }

    public void CloseAllPopups(bool withAnimation)
    {
        for (var i = 0; i < livePopups.Count; i++)
            if (IsPopupInQueue(livePopups[i]) || livePopups[i].IsInteractable) livePopups[i].Hide(withAnimation);
    }

    void OnPopupQueueChange()
    {
        OnPopupQueueUpdate?.Invoke(popupQueue.Count);
        ShowFirstPopup();
    }

    void ShowFirstPopup()
    {
        var isWaiting = IsEarning && popupQueue is [{ waitsForRewards: true, popup.IsInteractable: false }, ..];
        SetCovered(isWaiting);
        if (isWaiting || popupQueue.Count == 0) return;
        var head = popupQueue[0];
        if (head.hideOthers)
            foreach (var other in popupQueue.ToArray())
                if (other.popup != head.popup) other.popup.Hide(withAnimation: false, notifyDirector: false);
        if (head.popup.IsInteractable) head.popup.EnterView();
        else head.popup.Show(head.withAnimation);
    }

    void SetCovered(bool isCovered)
    {
        if (isCovered == (cover is { Active: true })) return;
        if (cover == null)
        {
            var window = this.Rect.Cover();
            window.FillsWindow = true;
            window.Object.Add<Image>().Color = Color.Clear;
            window.Object.Add<Button>().Calls(StopWaiting);
            window.Object.Add<GoKey>();
            cover = window.Object;
        }
        cover.Active = isCovered;
        cover.MoveToFront();
    }

    void StopWaiting()
    {
        popupQueue[0] = popupQueue[0] with { waitsForRewards = false };
        ShowFirstPopup();
    }

    int GetQueueIndex(UIPopup popup) => popupQueue.FindIndex(entry => entry.popup == popup);
}
