/*
 * Lays out samples of the interface's widgets on three cards, to check their looks and states by
 * eye. Build makes each card with AddCard and passes its column to the method that fills it, so
 * the order of calls there is the order on screen. The data is made up, and the buttons that take
 * a handler get Tapped, which does nothing.
 */
using Game;

namespace Desktop;

public static class WidgetGallery
{
    const float CardWidth = 1230, CardHeight = 2290;

    public static void Build(Scene scene)
    {
        var cards = Gallery.AddList(scene, CardWidth, CardHeight);
        AddButtons(AddCard(cards, "Buttons"));
        AddCells(AddCard(cards, "Cells"));
        AddControls(AddCard(cards, "Controls"));
    }

    /// <summary>
    /// Returns the column inside the panel, not the panel itself, so whatever the caller adds is
    /// stacked below the last widget.
    /// </summary>
    static Rect AddCard(Rect cards, string name)
    {
        var card = cards.Panel();
        var column = card.Column(gap: 40).Stretch(Theme.PanelPadding, Theme.PanelPadding, 90, Theme.PanelPadding);
        column.Get<ColumnLayout>()!.Align = Align.Top;
        // The chip's parent is moved, so the chip keeps its place within it.
        card.Chip(name).Rect.Parent!.AnchoredPosition = new(0, -50);
        return column;
    }

    static void AddButtons(Rect card)
    {
        // The same button appears twice: enabled with a mark, then disabled.
        var go = card.GoButton("go_in", Tapped);
        go.Rect.Sized(860, 0);
        go.Rect.Mark();
        card.GoButton("go_in", Tapped).Interactable = false;
        // Each look gets a row of three: plain, with an icon, and disabled. The looks are listed
        // by hand, so a new one shows up only when it is added here.
        foreach (var look in (ButtonLook[])[ButtonLook.Pay, ButtonLook.Gems, ButtonLook.Plain, ButtonLook.Quiet, ButtonLook.Close])
        {
            var row = card.Row();
            row.Button("play", Tapped, look);
            row.Button("play", Tapped, look, icon: Icon.Of("Gems"));
            row.Button("play", Tapped, look).Interactable = false;
        }
        var signs = card.Grid(Theme.LeastButton, Theme.LeastButton, columns: 7);
        // The signs come from the enum, so a new sign appears without a change here.
        foreach (var sign in Enum.GetValues<Sign>()) signs.SignButton(sign, Tapped);
        var icons = card.Row();
        icons.IconButton(Icon.Of("Cash"), Tapped);
        icons.IconButton(Icon.Of("SeasonStar"), Tapped, ButtonLook.Plain, key: "new").Rect.Mark();
        icons.IconButton(Icon.Of("RaidTicket"), Tapped, key: "play").Interactable = false;
    }

    static void AddCells(Rect card)
    {
        var items = card.Grid(LootCell.Width, LootCell.Height, columns: 4);
        foreach (var rarity in Enum.GetValues<Rarity>())
        {
            // UNSET stands for no rarity, so it gets no cell.
            if (rarity == Rarity.UNSET) continue;
            // The level grows with the rarity, so the cells show different numbers, and only the
            // epic weapon is marked as new.
            Show(items, new() { type = LootType.WEAPON,
                weapon = new() { weaponID = WeaponId.M416, rarity = rarity, itemLevel = 8 + (int)rarity, isNew = rarity == Rarity.EPIC } });
        }
        var gear = new ItemGear { id = GearId.GOGGLES, isNew = false };
        // The gear gets its rarity before the cell is filled from it.
        gear.Setup(Rarity.RARE);
        Show(items, new() { type = LootType.GEAR, gear = gear });

        var goods = card.Grid(210, 221, columns: 5);
        foreach (var type in Enum.GetValues<LootType>())
        {
            // Types without a look of their own can't be drawn as goods.
            if (GoodsLook.Of(type) == null) continue;
            var part = new GameUtils.WeaponPartIdentifier { category = WeaponCategory.PISTOL, rarity = Rarity.EXCEPTIONAL, type = 1 };
            // The amount grows with the square of the type's number, to try short and long texts:
            // type 1 gives 12 + 3 = 15, type 10 gives 1203. Agent, rarity and weapon part are set
            // for all types, so one expression serves those that need them.
            Show(goods, new() { type = type, amount = 12 * (int)type * (int)type + 3, agentId = AgentId.COWBOY, rarity = Rarity.RARE,
                wpIdentifier = part });
        }

        static void Show(Rect grid, LootElement loot) => grid.Part(LootElementUICell.Template).Fill(loot);

        var counters = card.Row(gap: 60);
        counters.Counter(Icon.Of("Cash"), 460, Tapped).Text = "12 480";
        counters.Counter(Icon.Of("Gems"), 400).Text = "365";
        // The bars cover a usual share, a nearly empty one, and one whose earlier value of 0.7
        // lies above its present 0.5.
        foreach (var (share, was, top, foot) in (ReadOnlySpan<(float, float, Color, Color)>)[
            (0.62f, 0, Theme.ExperienceTop, Theme.ExperienceFoot), (0.04f, 0, Theme.UpgradeTop, Theme.UpgradeFoot),
            (0.5f, 0.7f, Theme.DoneTop, Theme.DoneFoot)])
        {
            var bar = card.Bar(1050, 84, top, foot);
            (bar.FillAmount, bar.Was) = (share, was);
        }
        card.Child().Sized(300, 110).Object.Add<RankStars>().Reached = 2;
    }

    static void AddControls(Rect card)
    {
        card.Label(TextLook.PopupTitle, "Title");
        card.Label(TextLook.BigNumber with { Color = Theme.Power }, "1 284");
        // Colour tags within one label set the gain and the loss apart from the number.
        card.Label(TextLook.Number, "Damage 128 <color=#55FD43>+9</color> <color=#FF5252>-3</color>");
        card.Text("tip_2").Rect.Sized(900, 0);
        var quiet = card.Row(gap: 50);
        quiet.Text("exit_explanation", TextLook.QuietText);
        quiet.Label(TextLook.Small, "The smallest");
        var switches = card.Row(gap: 60);
        switches.Toggle();
        // The first switch stays as it is created, and this one is turned on, so both can be
        // compared.
        switches.Toggle().IsOn = true;
        card.Slider(900).Value = 0.4f;
        card.TextInput("sign_in", 900);

        // The speech bubble is put together from a padded column, a panel face with the corners of
        // a button, and an arrow pinned to its bottom edge.
        var bubble = card.Column().Padded(48, 36);
        bubble.Object.Add<PanelFace>().Corner = Theme.ButtonCorner;
        bubble.Text("tip_1").Rect.Sized(760, 0);
        bubble.Arrow().Pin(Align.Bottom, 0, 10).Pivot = new(0.5f, 1);
        card.Space(10);

        var list = card.ScrollList();
        list.Rect.Sized(900, 290);
        // Nine rows of 130 are 1170 high, far more than the 290 of the list, so there is something
        // to scroll.
        for (var i = 1; i <= 9; i++) list.Content.Well().Sized(820, 130).Label(TextLook.Number, $"{i}");
        var button = card.Button("ok", look: ButtonLook.Quiet);
        // The handler needs the button itself, to show the error text at it, so it is attached
        // after the button exists.
        button.Clicked += () => FloatingErrorText.Show(button, LocalizedUIText.GetString("cloud_connection_error"));
    }

    static void Tapped() { }
}
