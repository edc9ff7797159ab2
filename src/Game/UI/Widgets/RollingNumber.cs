namespace Game;

/// <summary>Counts the number in the object's label up or down to a new value. The label swells meanwhile.</summary>
public sealed class RollingNumber : Component
{
    const float Seconds = 0.35f, Swell = 0.12f;

    /// <summary>Turns the number into a text; null for the usual form.</summary>
    public Func<int, string>? Format;

    int? shown;

    /// <summary>The number that the label shows, or is counting to.</summary>
    public int Value { get; private set; }

    public void Set(int value, bool animated)
    {
        if (value == shown && value == Value) return;
        Value = value;
        Tween.Kill(this);
        if (!animated || shown is not { } from)
        {
            Show(value);
            return;
        }
        Tween.Value(owner: this, (float)from, value, Seconds, number => Show((int)MathF.Round(number))).RealTime().Then(() => Show(value));
        Tween.Kill(Object);
        Object.LocalScale = new(1);
        Object.PunchScale(new(Swell), Seconds, swingsPerSecond: 6).RealTime();
    }

    public void Add(int amount, bool animated) => Set(Value + amount, animated);

    void Show(int number)
    {
        shown = number;
        if (Format != null) Get<Label>()!.Text = Format(number);
        else Get<Label>()!.WriteNumber(number);
    }
}
