namespace Game;

/// <summary>The middle of the office roof. It shows the active agent, or a screen's scenery, such as the coffee machine.</summary>
public sealed class RoofStage : Component
{
    const float LandSeconds = 0.35f, LandsFrom = 0.9f;

    readonly Dictionary<Template, SceneObject> sets = [];

    public SceneObject usual = null!;

    SceneObject? aside;

    public SceneObject Prepare(Template set)
    {
        if (sets.TryGetValue(set, out var known)) return known;
        var built = sets[set] = set.Build();
        (built.Parent, built.Active) = (Object, false);
        return built.Wake();
    }

    public T Show<T>(Template<T> set) where T : Component
    {
        var shown = Prepare(set);
        foreach (var other in sets.Values) other.Active = other == shown;
        (usual.Active, aside) = (false, null);
        Tween.Kill(shown);
        shown.LocalScale = new(1, LandsFrom, 1);
        shown.ScaleTo(1, LandSeconds).With(Ease.OutBack).RealTime();
        return shown.Get<T>()!;
    }

    public void Clear()
    {
        foreach (var set in sets.Values) set.Active = false;
        (usual.Active, aside) = (true, null);
    }

    /// <summary>Hides the scenery of a screen, so that the agent is visible. <see cref="PutBack"/> shows the scenery again.</summary>
    public void MakeWay()
    {
        var shown = sets.Values.FirstOrDefault(static set => set.Active);
        Clear();
        aside = shown;
    }

    public void PutBack()
    {
        if (aside == null) return;
        aside.Active = true;
        usual.Active = false;
        aside = null;
    }
}
