namespace Game;

public abstract partial class CardPopup
{
    public CanvasGroup popup;

    public Button closeButton;

    protected virtual Rect? Picture => null;

    /// <summary>Describes a popup: a large card on a darkened background. <paramref name="build"/> adds the card's content.</summary>
    protected static Template<T> Card<T>(Action<T, Rect> build) where T : CardPopup, new() => Recipe.Of<T>((card, root) =>
    {
        root.Dim().Object.Add<ClickBeside>();
        var window = root.Child().Stretch();
        window.FillsWindow = true;
        var size = window.Child("Size").Object.Add<CardSize>();
        var face = size.Rect.Panel(Theme.PopupCorner).Stretch();
        card.popup = face.Object.Add<CanvasGroup>();
        build(card, face);
        size.picture = card.Picture;
        card.closeButton = face.CloseButton(card.OnCloseButton);
    });
}
