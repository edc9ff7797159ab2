namespace Game;

/// <summary>
/// The middle of the office roof, where the agent and his friends stand. A screen about something else clears it and puts its own things
/// there for as long as it is open.
/// </summary>
public sealed class RoofStage : Component
{
    const float LandSeconds = 0.35f, LandsFrom = 0.9f;

    readonly Dictionary<Template, SceneObject> sets = [];

    /// <summary>Holds what stands there otherwise.</summary>
    public SceneObject usual = null!;

    /// <summary>Puts up what a screen is about, in place of all else. It is built once.</summary>
    public T Show<T>(Template<T> set) where T : Component
    {
        if (!sets.TryGetValue(set, out var shown)) sets[set] = shown = set.Create(Object).Object;
        foreach (var other in sets.Values) other.Active = other == shown;
        usual.Active = false;
        Tween.Kill(shown);
        shown.LocalScale = new(1, LandsFrom, 1);
        shown.ScaleTo(1, LandSeconds).With(Ease.OutBack).RealTime();
        return shown.Get<T>()!;
    }

    /// <summary>The agent is back.</summary>
    public void Clear()
    {
        foreach (var set in sets.Values) set.Active = false;
        usual.Active = true;
    }
}
