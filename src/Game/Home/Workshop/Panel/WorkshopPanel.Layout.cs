/*
 * Builds the workshop panel's tree: the screen title, the level card, the two main views, the exit
 * button and the views that open on top. The template only creates and places them; OnSetup in the
 * other half of the class connects them, and RefreshLevel fills the level card.
 */
namespace Game;

public sealed partial class WorkshopPanel
{
    // Distances from the canvas's top.
    internal const float TitleTop = 160, CardsTop = 430;

    internal const float CardWidth = 470, NarrowCardWidth = 404, CardPadding = 30;

    const float LevelUpSwell = 0.12f, LevelUpSeconds = 0.5f;

    public Label labelScreen;

    public Rect levelCard;
    public Label labelTitle;
    public Label labelProgressAmount;
    public FillBar fillProgress;

    public WorkshopViewRecipes viewRecipes;
    public WorkshopViewCrafting viewCraft;

    // These views open in front of the others.
    public WorkshopViewSelect viewSelect;
    public WorkshopViewFinishedCraft viewFinishedCraft;
    public WorkshopViewCraftInfo viewCraftInfo;

    /// <summary>
    /// The order of the parts matters: the select, result and info views are added last so that
    /// they lie over the recipe views and the exit button.
    /// </summary>
    public static readonly Template<WorkshopPanel> Template = Recipe.Of<WorkshopPanel>((panel, root) =>
    {
        panel.labelScreen = root.Label(TextLook.ScreenTitle);
        panel.labelScreen.Rect.Pin(Align.Top, 0, TitleTop).Wide(Theme.WindowMargin);
        panel.AddLevel(root.Column(gap: 14).Padded(CardPadding, 20).Filled());
        panel.viewRecipes = root.Part(WorkshopViewRecipes.Template);
        panel.viewCraft = root.Part(WorkshopViewCrafting.Template);
        panel.exitButton = root.Foot().WayBack(panel.OnExitButton);
        panel.viewSelect = root.Part(WorkshopViewSelect.Template);
        panel.viewFinishedCraft = root.Part(WorkshopViewFinishedCraft.Template);
        panel.viewCraftInfo = root.Part(WorkshopViewCraftInfo.Template);
    });

    void AddLevel(Rect card)
    {
        levelCard = card;
        card.Object.Add<PanelFace>();
        labelTitle = card.Label(TextLook.Number with { Size = 64, LeastSize = 36 });
        fillProgress = card.Bar(1, 74, Theme.ExperienceTop, Theme.ExperienceFoot);
        labelProgressAmount = fillProgress.Rect.Label(TextLook.Small with { Size = 50, Outline = 0.14f, LeastSize = 40 });
        // Only the width depends on the window: 470 in a wide one and 404 in a narrow one.
        card.Pin(Align.TopLeft, Theme.WindowMargin, CardsTop)
            .Fit(Theme.WideWindow, wide: static rect => rect.Sized(CardWidth, 0), narrow: static rect => rect.Sized(NarrowCardWidth, 0));
    }

    void LevelUp()
    {
        Sounds.levelUpPupup?.Play();
        // When several levels are gained in a row, the next call comes after 0.45 seconds, while
        // the last swell still has 0.05 of its 0.5 to run. Without this reset the card could keep
        // a swollen scale as its resting size.
        levelCard.Object.LocalScale = new(1);
        levelCard.PunchScale(LevelUpSwell, LevelUpSeconds, swingsPerSecond: 4).RealTime();
    }
}
