namespace Game;

/// <summary>The card of a piece of gear: its values and its bonuses.</summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class MenuGearPopup : CardPopup
{
    const float ValuesAppear = 0.2f, BonusesAppear = 0.3f;

    public static void Open(ItemGear gear)
    {
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<MenuGearPopup>() is not { } popup) return;
        SceneReferences.MenuSounds.openInfo?.Play(1);
        popup.Setup(gear);
        director.PrependPopup<MenuGearPopup>();
    }

    /// <summary>Fills the card once before the player opens it, because the first time is slow.</summary>
    protected override void OnSetup()
    {
        base.OnSetup();
        if (ItemController.Instance!.inventory.GetGear() is [var owned, ..]) Setup(owned);
    }

    public void Setup(ItemGear gear)
    {
        previewBlock.Setup(gear);
        statsBlock.Setup(gear);
        perksBlock.Setup(gear);
        workshopButton.Object.Active = Account.IsWorkshopUnlocked();
    }

    public void OnWorkshopButton()
    {
        Hide(withAnimation: true);
        WorkshopPanel.OpenAt(RecipeId.GEAR_DISSASSEMBLE);
    }

    public override void ShowAnimation(bool withAnimation)
    {
        base.ShowAnimation(withAnimation);
        if (!withAnimation) return;
        statsBlock.AnimateIn(ValuesAppear);
        perksBlock.AnimateIn(BonusesAppear);
    }
}
