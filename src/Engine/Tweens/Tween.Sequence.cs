namespace Engine;

// A sequence plays several tweens as one. Call RealTime or StepTime on the sequence, not on its parts.
// Set the delay, ease and repeats of a part before you add it.
public readonly partial struct Tween
{
    /// <summary>Makes an empty sequence. It starts by itself, so add its parts immediately.</summary>
    public static Tween Sequence(object? owner)
    {
        var sequence = TweenRunner.Current.New(owner, 0);
        sequence.Ease = Ease.Linear;
        return new(sequence);
    }

    public Tween Append(Tween part) => Add(part, Alive?.LapSeconds);

    /// <summary>Adds a tween that starts together with the part that was added last.</summary>
    public Tween Join(Tween part) => Add(part, Alive?.LastPartStart);

    public Tween Insert(float at, Tween part) => Add(part, at);

    public Tween Wait(float seconds)
    {
        Alive?.AddPause(seconds);
        return this;
    }

    /// <summary>Adds a call at the end. The action is not called while the sequence plays backwards.</summary>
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
