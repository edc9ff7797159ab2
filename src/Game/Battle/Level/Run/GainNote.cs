namespace Game;

/// <summary>Shows for a moment how much the player has just gained. Further gains in that time are added to the number.</summary>
public sealed class GainNote : Component
{
    const float Seconds = 1, Fade = 0.4f, Grown = 1.2f, GrowSeconds = 0.2f;

    public Label label = null!;

    int gained;

    public static GainNote AddTo(Rect counter)
    {
        var label = counter.Label(TextLook.Number with { Color = Theme.Better, Outline = 0.14f });
        label.Rect.Pin(Align.Bottom, 0, -80);
        label.TakesPointer = false;
        var note = label.Object.Add<GainNote>();
        note.label = label;
        return note;
    }

    public void Add(int amount)
    {
        gained += amount;
        label.Text = $"+{GameUtils.FormatGroupedNumber(gained)}";
        Tween.Kill(label, Object);
        label.Color = label.Color.WithAlpha(1);
        Object.LocalScale = new(Grown);
        Object.ScaleTo(1, GrowSeconds);
        label.FadeTo(0, Fade).After(Seconds).RealTime().Then(() => gained = 0);
    }

    protected override void Disabled()
    {
        gained = 0;
        label.Text = "";
    }
}
