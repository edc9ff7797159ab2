namespace Engine;

// Several tweens as one. The parts of a sequence run, pause and end with it, on its clock and at its speed. Set a part's own delay, ease and repeats
// before adding the part.
public readonly partial struct Tween
{
    /// <summary>An empty sequence. Add its parts immediately, because it starts by itself.</summary>
    public static Tween Sequence(object? owner)
    {
        var sequence = TweenRunner.Current.New(owner, 0);
        sequence.Ease = Ease.Linear;
        return new(sequence);
    }

    public Tween Append(Tween part) => Add(part, Alive?.LapSeconds);

    /// <summary>The part starts together with the part that was added last.</summary>
    public Tween Join(Tween part) => Add(part, Alive?.LastPartStart);

    /// <summary>Adds a part at this second of the sequence.</summary>
    public Tween Insert(float at, Tween part) => Add(part, at);

    /// <summary>The new part plays first, and delays all others.</summary>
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

    /// <summary>The action doesn't run while the sequence plays backwards.</summary>
    public Tween Call(Action action) => Append(Delay(null, 0, action));

    public Tween Call(float at, Action action) => Insert(at, Delay(null, 0, action));

    Tween Add(Tween part, double? start)
    {
        if (part.Alive is not { } added) return this;
        if (Alive is { } sequence) sequence.AddPart(start ?? 0, added);
        else added.End();           // the sequence has already ended
        return this;
    }
}
