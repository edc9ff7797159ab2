namespace Game;

/// <summary>Asks the player to update the game, because the cloud save comes from a newer version. The popup can't be closed.</summary>
public sealed class UpdateVersionPopup : ServiceCard
{
    const float PictureSize = 420;

    public Button updateButton = null!;

    static readonly Template<UpdateVersionPopup> template = Card<UpdateVersionPopup>(static (popup, card) =>
    {
        card.Title("newer_version_needed");
        card.Icon(Icon.Of("OpenParcel"), PictureSize);
        card.Text("newer_version_explanation", TextLook.Text);
        popup.updateButton = card.GoButton("new_version_get", popup.OnUpdateButton);
        popup.updateButton.Rect.Sized(620, 0);
        popup.updateButton.Object.Active = InAppStore.Provider.HasUpdatePage;
    });

    public static bool IsShown => Scenes.Active.FindFirst<UpdateVersionPopup>() != null;

    public static void Open()
    {
        if (!IsShown) template.Create().Object.Wake();
    }

    public void OnUpdateButton() => InAppStore.Provider.ShowPage();
}
