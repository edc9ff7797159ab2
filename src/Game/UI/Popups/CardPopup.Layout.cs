namespace Game;

public abstract partial class CardPopup
{
    /// <summary>The counters stay in sight above the card, and below it a strip of what lies behind.</summary>
    const float Above = 196, Below = 100;

    const float LeastWideWindow = 1600, WideSides = 84, NarrowSides = 40;

    /// <summary>The card.</summary>
    public CanvasGroup popup;

    public Button closeButton;

    /// <summary>The recipe puts what it tells onto the card.</summary>
    protected static Template<T> Card<T>(Action<T, Rect> build) where T : CardPopup, new() => Recipe.Of<T>((card, root) =>
    {
        root.Dim();
        var face = root.Panel(Theme.PopupCorner).Fit(LeastWideWindow,
            wide: static rect => rect.Stretch(WideSides, WideSides, Above, Below),
            narrow: static rect => rect.Stretch(NarrowSides, NarrowSides, Above, Below));
        card.popup = face.Object.Add<CanvasGroup>();
        build(card, face);
        card.closeButton = face.CloseButton(card.OnCloseButton);
        card.closeButton.Object.Add<AndroidBackButton>().dontPopOnPush = true;
    });
}
