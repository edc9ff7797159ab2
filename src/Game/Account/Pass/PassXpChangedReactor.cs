namespace Game;

/// <summary>Season stars are won in the levels; at home they fly to the button of the season pass.</summary>
public sealed class PassXpChangedReactor : Component
{
    public const string KEY = "REACTOR_PASS_XP_CHANGE_STORE";

    const float Diameter = 0.3f, Height = 0.665f;
    const int MostIcons = 20;

    /// <summary>What the player was shown last.</summary>
    [StoredAs(KEY)]
    public sealed class Data
    {
        public int level = 1;
        public int xp;
        public int lastLevelUpClaimed = 1;
    }

    Data current = new();

    /// <summary>As it was when he left.</summary>
    public Data Previous { get; private set; } = new();

    protected override void Created()
    {
        Previous = GameStorage.HasKey(KEY) ? GameStorage.LoadOrNew<Data>() : Now();
        current = Now();
        GameStorage.Save(current);
    }

    /// <summary>Called whenever the menu comes up. Only the first time can something have changed.</summary>
    public void CheckForDataChange()
    {
        var gained = GetXpBetween(Previous, current);
        Previous = current;
        if (gained <= 0) return;
        SceneReferences.UIDirector!.GetHeader<HeaderMenuAll>()!.WhenSeen(
            () => FlyingUIElement.SpawnCircle(FlyingKind.PASS_XP, gained, Diameter, MostIcons, Height));
    }

    /// <summary>What was gained here, and not in a level, has been seen.</summary>
    public static void ForceUpdate()
    {
        if (SceneReferences.PassXpChangedReactor is not { } reactor) return;
        reactor.Previous = reactor.current = Now();
        GameStorage.Save(reactor.current);
    }

    static Data Now() => new() { level = PassController.GetLevel(), xp = PassController.GetCurrentXP(), lastLevelUpClaimed = PassController.GetLevel() };

    /// <summary>None after a new season has begun.</summary>
    public static int GetXpBetween(Data previous, Data current) =>
        Math.Max(current.xp - previous.xp + (current.level - previous.level) * PassController.GetGoalExperience(), 0);
}
