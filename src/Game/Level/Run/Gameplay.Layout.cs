namespace Game;

public sealed partial class Gameplay
{
    public WeaponSelection weaponSelection;
    public AgentPlate agentPlate;

    public static readonly Template<Gameplay> Template = Recipe.Of<Gameplay>((hud, root) =>
    {
        root.FillsWindow = true;
        hud.agentPlate = AgentPlate.AddTo(root);
        hud.weaponSelection = WeaponSelection.AddTo(root);
    });
}
