namespace Game;

/// <summary>
/// The haze between two stages: the one that was won is lost in it, and the next one comes out. It lies over the battle and under the
/// battle's screens.
/// </summary>
public sealed class StageHaze : Component
{
    const int UnderTheScreens = -10;
    const float Closes = 1.8f, Opens = 0.75f;

    const float NameAppears = 1.1f, NamePops = 0.45f, NameFades = 0.3f;

    public Image image = null!;

    /// <summary>Tells which stage comes out of the haze.</summary>
    public Label name = null!;

    public static SceneObject Build()
    {
        var canvas = Canvas.Build(nameof(StageHaze), UnderTheScreens);
        var haze = canvas.Add<StageHaze>();
        var cover = canvas.Get<Rect>()!.Cover();
        cover.FillsWindow = true;
        haze.image = cover.Object.Add<Image>();
        haze.image.TakesPointer = false;
        haze.name = cover.Label(TextLook.ScreenTitle);
        haze.name.Object.LocalScale = default;
        haze.Show(0);
        return canvas;
    }

    protected override void Created()
    {
        var level = SceneReferences.LevelController!;
        level.OnStageCompleted += () =>
        {
            Fade(1, Closes).With(Ease.InQuad);
            name.Text = level.IsLastStage()
                ? LocalizedUIText.GetString("last_stage")
                : string.Format(null, LocalizedUIText.GetString("stage_n"), level.data.stageIndex + 1);
            name.Object.ScaleTo(1, NamePops).After(NameAppears).With(Theme.Spring);
        };
        level.OnStageLoaded += () =>
        {
            Fade(0, Opens).After(StageStart.BeforeArrival).With(Ease.InOutSine);
            name.Object.ScaleTo(0, NameFades).After(StageStart.BeforeArrival).With(Ease.InBack);
        };
    }

    Tween Fade(float alpha, float seconds)
    {
        Tween.Kill(this);
        return Tween.Value(this, image.Color.A, alpha, seconds, Show);
    }

    void Show(float alpha)
    {
        var air = Atmosphere.Current;
        (image.Color, image.Object.Active) = (Color.Lerp(air.Fog, Color.White, 0.25f).WithAlpha(alpha), alpha > 0);
    }
}
