namespace Game;

/// <summary>The testers' panel in a battle. Every battle has it, even if it stays closed, because it holds the <see cref="BattleRules"/>.</summary>
public sealed partial class DebugUI : DebugPanel
{
    public const string KEY = "DEBUGUI_DATA";

    public Data data = new();

    [StoredAs(KEY)]
    public sealed class Data : BattleRules;

    public override void LoadPrefs() => data = GameStorage.LoadOrNew<Data>();

    protected override void SavePrefs() => GameStorage.Save(data);

    protected override void StopTime(bool stop)
    {
        if (SceneReferences.TimeScale is { } pace) pace.SetPaused(stop);
        else base.StopTime(stop);
    }
}
