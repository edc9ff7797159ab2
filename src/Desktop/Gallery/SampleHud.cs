using Game;

namespace Desktop;

/// <summary>The HUD of a fight, with example numbers.</summary>
static class SampleHud
{
    const int Stages = 5, Current = 2;

    static readonly (string Weapon, Rarity Rarity, string Shots)[] weapons =
        [("M416", Rarity.EXCEPTIONAL, "22 / 30"), ("The_Model_1887", Rarity.RARE, "6 / 6"), ("ENEMY_GRENADE", Rarity.UNCOMMON, "3")];

    public static void Build(Scene scene)
    {
        scene.Add(Canvas.BuildCamera());
        var canvas = Canvas.Build("HUD");
        var window = Gallery.WholeWindow(canvas);
        AddAgent(window.Panel(100).Sized(980, 200).Pin(Align.TopLeft, 68, Theme.WindowMargin));
        AddLevel(window.Panel().Sized(1160, 220).Pin(Align.Top, 0, Theme.WindowMargin));
        AddStick(window.Child().Sized(520, 520).Pin(Align.BottomLeft, 170, 170));
        var bar = window.Row(gap: 60, Align.Bottom).Pin(Align.Bottom, 0, 60);
        for (var i = 0; i < weapons.Length; i++) AddWeapon(bar, i);
        AddUltimate(window.Child().Sized(480, 480).Pin(Align.BottomRight, 170, 170));
        scene.Add(canvas);
    }

    static void AddAgent(Rect plate)
    {
        var face = Disc(plate.Child().Sized(230, 230).Pin(Align.Left, -30), GoodsLook.Gems.Light, GoodsLook.Gems.Deep, Color.White);
        face.Rect.Icon(Icon.OfFace("VANGUARD"), 210);
        plate.Label(TextLook.Button with { Size = 62 }, "Tilda Brisk").Rect.Pin(Align.TopLeft, 230, 24);
        plate.Label(TextLook.Number with { Size = 56 }, "412/560").Rect.Pin(Align.TopRight, 50, 28);
        var health = plate.Bar(700, 64, Theme.DoneTop, Theme.DoneFoot);
        health.FillAmount = 0.73f;
        health.Rect.Pin(Align.BottomLeft, 224, 26);
    }

    static void AddLevel(Rect plate)
    {
        plate.Label(TextLook.Button, "Lantern Row").Rect.Pin(Align.TopLeft, 52, 24);
        plate.Label(TextLook.QuietText, "Level 4").Rect.Pin(Align.TopRight, 52, 36);
        var row = plate.Row(gap: 20).Pin(Align.Bottom, 0, 30);
        for (var i = 0; i < Stages; i++)
        {
            var look = i < Current ? ButtonLook.Pay : i == Current ? ButtonLook.Go : ButtonLook.Quiet;
            Disc(row.Child().Sized(194, 62), look.Top, look.Foot, look.Edge).Rect.Label(TextLook.Small, $"{i + 1}");
        }
    }

    static void AddStick(Rect stick)
    {
        stick.Object.Add<StickGround>();
        var knob = Disc(stick.Child().Sized(220, 220), Theme.ExperienceTop, Theme.ExperienceFoot, Color.White);
        knob.Rect.AnchoredPosition = new(70, 40);
    }

    static void AddWeapon(Rect bar, int slot)
    {
        var (weapon, rarity, shots) = weapons[slot];
        var size = slot == 0 ? 350 : 300;
        var cell = bar.RarityCell(rarity, size, size).Rect;
        cell.Icon(Icon.OfWeapon(weapon, rarity), size * 0.82f).Rect.AnchoredPosition = new(0, size * 0.08f);
        cell.Well(34).Sized(size - 50, 68).Pin(Align.Bottom, 0, 22).Label(TextLook.Number with { Size = 52 }, shots);
    }

    static void AddUltimate(Rect ring)
    {
        Disc(ring, Theme.WellTop, Theme.WellFoot, Theme.PanelEdge);
        var charge = ring.Cover(20).Object.Add<Image>();
        (charge.Color, charge.Foot) = (Theme.ExperienceTop, Theme.ExperienceFoot);
        charge.Fill = ImageFill.Radial;
        charge.FillAmount = 0.78f;
        charge.Count = 40;
        var face = Disc(ring.Cover(75), ButtonLook.Quiet.Top, ButtonLook.Quiet.Foot, Color.Clear);
        face.Rect.Icon(Icon.OfUltimate(AgentId.VANGUARD), 260);
        ring.Label(TextLook.BigNumber with { Size = 76 }, "78%").Rect.Pin(Align.Bottom, 0, -20);
    }

    static Image Disc(Rect rect, Color top, Color foot, Color edge)
    {
        var disc = rect.Object.Add<Image>();
        disc.Color = top;
        disc.Foot = foot;
        disc.Edge = edge;
        disc.EdgeWidth = 8;
        disc.Corner = rect.Height / 2;
        return disc;
    }
}
