/*
 * Checks that each usable, sufficiently opaque button does something and can be reached by the
 * pointer. FindCover probes a grid of points and asks InterfaceEvents what a click there would
 * hit.
 */
namespace Screens;

sealed partial class ScreenCheck
{
    const int PointsAcross = 5;

    void LookAtButtons()
    {
        foreach (var button in Scenes.Active.FindAll<Selectable>())
        {
            if (!button.IsUsable || CanvasGroup.AlphaOf(button.Object) < LeastCoveringAlpha) continue;
            if (button is Button { HasCalls: false }) faults.Add($"{Name(button)} does nothing");
            if (FindCover(button) is { } cover) faults.Add($"{Name(button)} lies under {Name(cover)}");
        }
    }

    /// <summary>
    /// Returns an element that covers a part of the button.
    /// Returns null if the button is completely free, or completely covered, for example by a popup.
    /// </summary>
    Component? FindCover(Selectable button)
    {
        var (rect, view) = (button.Rect, button.GetInParents<ScrollView>()?.View);
        // A button without a graphic gets 0, the lowest place in the drawing order.
        var ownOrder = button.GetInChildren<Graphic>() is { } face ? drawOrder.GetValueOrDefault(face.Object) : 0;
        var (isReached, cover) = (false, (Component?)null);
        for (var point = 0; point < PointsAcross * PointsAcross; point++)
        {
            // Probes the middle of each grid cell: point 7 is column 2, row 1, so its share is
            // (0.5, 0.3).
            var share = (new Vector2(point % PointsAcross, point / PointsAcross) + new Vector2(0.5f)) / PointsAcross;
            var place = rect.ToScreen(rect.Min + share * rect.Size);
            if (view?.Contains(place) == false || InterfaceEvents.ElementAt(place) is not { } hit || MayCoverOthers(hit)) continue;
            // Something drawn before the button is no cover, even if it takes the click.
            if (hit.GetInParents<Selectable>() == button) isReached = true;
            else if (drawOrder[hit] > ownOrder) cover = hit.GetInParents<Selectable>() ?? hit.Get<Component>();
        }
        return isReached ? cover : null;
    }
}
