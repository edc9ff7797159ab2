/*
 * Builds the column of buttons at the right edge and the sheets they open. BuildKit gets an empty
 * grid from AddSheet for each subject and fills it with cells, whose clicks lead to Take, Set or
 * Call. The list of sheets links a button to its sheet by index, so the order of the AddSheet
 * calls decides which number Open needs for which sheet.
 */
using System.Globalization;
using Game;

namespace Desktop;

// The buttons at the right edge, and the sheet that each button opens.
public sealed partial class TestGround
{
    const float ButtonSize = 170, Cell = 186, Gap = 12;
    const int Columns = 7;

    readonly List<SceneObject> sheets = [];

    SceneObject BuildKit()
    {
        var canvas = Canvas.Build("Kit", order: 9);
        var window = Gallery.WholeWindow(canvas);
        var buttons = window.Column(gap: Gap).Pin(Align.Right, 44, 180);

        var agents = AddSheet(window, buttons, Icon.OfFace("VANGUARD"));
        foreach (var agent in Database.ReferenceItems.agents)
            if (agent.allowedInGame && agent.ultimate != null)
                agents.IconButton(Icon.OfFace(agent.GetDefaultSkin()!.look), size: Cell).Calls(Take, agent);

        var ultimates = AddSheet(window, buttons, Icon.OfUltimate(AgentId.COWBOY));
        // Unlike the sheet of agents, this one doesn't check allowedInGame, so it can offer
        // ultimates of agents that can't be chosen there.
        foreach (var agent in Database.ReferenceItems.agents)
            if (agent.ultimate is { } ultimate) ultimates.IconButton(Icon.OfUltimate(agent.id), size: Cell).Calls(Take, ultimate);

        var weapons = AddSheet(window, buttons, Icon.OfWeapon("M416"));
        // A weapon that can't be dropped is listed only if it belongs to an agent.
        foreach (var weapon in ContentLibrary.Game.All<WeaponData>().OrderBy(static weapon => weapon.category).ThenBy(static weapon => weapon.id))
            if (weapon.droppable || ItemController.GetAgentForWeapon(weapon) != null)
                weapons.IconButton(Icon.Of(weapon), size: Cell).Calls(Take, weapon);

        BuildFoes(AddSheet(window, buttons, Icon.OfFace("Pistol"), columns: Columns + 2));
        BuildTraits(AddSheet(window, buttons, Icon.Of(AffixType.Toxic), columns: 3, width: 520, height: 120));

        var hazards = AddSheet(window, buttons, Icon.OfWeapon("ENEMY_DYNAMITE"), columns: 2, width: 640, height: 120);
        foreach (var hazard in Hazards)
            hazards.EmptyButton(ButtonLook.Quiet, height: 120).Calls(Set, hazard)
                .Rect.Label(TextLook.Small with { LeastSize = 36 }, hazard[HazardPrefix.Length..]);

        var boosts = AddSheet(window, buttons, Icon.Of("Enhancement_DAMAGE_PRC_BONUS"), columns: 2, width: 640, height: 120);
        foreach (var boost in Enum.GetValues<BoostType>())
        {
            var button = boosts.EmptyButton(ButtonLook.Quiet, height: 120).Calls(Take, boost);
            // ToTitleCase leaves words in capitals as they are, so the name is made lowercase
            // first: DAMAGE_PERCENT becomes "Damage Percent".
            button.Rect.Label(TextLook.Small with { LeastSize = 36 }, CultureInfo.InvariantCulture.TextInfo.ToTitleCase(
                boost.ToString().Replace('_', ' ').ToLowerInvariant()));
        }
        return canvas;
    }

    /// <summary>Adds an empty sheet, and a button that opens it and closes all other sheets.</summary>
    Rect AddSheet(Rect window, Rect buttons, Icon icon, int columns = Columns, float width = Cell, float height = Cell)
    {
        // The distance from the right edge is 44 + 170 + 30 = 244, which leaves the column of
        // buttons uncovered.
        var sheet = window.Column().Padded(Theme.PanelPadding).Pin(Align.Right, 44 + ButtonSize + 30, 100);
        sheet.Object.Add<PanelFace>();
        var cells = sheet.Grid(width, height, Gap, columns);
        sheet.Object.Active = false;
        sheets.Add(sheet.Object);
        // The index is fixed here, right after the sheet was added, so sheets must not be removed
        // or reordered later.
        buttons.IconButton(icon, size: ButtonSize).Calls(Open, sheets.Count - 1);
        return cells;
    }

    /// <summary>
    /// Opens one sheet and closes the others. If that sheet is already open, it closes too, and a
    /// number outside the list closes them all.
    /// </summary>
    public void Open(int number)
    {
        for (var i = 0; i < sheets.Count; i++) sheets[i].Active = i == number && !sheets[i].Active;
    }
}
