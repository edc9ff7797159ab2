namespace Game;

/// <summary>The content of the end screen for one kind of run.</summary>
public abstract partial class EndScreen : Component
{
    const float DimSeconds = 0.35f, TitleDrop = 150, TitleSeconds = 0.4f, TitleFade = 0.3f, ButtonSeconds = 0.275f;

    /// <summary>Seconds until the title has appeared.</summary>
    protected const float TitleStands = 0.6f;

    public CanvasGroup background = null!;
    public CanvasGroup rectTitle = null!;

    protected EndPanel owner = null!;

    /// <summary>Called before the fight.</summary>
    public virtual void Attach(EndPanel panel)
    {
        owner = panel;
        (gainsExperience, gainsStars) = (Account.GetLevel() < Account.GetMaxLevel(), !PassController.IsMaxLevel());
    }

    public abstract void Setup();

    protected void ShowTitle()
    {
        background.Alpha = 0;
        background.FadeTo(1, DimSeconds).RealTime();
        var place = rectTitle.Rect.AnchoredPosition;
        rectTitle.Rect.AnchoredPosition = place + new Vector2(0, TitleDrop);
        rectTitle.Rect.AnchorTo(place, TitleSeconds).With(Ease.OutBack).RealTime();
        rectTitle.Alpha = 0;
        rectTitle.FadeTo(1, TitleFade).RealTime();
    }

    protected static void SpringIn(Component part, float after = 0, float seconds = ButtonSeconds)
    {
        part.Object.Active = true;
        part.Object.GrowIn(seconds, after);
    }

    /// <summary>Returns one of ten sentences about the end of the run.</summary>
    /// <param name="ending">the start of the text keys: "victory" or "defeat"</param>
    protected static string Comment(string ending)
    {
        const int number = 10;
        return LocalizedUIText.GetString($"{ending}_{VariedTexts.Next(ending, number)}");
    }
}
