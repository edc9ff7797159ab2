/*
 * Paints the backdrop from back to front, so each step covers parts of the earlier ones: sky, far
 * houses, sunset glow, near houses, haze, lamps, and finally the roof with its joints, light and
 * parapet. Paint measures heights from the lower edge and passes them to the helper methods, which
 * spread their shapes over the whole width. The houses and windows vary through Chance, which
 * depends only on its arguments, so every repaint gives the same town.
 */
namespace Game;

/// <summary>A painted background: the agency's roof at dusk, with the town behind it.</summary>
public sealed class DuskTown : Graphic
{
    const float RoofHeight = 1190;
    const float HouseWidth = 330, WindowSize = 38, WindowsApart = 92;
    const float LampsApart = 250, LampHeight = 520, Sag = 90;
    const int LampsPerCable = 7;
    const float SlabWidth = 260, NearSlabScale = 3.2f;
    const int SlabRows = 6;
    const float PodiumLightHeight = 860;

    static readonly Color skyTop = Color.Hex("#2A2468"), skyFoot = Color.Hex("#D9788C");
    static readonly Color farHouse = Color.Hex("#8C5A9C"), nearHouse = Color.Hex("#5B4A92"), houseFoot = Color.Hex("#A8638F");
    static readonly Color roofTop = Color.Hex("#6C66A8"), roofFoot = Color.Hex("#23255C");
    static readonly Color parapet = Color.Hex("#8A82BC"), joint = Color.Hex("#2C2E6C70");
    static readonly Color afterSun = Color.Hex("#FFB27A"), haze = Color.Hex("#FF9C8E"), podium = Color.Hex("#7FB4FF");
    static readonly Color window = Color.Hex("#FFD27A"), lamp = Color.Hex("#FFE2A6"), cable = Color.Hex("#2E2258");

    public override void Paint(CanvasPainter painter)
    {
        // The origin is the middle of the canvas, so the lower edge is at minus half the height.
        var (size, foot) = (painter.Size, -painter.Size.Y / 2);
        painter.Box(default, size, Tone(skyTop), Tone(skyFoot));
        PaintHouses(painter, size.X, foot + RoofHeight, farHouse, tallest: 900, shift: 0.5f);
        painter.Glow(new(0, foot + RoofHeight + 420), 1500, Tone(afterSun.WithAlpha(0.7f)));
        PaintHouses(painter, size.X, foot + RoofHeight, nearHouse, tallest: 560, shift: 0);
        painter.Glow(new(0, foot + RoofHeight + 60), 1250, Tone(haze.WithAlpha(0.4f)));
        PaintLamps(painter, size.X, foot + RoofHeight + LampHeight);
        // The roof comes after the houses and glows, and hides what they spill below its edge.
        painter.Box(new(0, foot + RoofHeight / 2), new(size.X, RoofHeight), Tone(roofTop), Tone(roofFoot));
        PaintJoints(painter, size.X, foot);
        painter.Glow(new(0, foot + PodiumLightHeight), 1150, Tone(podium.WithAlpha(0.34f)));
        // Painted last, to cover the upper ends of the joints.
        painter.Box(new(0, foot + RoofHeight), new(size.X, 46), Tone(parapet), Tone(roofTop));
    }

    void PaintHouses(CanvasPainter painter, float width, float ground, Color wall, float tallest, float shift)
    {
        var reach = (int)MathF.Ceiling(width / 2 / HouseWidth) + 1;
        for (var house = -reach; house <= reach; house++)
        {
            // Heights range from 45% to 100% of the tallest: 405 to 900 in the far row, 252 to 560
            // in the near one. The tallest height also serves as a seed, so the two rows differ.
            var height = tallest * (0.45f + 0.55f * Chance(house, (int)tallest));
            var middle = new Vector2((house + shift) * HouseWidth, ground + height / 2);
            // The 2 extra units make neighbours overlap, so no gap shows between them.
            painter.Box(middle, new(HouseWidth + 2, height), Tone(wall), Tone(houseFoot));
            for (var column = -1; column <= 1; column++)
                for (var floor = 1; floor * WindowsApart < height; floor++)
                    if (Chance(house * 3 + column, floor + (int)tallest) > 0.68f)
                        painter.Box(new(middle.X + column * WindowsApart, ground + height - floor * WindowsApart),
                            new(WindowSize, WindowSize * 1.25f), Tone(window.WithAlpha(0.85f)));
        }
    }

    void PaintLamps(CanvasPainter painter, float width, float height)
    {
        var reach = (int)MathF.Ceiling(width / 2 / LampsApart / LampsPerCable) + 1;
        var before = new Vector2(float.NaN);
        for (var i = -reach * LampsPerCable; i <= reach * LampsPerCable; i++)
        {
            // Runs from -1 at the start of each cable towards 1. Adding the count before the
            // second remainder keeps negative lamps in range: lamp -1 becomes 6, which gives about
            // 0.71. The square then lifts lamp 0 by 90 and lamp 3 by only about 2, so the cable
            // sags in its middle.
            var along = (i % LampsPerCable + LampsPerCable) % LampsPerCable / (float)LampsPerCable * 2 - 1;
            var at = new Vector2(i * LampsApart, height + Sag * along * along);
            // The first lamp has no predecessor, which NaN marks.
            if (!float.IsNaN(before.X)) painter.Line(before, at, 8, Tone(cable));
            before = at;
            painter.Glow(at - new Vector2(0, 26), 90, Tone(lamp.WithAlpha(0.35f)));
            painter.Box(at - new Vector2(0, 26), new(34), Tone(lamp), 17);
        }
    }

    void PaintJoints(CanvasPainter painter, float width, float foot)
    {
        var reach = (int)MathF.Ceiling(width / 2 / SlabWidth);
        // The joints fan out towards the viewer: the first one right of the middle runs from 260
        // at the roof's edge to 832 at the foot.
        for (var i = -reach; i <= reach; i++)
            painter.Line(new(i * SlabWidth, foot + RoofHeight), new(i * SlabWidth * NearSlabScale, foot), 7, Tone(joint));
        for (var i = 1; i <= SlabRows; i++)
        {
            // Nearer rows look taller.
            var y = foot + RoofHeight * (1 - MathF.Pow(i / (float)SlabRows, 1.7f));
            painter.Line(new(-width / 2, y), new(width / 2, y), 7, Tone(joint));
        }
    }

    /// <summary>Returns a number from 0 to 1 that looks random, but is always the same for the same x and y.</summary>
    static float Chance(int x, int y) => (uint)((x * 374761393 + y * 668265263 ^ 0x5bd1e995) * 1274126177 >> 8 & 0xFFFF) / 65535f;
}
