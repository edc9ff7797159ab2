/*
 * Gives the workshop's popup cards their frame and their way of appearing. A subclass makes its
 * template with Card, whose build delegate fills the column, and the card stays inactive until
 * Show fades the background in and springs the popup up. Hide only deactivates, so a subclass with
 * state to drop overrides it.
 */
namespace Game;

public abstract class WorkshopCard : Component
{
    const float DimSeconds = 0.25f, SpringSeconds = 0.5f, CardDelay = 0.1f, Padding = 64;

    public CanvasGroup background = null!;

    public Rect popup = null!;

    public void Show()
    {
        Object.Active = true;
        Tween.Kill(background);
        background.Alpha = 0;
        background.FadeTo(1, DimSeconds).RealTime();
        popup.Object.GrowIn(SpringSeconds, CardDelay).With(Theme.Spring);
        SceneReferences.MenuSounds.craftViewSelectPopup?.Play();
    }

    public virtual void Hide() => Object.Active = false;

    protected static Template<T> Card<T>(Action<T, Rect> build, float width) where T : WorkshopCard, new() => Recipe.Of<T>((view, root) =>
    {
        // The card covers the menu's header too.
        root.Object.Add<OwnOrder>();
        view.background = root.Dim();
        view.background.Object.Add<ClickBeside>();
        view.popup = root.Column(gap: 44).Sized(width, 0).Padded(Padding, Padding);
        view.popup.Object.Add<PanelFace>().Corner = Theme.PopupCorner;
        build(view, view.popup);
        // Hide is virtual, so the close button also runs a subclass's override.
        view.popup.CloseButton(view.Hide);
        root.Object.Active = false;
    });
}
