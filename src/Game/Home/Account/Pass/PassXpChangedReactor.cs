namespace Game;

/// <summary>After a run, lets the new season stars fly to the button of the season pass.</summary>
public sealed class PassXpChangedReactor : Component
{
    public const string KEY = "REACTOR_PASS_XP_CHANGE_STORE";

    /// <summary>The player's progress in the season pass at the last visit to the menu.</summary>
    [StoredAs(KEY)]
    public sealed class Data
    {
        public int level = 1;
        public int xp;
        public int lastLevelUpClaimed = 1;
    }

    Data previous = new();

    public Data Shown => GetXpBetween(previous, Now()) > 0 ? previous : Now();

    protected override void Created()
    {
        previous = GameStorage.HasKey(KEY) ? GameStorage.LoadOrNew<Data>() : Now();
        GameStorage.Save(Now());
    }

    public void CheckForDataChange()
    {
        if (GetXpBetween(previous, Now()) > 0) SceneReferences.UIDirector!.GetHeader<HeaderMenuAll>()!.WhenSeen(Fly);
    }

    void Fly()
    {
        var gained = GetXpBetween(previous, Now());
        previous = Now();
        FlyingUIElement.SpawnExperience(FlyingKind.PASS_XP, gained);
    }

    /// <summary>Marks all stars as already shown, so that none fly to the button.</summary>
    public static void ForceUpdate()
    {
        if (SceneReferences.PassXpChangedReactor is not { } reactor) return;
        reactor.previous = Now();
        GameStorage.Save(reactor.previous);
    }

    static Data Now() => new() { level = PassController.GetLevel(), xp = PassController.GetCurrentXP(),
        lastLevelUpClaimed = PassController.GetLevel() };

    /// <summary>Returns how many season stars the player gained between two records, but never less than 0.</summary>
    public static int GetXpBetween(Data previous, Data current) =>
        Math.Max(current.xp - previous.xp + (current.level - previous.level) * PassController.GetGoalExperience(), 0);
}
