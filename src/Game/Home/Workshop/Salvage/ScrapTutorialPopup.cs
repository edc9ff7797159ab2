namespace Game;

/// <summary>Explains the shredder once, and leads to it.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class ScrapTutorialPopup : DialogPopup
{
    public const string Shown = "SCRAP_TUTORIAL_POPUP_SHOWN";

    // The popup comes when AfterLevel is completed, but BeforeLevel is not. Both are levels of the first world, counted from 0.
    const int AfterLevel = 7, BeforeLevel = 9;

    const float PictureSize = 280;

    public LateButton salvage = null!;

    public static readonly Template<ScrapTutorialPopup> Template = Dialog<ScrapTutorialPopup>((popup, card) =>
    {
        card.Title("scrap_tutorial_title");
        var way = card.Row(gap: 36);
        way.Icon(Icon.OfWeapon("Berretta"), PictureSize);
        way.Sign(Sign.Right, 70);
        way.Icon(Icon.Of("Scrap_PISTOL"), PictureSize * 0.8f);
        way.Sign(Sign.Right, 70);
        way.Icon(Icon.Of("Better"), PictureSize * 0.7f);
        card.Text("scrap_tutorial_explanation", TextLook.Text);
        popup.salvage = card.Part(LateButton.TemplateFor("scrap_tutorial_go", popup.OnSalvageButton));
        popup.scaleLaterObjects = [way];
    });

    public static bool ShouldShow()
    {
        if (PopupShowCounter.WasShown(Shown)) return false;
        var progress = WorldController.GetWorldProgress(WorldType.CITY);
        if (!progress.IsLevelIndexCompleted(BeforeLevel)) return progress.IsLevelIndexCompleted(AfterLevel);
        // The player is too far in the game for this explanation. Mark the popup as shown, so that it never comes.
        PopupShowCounter.Increment(Shown);
        return false;
    }

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        PopupShowCounter.Increment(Shown);
        SceneReferences.MenuSounds.defaultPopup?.Play();
    }

    public override void ShowAnimation(bool withAnimation)
    {
        base.ShowAnimation(withAnimation);
        salvage.Come(withAnimation);
    }

    public void OnSalvageButton()
    {
        director.EnterPanel<InventoryScrapPanel>();
        Hide(withAnimation: true);
    }
}
