/*
 * Fills the wait between two stages with clouds, the next title and a camera flight, driven by the
 * events of the `LevelController`. When a stage is completed, `FlyTo` builds a picture of the next
 * one on another thread, places it beyond the old stage and sends the camera there. When the real
 * stage is loaded, the picture is destroyed and the clouds and title go.
 */
namespace Game;

/// <summary>Flies the camera to the next stage. Until that stage is loaded, the player sees only its scenery.</summary>
public sealed class StageJourney : Component
{
    /// <summary>How far the camera moves away from the ground, so that it sees both stages.</summary>
    public const float Height = 36;

    const int UnderTheScreens = -10;

    /// <summary>How long the camera flies. It arrives a moment before the next stage is loaded.</summary>
    const float FlightSeconds = 1.95f;

    const float GapBetweenStages = 3;

    const float CloudComes = 0.5f, CloudAfter = 1.7f, CloudGoes = 0.7f, CloudDensity = 0.45f;
    const float RoomToSwell = 170, NameAppears = 0.7f, NamePops = 0.45f, NameFades = 0.3f;

    Clouds clouds = null!;
    SceneObject? ahead;

    public Label name = null!;

    static LevelController Level => SceneReferences.LevelController!;

    public static SceneObject Build()
    {
        var canvas = Canvas.Build(nameof(StageJourney), UnderTheScreens);
        var journey = canvas.Add<StageJourney>();
        var cover = canvas.Get<Rect>()!.Cover();
        cover.FillsWindow = true;
        journey.clouds = cover.Object.Add<Clouds>();
        journey.name = cover.Label(TextLook.ScreenTitle with { Size = 250 });
        journey.name.Rect.Wide(RoomToSwell);
        // Scale zero hides the title until it pops up to scale 1.
        journey.name.Object.LocalScale = default;
        journey.Show(0);
        return canvas;
    }

    protected override void Created()
    {
        Level.OnStageCompleted += LevelController_OnStageCompleted;
        Level.OnStageLoaded += LevelController_OnStageLoaded;
        Level.OnFinishPlaythrough += LevelController_OnFinishPlaythrough;
    }

    void LevelController_OnStageCompleted()
    {
        if (Level.fastSwitching) return;
        Fade(CloudDensity, CloudComes).After(CloudAfter).With(Ease.InQuad);
        // The index counts from 0, so index 2 is shown as 3.
        name.Text = LocalizedUIText.GetString(Level.IsLastStage() ? "last_stage" : "stage_n", Level.data.stageIndex + 1);
        name.Object.ScaleTo(1, NamePops).After(NameAppears).With(Theme.Spring);
        if (Level.GetNextStageId() is var next && LevelController.DoesStageExist(next)) FlyTo(next, Level.currentStage!).Forget();
    }

    void LevelController_OnStageLoaded()
    {
        // There may be no picture, for example if no flight took place.
        if (ahead.Exists()) ahead.DestroyNow();
        Fade(0, CloudGoes).With(Ease.InOutSine);
        name.Object.ScaleTo(0, NameFades).After(StageStart.BeforeArrival).With(Ease.InBack);
    }

    /// <summary>Hides the clouds and the stage's name before the end screen comes.</summary>
    void LevelController_OnFinishPlaythrough()
    {
        // Stops a pop-up that is still waiting or running, which would work against the shrinking
        // below.
        Tween.Kill(name.Object);
        name.Object.ScaleTo(0, NameFades).RealTime().With(Ease.InBack);
        Fade(0, CloudGoes).RealTime();
    }

    async Task FlyTo(int next, Stage left)
    {
        var building = StageRecipe.BuildPictureAside(next, VisualController.GetCurrentVisual().world);
        // The picture is taken after a fixed number of frames. If it is not ready by then,
        // `GetResult` blocks this thread until it is.
        for (var frame = 0; frame < LevelController.BuildFrames; frame++) await Wait.Frame();
        var picture = building.GetAwaiter().GetResult();
        // The level may have moved on during the wait. The picture is in no scene yet and `ahead`
        // does not know it, so it must be destroyed here.
        if (IsDestroyed || Level.currentStage != left)
        {
            picture.Destroy();
            return;
        }
        var text = StageLibrary.Get(next);
        ahead = picture;
        // Puts the next start straight ahead of the old exit, counting on the old stage to stand
        // at the origin. With the exit at x = 12, the start at x = 8 and a map 30 deep, the
        // picture goes to (4, 0, 33).
        ahead.LocalPosition = new(left.text.Exit.X - text.Start.X, 0, left.text.Size.Y + GapBetweenStages);
        Scenes.Active.Add(ahead).Wake();
        if (SceneReferences.CameraController is not { } view) return;
        view.Object.MoveTo(ahead.LocalPosition + text.CameraArea.Clamp(text.Start), FlightSeconds).With(Ease.InOutSine);
        view.SetCameraDistance(Height, animate: true, FlightSeconds);
    }

    Tween Fade(float alpha, float seconds)
    {
        // Only one fade may run, or two would set the clouds in turn. The new one begins at the
        // current opacity, so nothing jumps.
        Tween.Kill(this);
        return Tween.Value(this, clouds.Color.A, alpha, seconds, Show);
    }

    void Show(float alpha) => (clouds.Color, clouds.Object.Active) = (Color.White.WithAlpha(alpha), alpha > 0);
}
