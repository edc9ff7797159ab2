namespace Game;

/// <summary>A card that covers all screens and takes all input, such as an ad.</summary>
public abstract class ServiceCard : Component
{
    /// <summary>The card is drawn in front of the loading screens.</summary>
    const int CanvasOrder = 2200;

    const float Width = 1180;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public ServiceCard? shown;
    }

    public CanvasGroup background = null!;

    readonly TaskCompletionSource<bool> answer = new();

    public static ServiceCard? Shown => state.Value.shown;

    /// <param name="build">adds the content, from top to bottom</param>
    protected static Template<T> Card<T>(Action<T, Rect> build, float width = Width) where T : ServiceCard, new() => new(typeof(T).Name, () =>
    {
        var canvas = Canvas.Build(typeof(T).Name, CanvasOrder);
        var card = canvas.Add<T>();
        var root = canvas.Get<Rect>()!;
        card.background = root.Dim(0.92f);
        // Without this, Escape could close a screen behind the card.
        root.BackKey(static () => { });
        var face = root.Column(gap: 50).Sized(width, 0).Padded(60, 84);
        face.Object.Add<PanelFace>().Corner = Theme.PopupCorner;
        build(card, face);
        canvas.Add<KeyFocus>();
        Recipe.NameElements(card);
        return canvas;
    });

    /// <summary>Closes the open card, if there is one. Its <see cref="Ask"/> then returns false.</summary>
    public static void Close() => Shown?.End(false);

    /// <summary>Shows the card as soon as no other card is open.</summary>
    /// <returns>the value given to <see cref="End"/></returns>
    protected async Task<bool> Ask()
    {
        while (Shown != null) await Wait.Until(static () => Shown == null);
        state.Value.shown = this;
        Scenes.Keep(Object);
        Object.Wake();
        return await answer.Task;
    }

    protected void End(bool yes)
    {
        state.Value.shown = null;
        Object.Destroy();
        answer.TrySetResult(yes);
    }
}
