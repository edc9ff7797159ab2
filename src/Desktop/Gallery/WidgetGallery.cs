using Game;

namespace Desktop;

/// <summary>Every widget of the theme in its states, side by side.</summary>
public static class WidgetGallery
{
    public static void Build(Scene scene)
    {
        var canvas = Canvas.Build("Canvas");
        var root = canvas.Get<Rect>()!;
        var page = root.Column(gap: 44).Stretch(40, 40, 50, 40);
        page.Get<ColumnLayout>()!.Align = Align.Top;
        page.Title("exit_question");
        AddButtons(page);
        AddCells(page);
        AddCard(page);
        AddControls(page);
        scene.Add(canvas);
    }

    static void AddButtons(Rect page)
    {
        var kinds = page.Row();
        foreach (var look in (ButtonLook[])[ButtonLook.Pay, ButtonLook.Gems, ButtonLook.Plain, ButtonLook.Quiet]) kinds.Button("play", Tapped, look);
        kinds.Button("play", Tapped).Interactable = false;
        var signs = page.Row();
        foreach (var sign in Enum.GetValues<Sign>()) signs.SignButton(sign, Tapped, sign == Sign.Cross ? ButtonLook.Close : ButtonLook.Plain);
        var go = page.GoButton("play", Tapped);
        go.Rect.Sized(700, 0);
        go.Rect.Mark();
    }

    static void AddCells(Rect page)
    {
        var cells = page.Row(gap: 16);
        foreach (var rarity in Enum.GetValues<Rarity>())
        {
            if (rarity == Rarity.UNSET) continue;
            var cell = cells.RarityCell(rarity, 170, 180);
            var signs = cell.Rect.Child().Sized(150, 60).Pin(Align.Bottom, 0, 12).Object.Add<RaritySigns>();
            (signs.Rarity, signs.Lit) = (rarity, 1);
            if (rarity == Rarity.EPIC) cell.Rect.NewTag();
        }
    }

    static void AddCard(Rect page)
    {
        var card = page.Column().Sized(1200, 0).Padded(Theme.PanelPadding, 64);
        card.Object.Add<PanelFace>();
        card.Chip("Yours");
        card.CloseButton(Tapped);
        card.Text("exit_explanation");
        var row = card.Row(gap: 40);
        row.Label(TextLook.BigNumber with { Color = Theme.Power }, "1 284");
        row.Label(TextLook.Number with { Size = 54 }, "Damage 128 <color=#55FD43>+9</color>");
        row.Child().Sized(300, 110).Object.Add<RankStars>().Reached = 2;
        foreach (var (share, top, foot) in (ReadOnlySpan<(float, Color, Color)>)[
            (0.62f, Theme.ExperienceTop, Theme.ExperienceFoot), (0.04f, Theme.UpgradeTop, Theme.UpgradeFoot), (1, Theme.DoneTop, Theme.DoneFoot)])
            card.Bar(900, 84, top, foot).FillAmount = share;
    }

    /// <summary>Here a button only shows how it feels.</summary>
    static void Tapped() { }

    static void AddControls(Rect page)
    {
        var row = page.Row(gap: 50);
        row.Toggle();
        row.Toggle().IsOn = true;
        row.Slider(600).Value = 0.4f;
        row.TextInput("play", 400);
    }
}
