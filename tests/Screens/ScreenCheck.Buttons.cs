namespace Screens;

sealed partial class ScreenCheck
{
    /// <summary>How many points of a button are tried in each direction.</summary>
    const int Touches = 5;

    void LookAtButtons()
    {
        foreach (var button in Scenes.Active.FindAll<Selectable>())
        {
            if (!button.IsUsable || CanvasGroup.AlphaOf(button.Object) < Covering) continue;
            if (button is Button { HasCalls: false }) faults.Add($"{Name(button)} does nothing");
            if (FindCover(button) is { } cover) faults.Add($"{Name(button)} lies under {Name(cover)}");
        }
    }

    /// <summary>Returns the element that covers part of the button. A fully covered button is fine, for example under a popup.</summary>
    Component? FindCover(Selectable button)
    {
        var (rect, view) = (button.Rect, button.GetInParents<ScrollView>()?.View);
        var own = button.GetInChildren<Graphic>() is { } face ? order.GetValueOrDefault(face.Object) : 0;
        var (isReached, cover) = (false, (Component?)null);
        for (var touch = 0; touch < Touches * Touches; touch++)
        {
            var share = (new Vector2(touch % Touches, touch / Touches) + new Vector2(0.5f)) / Touches;
            var place = rect.ToScreen(rect.Min + share * rect.Size);
            if (view?.Contains(place) == false || InterfaceEvents.ElementAt(place) is not { } hit || IsPassing(hit)) continue;
            if (hit.GetInParents<Selectable>() == button) isReached = true;
            // Only elements in front of the button count.
            else if (order[hit] > own) cover = hit.GetInParents<Selectable>() ?? hit.Get<Component>();
        }
        return isReached ? cover : null;
    }
}
