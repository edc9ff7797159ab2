namespace Game;

/// <summary>A bonus as a large number and a text that explains it.</summary>
public sealed class BonusLine : Component
{
    const string NumberEnds = "</color>";

    public Label number = null!;
    public Label words = null!;

    public static BonusLine AddTo(Rect ground)
    {
        var row = ground.Row(gap: 12, Align.Left).Stretch(26, 20);
        var line = row.Object.Add<BonusLine>();
        line.number = row.Label(new(Typeface.Loud, 54, Theme.Power, 0.12f) { LeastSize = 0 });
        line.words = row.Label(TextLook.Small with { LeastSize = 28 });
        return line;
    }

    /// <param name="text">from <see cref="GameUtils.GetWeaponAffixText"/> or <see cref="GameUtils.GetWeaponAffixDescription"/></param>
    public void Write(string text, BonusType type, float value)
    {
        var end = text.IndexOf(NumberEnds, StringComparison.Ordinal) + NumberEnds.Length;
        number.Text = string.Format(text[..end], GameUtils.FormatAffixValue(type, value));
        words.Text = text[end..].TrimStart();
    }
}
