/*
 * Turns a click on the roof scene into an action. PointerClicked goes through the list of things
 * in order, projects each one's middle onto the screen and lets the first whose circle holds the
 * pointer answer. The answer clicks a menu tile, brings up the agent panel or plays a sound. One
 * click gets at most one answer, so the order of the list decides between circles that overlap.
 */
namespace Game;

/// <summary>Makes people and things on the roof clickable. For example, the vending machine opens the shop.</summary>
public sealed class RoofDoors : Component, IPointerClick
{
    const float Nod = 0.07f, NodSeconds = 0.4f;
    const int NodsPerSecond = 5;

    /// <param name="Radius">the radius of the clickable circle around the thing's middle, in metres</param>
    readonly record struct Thing(string Name, float MiddleHeight, float Radius, Action Answer);

    public bool onlyAgents;

    /// <summary>The people and things that can be clicked, with the nearest to the camera first.</summary>
    static readonly IReadOnlyList<Thing> things =
    [
        new("Cat", 0.4f, 0.5f, static () => ContentLibrary.Game.Get<SoundEffect>("Miaow")!.Play()),
        new("PhoneCrate", 0.85f, 0.5f, static () => Open(MenuTile.MenuTileType.OPERATIONS)),
        Agent(AgentId.SCIENTIST), Agent(AgentId.COWBOY), Agent(AgentId.WINTER),
        new("WeaponWall", 1.5f, 1.2f, static () => Open(MenuTile.MenuTileType.INVENTORY)),
        new("VendingMachine", 1.1f, 0.8f, static () => Open(MenuTile.MenuTileType.SHOP)),
    ];

    public void PointerClicked(PointerGesture gesture)
    {
        if (SceneReferences.RoofStage is not { } roof || Camera.Main is not { } eye) return;
        // Only direct children of these two objects are searched, so a thing nested deeper does
        // not react.
        List<SceneObject> onRoof = [.. roof.Object.Children, .. roof.usual.Children];
        foreach (var thing in things)
        {
            // A thing counts as an agent if its name is also the name of an AgentId value, which
            // holds for those built by Agent because they use id.ToString().
            if (onlyAgents && !Enum.IsDefined(typeof(AgentId), thing.Name)) continue;
            if (onRoof.Find(one => one.Name == thing.Name) is not { ActiveInTree: true } there) continue;
            var middle = there.Position + new Vector3(0, thing.MiddleHeight, 0);
            // The second point lies one radius to the camera's right, so the gap between the two
            // on screen is the radius in pixels at that depth. With x at 400 and 460, clicks up to
            // 60 pixels from the middle count.
            var (seen, side) = (eye.WorldToScreen(middle), eye.WorldToScreen(middle + eye.Object.Right * thing.Radius));
            if (Vector2.Distance(new(seen.X, seen.Y), gesture.Position) > MathF.Abs(side.X - seen.X)) continue;
            there.PunchScale(new(Nod), NodSeconds, NodsPerSecond).RealTime();
            thing.Answer();
            return;
        }
    }

    static void Open(MenuTile.MenuTileType page) => SceneReferences.UIDirector!.GetPanel<MenuViewer>()!.tileLayout.GetTile(page)?.OnClick();

    static Thing Agent(AgentId id) => new(id.ToString(), 1.2f, 0.6f, () =>
    {
        var agents = SceneReferences.UIDirector!.GetPanel<MenuAgentPanel>()!;
        // The panel is entered only if it is not yet visible, and before the agent is called.
        if (!agents.IsVisible) SceneReferences.UIDirector!.EnterPanel<MenuAgentPanel>();
        agents.CallFromRoof(id);
    });
}
