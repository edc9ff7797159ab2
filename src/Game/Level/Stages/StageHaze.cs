namespace Game;

/// <summary>
/// The haze between two stages: the one that was won is lost in it, and the next one comes out. It lies over the battle and under the
/// battle's screens.
/// </summary>
public sealed class StageHaze : Component
{
    const int UnderTheScreens = -10;
    const float Closes = 2.1f, Opens = 0.75f;

    const float NameAppears = 1.1f, NamePops = 0.45f, NameFades = 0.3f;

    Clouds clouds = null!;

    /// <summary>Tells which stage comes out of the haze.</summary>
    public Label name = null!;

    public static SceneObject Build()
    {
        var canvas = Canvas.Build(nameof(StageHaze), UnderTheScreens);
        var haze = canvas.Add<StageHaze>();
        var cover = canvas.Get<Rect>()!.Cover();
        cover.FillsWindow = true;
        haze.clouds = cover.Object.Add<Clouds>();
        haze.name = cover.Label(TextLook.ScreenTitle with { Size = 250 });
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
        return Tween.Value(this, clouds.Color.A, alpha, seconds, Show);
    }

    void Show(float alpha) => (clouds.Color, clouds.Object.Active) = (Color.White.WithAlpha(alpha), alpha > 0);

    /// <summary>Banks of haze that drift, in the colours of the place's air and sun.</summary>
    sealed class Clouds : Graphic
    {
        const int Count = 12;
        const float Size = 0.13f, Speed = 0.02f, Density = 0.3f;

        public Clouds() => TakesPointer = false;

        public override void Paint(CanvasPainter painter)
        {
            var (size, air) = (painter.Size, Atmosphere.Current);
            var (top, foot) = (Color.Lerp(air.Fog, air.Sky, 0.5f), Color.Lerp(air.Fog, air.Sun, 0.55f));
            painter.Box(default, size, top.WithAlpha(Color.A), foot.WithAlpha(Color.A));
            for (var i = 0; i < Count; i++)
            {
                // The golden ratio spreads them evenly, whatever their number.
                var across = (i * 0.618f + Time.Now * Speed * (1 + i % 3)) % 1.4f - 0.7f;
                var place = new Vector2(across, (i + 0.5f) / Count - 0.5f) * size;
                painter.Glow(place, size.X * Size * (1 + i % 4 * 0.25f), Color.White.WithAlpha(Density * Color.A));
            }
        }
    }
}
