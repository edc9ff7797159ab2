/*
 * Builds the total and below it three boxes, for weapons, gear and the agent, each with a fixed
 * row of places. Fill later switches off the weapon and gear places that have no item.
 */
namespace Game;

public sealed partial class CPExplanationPopup
{
    /// <summary>
    /// Fill goes through the places, so these numbers also limit how many items it lists.
    /// </summary>
    const int MostWeapons = 4, GearPlaces = 4;
    const float Sides = 56, TitleSides = 130;

    public Label totalCpLabel;
    public List<PowerShare> weaponVisuals = [];
    public SceneObject gearBlock;
    public List<PowerShare> gearVisuals = [];
    public PowerShare agentVisual;

    public static readonly Template<CPExplanationPopup> Template = Dialog<CPExplanationPopup>((popup, card) =>
    {
        card.Padded(Sides, 48);
        card.Object.Get<ColumnLayout>()!.Gap = 28;
        card.Title("total_power").AtMost(Theme.PopupWidth - 2 * TitleSides);
        popup.totalCpLabel = card.Label(TextLook.BigNumber with { Size = 170, Color = Theme.Power });
        var weapons = Part("weapons_share", popup.weaponVisuals, MostWeapons);
        var gear = Part("gear_share", popup.gearVisuals, GearPlaces);
        popup.gearBlock = gear.Object;
        // Part adds to a list, but there is one agent, so the list serves only to hand over its
        // single place.
        List<PowerShare> agents = [];
        var agent = Part("agent_share", agents, 1);
        popup.agentVisual = agents[0];
        popup.scaleLaterObjects = [weapons, gear, agent];
        card.CloseButton(popup.OnCloseButton);

        // Adds the new places to the caller's list and returns the outer box, so that heading and
        // row can be hidden together, as Fill does for gear.
        Rect Part(string key, List<PowerShare> shares, int most)
        {
            var part = card.Column(gap: 8).Padded(20, 20).Sized(Theme.PopupWidth - 2 * Sides, 0);
            part.Object.Add<WellFace>();
            part.Text(key, TextLook.QuietText);
            var row = part.Row(gap: 20);
            for (var place = 0; place < most; place++) shares.Add(row.Part(PowerShare.Template));
            return part;
        }
    }, Theme.PopupWidth);
}
