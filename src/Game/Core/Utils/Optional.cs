namespace Game;

/// <summary>A value that may not be known yet.</summary>
public struct Optional<T>
{
    T value;
    bool hasValue;

    public readonly bool IsEmpty() => !hasValue;

    public readonly T GetValue() => value;

    public void Set(T known) => (value, hasValue) = (known, true);

    public void Clear() => hasValue = false;
}
