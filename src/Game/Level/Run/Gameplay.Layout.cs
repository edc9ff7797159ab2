namespace Game;

public sealed partial class Gameplay
{
    public WeaponSelection weaponSelection;

    public static readonly Template<Gameplay> Template = Recipe.Of<Gameplay>((hud, root) =>
    {
        root.FillsWindow = true;
        hud.weaponSelection = WeaponSelection.AddTo(root);
    });
}
