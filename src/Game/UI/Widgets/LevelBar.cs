/*
 * Builds the level display inside a given block and returns its parts, so that the caller can fill
 * in the level, the progress and the text.
 */
namespace Game;

/// <summary>A ring with the player's level, and a bar with the progress to the next level.</summary>
public readonly record struct LevelBar(Rect Badge, Label Level, FillBar Fill, Label Xp)
{
    const float BadgeSize = 148, Inset = 18;

    public static LevelBar AddTo(Rect block)
    {
        // The well starts 37 from the left, under the badge, which is added later and so covers
        // its end.
        var well = block.Child().Stretch(left: BadgeSize / 4);
        // Reads the block's height, so the block needs its size before this call.
        well.Object.Add<WellFace>().Corner = block.Height / 2;
        var fill = well.Bar(0, 0, Theme.ExperienceTop, Theme.ExperienceFoot);
        fill.Rect.Stretch(BadgeSize / 3, Inset, Inset, Inset);
        var xp = fill.Rect.Label(TextLook.Number with { Size = 54, LeastSize = 40 });
        xp.Get<ContentFit>()!.IsEnabled = false;
        xp.Rect.Stretch(left: BadgeSize / 2, right: Inset);

        var badge = block.Child().Sized(BadgeSize, BadgeSize).Pin(Align.Left, -14);
        badge.Ground(Theme.PanelTop, Theme.PanelFoot, BadgeSize / 2).Edged(SignalColors.Agency, 15);
        return new(badge, badge.Label(new(Typeface.Loud, 72, Color.White, 0.09f)), fill, xp);
    }
}
