/*
 * Shows the loading screen at the start of the game, and the scene loader's cover over the menu.
 * Cover shows the loader without loading a scene.
 */
namespace Screens;

sealed class LoadingControllerSheet : Sheet<LoadingController>
{
    public override IReadOnlyList<State> States =>
    [
        State.AtStart("the first start") with { Shapes = Shape.All },
        State.AtStart("with a shared folder") with { Saved = new Dictionary<string, string> { ["CLOUD_FOLDER"] = "shared" } },
    ];
}

sealed class SceneLoaderSheet : Sheet<SceneLoader>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("begins to load", Cover, after: 0.2f),
        State.InMenu("has nearly loaded", () =>
        {
            // Cover comes first, so nothing it does to the bar can replace the 0.85 set after it.
            Cover();
            SceneLoader.Instance.fillImage.FillAmount = 0.85f;
        }) with { Shapes = Shape.All },
    ];

    static void Cover()
    {
        SceneLoader.Instance.Show();
        SceneLoader.Instance.ShowInfo();
    }
}
