namespace Game;

public sealed partial class TutorialController
{
    const int OverTheScreens = 900;
    const float AboveTheWeapons = 470, Height = 170, Width = 1160, BelowTheHint = 200;

    public CanvasGroup canvasGroup = null!;
    public CanvasGroup run = null!;
    public CanvasGroup alive = null!;
    public CanvasGroup box = null!;
    public CanvasGroup leave = null!;

    /// <summary>The four hints above. At most one of them is visible.</summary>
    CanvasGroup[] cards = [];

    /// <summary>The hint "Stand still to shoot".</summary>
    public SceneObject release = null!;

    /// <summary>Covers everything while a stage begins again.</summary>
    Image? fadeImage;

    public static Rect AddTo(Rect screen)
    {
        var layer = screen.Cover();
        // The hints fade while the agent, or something else that the player must see, is in this area.
        // If a fighter stands just below the hints, the hints cover the fighter's health bar. So the area reaches further down than the hints.
        GivesWay.AddTo(layer, layer.Child("Area").Pin(Align.Bottom, 0, AboveTheWeapons - BelowTheHint).Sized(Width, Height + BelowTheHint));
        var place = layer.Child(nameof(TutorialController)).Pin(Align.Bottom, 0, AboveTheWeapons).Sized(Width, Height);
        var tutorial = place.Object.Add<TutorialController>();
        tutorial.canvasGroup = place.Object.Add<CanvasGroup>();
        tutorial.canvasGroup.BlocksPointer = false;
        tutorial.run = tutorial.AddCard(static card => card.RunHint());
        tutorial.release = tutorial.AddCard(static card => card.ShootHint()).Object;
        tutorial.alive = tutorial.AddCard(static card => card.Text("hint_alive", TextLook.Number));
        tutorial.box = tutorial.AddCard(static card => card.Text("hint_box", TextLook.Number));
        tutorial.leave = tutorial.AddCard(static card =>
        {
            card.Sign(Sign.Up, 70).Color = Theme.Power;
            card.Text("hint_gate", TextLook.Number);
        });
        tutorial.cards = [tutorial.run, tutorial.alive, tutorial.box, tutorial.leave];
        foreach (var card in tutorial.cards) card.Alpha = 0;
        return place;
    }

    CanvasGroup AddCard(Action<Rect> fill)
    {
        var card = this.Rect.Row().Padded(60, 20);
        var face = card.Object.Add<PanelFace>();
        (face.Corner, face.TakesPointer) = (Height / 2, false);
        fill(card);
        var group = card.Object.Add<CanvasGroup>();
        group.BlocksPointer = false;
        return group;
    }

    static Image BuildFade()
    {
        var canvas = Canvas.Build("Fade", OverTheScreens);
        var cover = canvas.Get<Rect>()!.Cover();
        cover.FillsWindow = true;
        var image = cover.Object.Add<Image>();
        image.Color = Theme.DimTop;
        Scenes.Active.Add(canvas).Wake();
        return image;
    }
}
