namespace Game;

/// <summary>Lets the number in a label count up or down to its new value.</summary>
public sealed class RollingNumber : Component
{
    const float Seconds = 0.35f, Swell = 0.12f;

    /// <summary>Turns a number into the label's text. If it is null, the label shows numbers in the game's usual form.</summary>
    public Func<int, string>? Format;

    int? shown;

    /// <summary>The number at which the counting ends.</summary>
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
