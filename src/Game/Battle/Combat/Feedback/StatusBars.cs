/*
 * Builds the bars in code, as templates for an enemy, a player and a weapon. All three start from
 * Frame, a dark rounded plate with a canvas group. BuildHealth adds an inner area with a white, a
 * coloured and a shield fill, and the enemy and player templates then put their badges or text on
 * the plate. Fill rounds its corners by the parent's height, so a parent needs its size before its
 * fills are made.
 */
namespace Game;

/// <summary>The bars over the fighters' heads. Their sizes are in hundredths of a metre.</summary>
public static class StatusBars
{
    const float Rim = 3;
    const float BadgeSize = 30;

    static readonly Color enemyTop = Color.Hex("#FF8A6A"), enemyFoot = Color.Hex("#E2382E");
    static readonly Color shieldColor = Color.Hex("#BFE9FF");

    public static readonly Template Enemy = new("EnemyBar", static () =>
    {
        // The health begins where the badge ends. Otherwise the bar of a weak enemy would look empty.
        var bar = BuildHealth(new(92, 15), enemyTop, enemyFoot, start: BadgeSize / 2 - Rim);
        var badge = Badge(bar, "LevelBG");
        badge.Color = Theme.Ink;
        badge.Corner = BadgeSize / 2;
        badge.Edge = enemyFoot;
        badge.EdgeWidth = 3;
        var level = badge.Rect.Child("LevelText").Stretch().Object.Add<Label>();
        (TextLook.Number with { Size = 20, LeastSize = 0 }).Apply(level);
        // Has the same place and size as LevelBG, so the two cover each other if both are shown.
        Badge(bar, "Skull").Icon = Icon.Of("Skull");
        return bar;
    });

    public static readonly Template Player = new("PlayerBar", static () =>
    {
        var bar = BuildHealth(new(126, 21), Theme.DoneTop, Theme.DoneFoot);
        var text = Part(bar.Get<Rect>()!, "Text").Object.Add<Label>();
        (TextLook.Number with { Size = 25 }).Apply(text);
        return bar;
    });

    /// <summary>The bar that shows a fighter's ammunition, or the progress of a reload.</summary>
    public static readonly Template Weapon = new("WeaponBar", static () =>
    {
        var frame = Frame(new(92, 11));
        // Goes straight into the frame, without the rim that the health bars leave around their
        // fills.
        Fill(frame, "Fill", Color.White);
        return frame.Object;
    });

    static Image Badge(SceneObject bar, string name)
    {
        var place = bar.Get<Rect>()!.Child(name).Anchor(0, 0.5f);
        place.Size = new(BadgeSize);
        var face = place.Object.Add<Image>();
        face.TakesPointer = false;
        return face;
    }

    /// <summary>
    /// The start is the gap before the health: 3 for the player, but 30 / 2 - 3 = 12 for the enemy,
    /// whose inner area is thus 92 - 12 - 3 = 77 wide.
    /// </summary>
    static SceneObject BuildHealth(Vector2 size, Color top, Color foot, float start = Rim)
    {
        var frame = Frame(size);
        var bar = frame.Child("BarParent").Stretch(start, Rim, Rim, Rim);
        Fill(bar, "WhiteFill", Color.White);
        Fill(bar, "Fill", top).Foot = foot;
        // Pulls the right edge back by the whole inner width, so the shield begins with no width:
        // -92 + 12 + 3 = -77 for the enemy, -126 + 3 + 3 = -120 for the player.
        Fill(bar, "Shield", shieldColor).Rect.OffsetMax = new(-size.X + start + Rim, 0);
        return frame.Object;
    }

    static Rect Frame(Vector2 size)
    {
        var frame = new SceneObject { Layer = Visual.CanvasLayer }.Add<Rect>();
        frame.Size = size;
        frame.Object.Add<CanvasGroup>();
        var face = frame.Object.Add<Image>();
        face.Color = Theme.Ink.WithAlpha(0.85f);
        // Half the height turns the ends into half circles.
        face.Corner = size.Y / 2;
        face.TakesPointer = false;
        return frame;
    }

    static Rect Part(Rect parent, string name)
    {
        var part = parent.Child(name);
        return part.Stretch(Rim, Rim, Rim, Rim);
    }

    static Image Fill(Rect parent, string name, Color color)
    {
        var fill = parent.Child(name).Stretch().Object.Add<Image>();
        fill.Fill = ImageFill.Horizontal;
        fill.Color = color;
        fill.TakesPointer = false;
        fill.Corner = parent.Height / 2;
        return fill;
    }
}
