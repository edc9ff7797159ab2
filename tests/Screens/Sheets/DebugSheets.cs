/*
 * Describes how two debug panels look at the top and bottom of their lists, one over the menu and
 * the other in a level. The sheets pass callbacks to State, and those callbacks go through
 * Debugging, which opens a panel and scrolls it. Pull builds on Open and also hands back a
 * control, which the miniboss state switches on.
 */
namespace Screens;

sealed class DebugMenuUISheet : Sheet<DebugMenuUI>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("the top of the list", static () => Debugging.Open(SceneReferences.DebugMenuUI!))
        with { Saved = Campaign.SecondArea, Shapes = Shape.All },
        State.InMenu("the bottom of the list", static () => Debugging.Open(SceneReferences.DebugMenuUI!, at: 0)),
    ];
}

sealed class DebugUISheet : Sheet<DebugUI>
{
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("the top of the list", static () => Debugging.Open(SceneReferences.DebugUI!)) with { Shapes = Shape.All },
        State.InLevel("the bottom of the list", static () => Debugging.Open(SceneReferences.DebugUI!, at: 0)),
        State.InLevel("the list of minibosses", static () => Debugging.Pull<Toggle>(SceneReferences.DebugUI!, "Always Spawn MiniBosses").IsOn = true),
    ];
}

/// <summary>Opens the settings for testers, which need a debug build.</summary>
static class Debugging
{
    /// <param name="at">where the panel's list is scrolled to: 1 is its top, 0 its bottom</param>
    public static void Open(DebugPanel panel, float at = 1)
    {
        // The debug flag is static and is set before the panel opens, because these panels need a
        // debug build.
        DisableIfReleaseBuild.IsDebug = true;
        panel.Open();
        // A frame runs between opening and scrolling, so the position is written to a list that
        // has already been through one frame.
        GameProcess.Current.Frame();
        panel.GetInChildren<ScrollView>()!.VerticalPosition = at;
    }

    /// <summary>
    /// Matches the label text exactly and takes the first grid child that contains it. First throws
    /// when no row matches, so a renamed label fails here and not later.
    /// </summary>
    public static T Pull<T>(DebugPanel panel, string label) where T : Selectable
    {
        Open(panel);
        return panel.Object.AllInChildren<GridLayout>().SelectMany(static grid => grid.Object.Children)
            .First(row => row.AllInChildren<Label>().Exists(word => word.Text == label)).GetInChildren<T>()!;
    }
}
