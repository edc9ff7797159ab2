namespace Game;

public sealed partial class Gameplay
{
    public static readonly Template<Gameplay> Template = Recipe.Of<Gameplay>((hud, root) => root.FillsWindow = true);
}
