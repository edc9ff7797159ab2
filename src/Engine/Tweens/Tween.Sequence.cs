namespace Engine;

// A sequence plays several tweens as one, on its own clock. Set the delay, ease and repeats of a part before you add it.
public readonly partial struct Tween
{
    /// <summary>Add the parts immediately, because the sequence starts by itself.</summary>
    public static Tween Sequence(object? owner)
    {
        var sequence = TweenRunner.Current.New(owner, 0);
        sequence.Ease = Ease.Linear;
        return new(sequence);
    }

    public Tween Append(Tween part) => Add(part, Alive?.LapSeconds);

    /// <summary>Starts together with the part that was added last.</summary>
    public Tween Join(Tween part) => Add(part, Alive?.LastPartStart);

    public Tween Insert(float at, Tween part) => Add(part, at);

    /// <summary>Delays all other parts.</summary>
    public Tween Prepend(Tween part)
    {
        if (part.Alive is { } first) Alive?.ShiftParts(first.Delay + first.Length);
        return Add(part, 0);
    }

    public Tween Wait(float seconds)
    {
        Alive?.AddPause(seconds);
        return this;
    }

    /// <summary>Not called while the sequence plays backwards.</summary>
    public Tween Call(Action action) => Append(Delay(null, 0, action));

    public Tween Call(float at, Action action) => Insert(at, Delay(null, 0, action));

    Tween Add(Tween part, double? start)
    {
        if (part.Alive is not { } added) return this;
        if (Alive is { } sequence) sequence.AddPart(start ?? 0, added);
        else added.End();
        return this;
    }
}
