namespace Game;

// The popups and their queue. The first popup of the queue is shown.
public abstract partial class UIDirector
{
    readonly List<UIPopup> livePopups = [];
    readonly List<PopupQueueEntry> popupQueue = [];

    /// <summary>Blocks all presses while the first popup waits for flying rewards.</summary>
    SceneObject? cover;

    /// <param name="hideOthers">whether the other popups of the queue are hidden while this popup is the first</param>
    /// <param name="isPatient">whether the popup waits until all rewards have flown to their counters</param>
    readonly record struct PopupQueueEntry(UIPopup popup, bool withAnimation, bool hideOthers, bool isPatient = false);

    /// <summary>Whether rewards are still flying to their counters.</summary>
    public virtual bool IsEarning => false;

    /// <summary>Raised with the length of the queue whenever the queue changes.</summary>
    public event Action<int>? OnPopupQueueUpdate;

    /// <summary>Null if the popup has not been made yet.</summary>
    public T? GetLivePopup<T>() where T : UIPopup => First<UIPopup, T>(livePopups);

    /// <summary>The popup is made on first use. Null if the scene does not know this kind of popup.</summary>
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
    /// Puts a popup at the end of the queue, unless it is already there. The popup waits until all rewards have flown to their counters. Used for
    /// popups that the player has not asked for.
    /// </summary>
    public void AppendPopup<T>(bool withAnimation, bool hideOthers) where T : UIPopup
    {
        if (GetPopup<T>() is not { } popup || IsPopupInQueue(popup)) return;
        popupQueue.Add(new(popup, withAnimation, hideOthers, isPatient: true));
        OnPopupQueueChange();
        OnEnterNonPopover?.Invoke();
    }

    /// <summary>Puts a popup at the head of the queue, before the popup that is shown now.</summary>
    public void PrependPopup<T>(bool withAnimation, bool hideOthers) where T : UIPopup
    {
        if (GetPopup<T>() is not { } popup) return;
        if (GetQueueIndex(popup) is >= 0 and var index) popupQueue.RemoveAt(index);
        popupQueue.Insert(0, new(popup, withAnimation, hideOthers));
        OnPopupQueueChange();
        OnEnterNonPopover?.Invoke();
    }

    public bool IsPopupInQueue<T>() where T : UIPopup => GetLivePopup<T>() is { } popup && IsPopupInQueue(popup);

    public bool IsPopupInQueue(UIPopup popup) => GetQueueIndex(popup) >= 0;

    public bool IsPopupFirst<T>() where T : UIPopup => GetLivePopup<T>() is { } popup && GetQueueIndex(popup) == 0;

    /// <summary>How many popups are in the queue, shown or waiting.</summary>
    public int GetOpenPopupCount() => popupQueue.Count;

    /// <summary>Called by a popup that has closed. Then the next popup is shown.</summary>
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
        var isWaiting = IsEarning && popupQueue is [{ isPatient: true, popup.IsInteractable: false }, ..];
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
            cover = window.Object;
        }
        cover.Active = isCovered;
        cover.MoveToFront();
    }

    int GetQueueIndex(UIPopup popup) => popupQueue.FindIndex(entry => entry.popup == popup);
}
