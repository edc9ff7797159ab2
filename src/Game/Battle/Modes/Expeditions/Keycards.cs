/*
 * Builds a row of keycard icons and fills it from ExpeditionController's count of attempts when
 * Show is called.
 */
namespace Game;

/// <summary>The player's keycards in a row, with an empty place for each missing card.</summary>
public sealed class Keycards : Component
{
    /// <summary>
    /// Shares of the size given to TemplateFor. With the gap of 0.18, each card takes up exactly
    /// one size: at 100, a card is 82 wide and the gap is 18.
    /// </summary>
    const float CardWidth = 0.82f, CardHeight = 0.62f;

    public static Template<Keycards> TemplateFor(float size) => Recipe.Of<Keycards>((cards, root) =>
    {
        root.Object.Add<RowLayout>().Gap = size * 0.18f;
        root.Object.Add<ContentFit>();
        cards.triesRemaining = root.Object.Add<UIElementFill>();
        cards.triesRemaining.FilledElement = Recipe.Of<Image>((image, rect) =>
        {
            rect.Sized(size * CardWidth, size * CardHeight);
            image.Color = Color.Clear;
            rect.Icon(Icon.Of("Keycard"), size);
        });
        cards.triesRemaining.EmptyElement = Recipe.Of<WellFace>((place, rect) =>
        {
            rect.Sized(size * CardWidth, size * CardHeight);
            place.Corner = size * 0.08f;
        });
    });

    public UIElementFill triesRemaining = null!;

    /// <summary>
    /// The row does not follow the count by itself, so call this again after the number of attempts
    /// changes.
    /// </summary>
    public void Show() => triesRemaining.SetFill(ExpeditionController.GetAttemptsLeft(), ExpeditionController.GetMaxAttempts());
}
