namespace Game;

public sealed partial class WorldUnlockPopup
{
    const float FriendHeight = 1240, FriendsAside = 1230, FriendsFeet = -760, LeastWindowWidth = 3100;

    static readonly Vector2 WorldPlace = new(0, -20);

    /// <summary>The two agents that stand on the left and on the right. They are hidden in a narrow window.</summary>
    public List<Figure> friends = [];

    public CanvasGroup background;
    public WorldUnlockElement unlockElement;
    public Label worldTitle;

    public Label unlockedLabel;

    public static readonly Template<WorldUnlockPopup> Template = Recipe.Of<WorldUnlockPopup>((unlock, root) =>
    {
        // This background hides the roof behind the menu. Otherwise players could see an agent twice: on the roof and in the popup.
        var town = root.Cover();
        town.FillsWindow = true;
        town.Object.Add<DuskTown>();
        unlock.background = town.Object.Add<CanvasGroup>();
        var anywhere = root.Child("Anywhere").Stretch();
        anywhere.FillsWindow = true;
        anywhere.Object.Add<Image>().Color = Color.White.WithAlpha(0);
        anywhere.Object.Add<Button>().Calls(unlock.OnClick);
        anywhere.Object.Add<AndroidBackButton>().dontPopOnPush = true;
        anywhere.Object.Add<GoKey>();
        var group = unlock.background.Rect.Child("Friends").Stretch()
            .Fit(LeastWindowWidth, wide: static group => group.Object.LocalScale = new(1), narrow: static group => group.Object.LocalScale = default);
        foreach (var (look, side) in (ReadOnlySpan<(string, int)>)[("VANGUARD", -1), ("COWBOY", 1)])
            unlock.friends.Add(group.Child(look).Pin(Align.Center, side * FriendsAside, FriendsFeet)
                .Person(look, "HandsOnHips", FriendHeight, turned: side * 18));
        unlock.unlockElement = root.Part(WorldUnlockElement.Template);
        unlock.worldTitle = root.Label(TextLook.ScreenTitle with { Size = 210, LeastSize = 80 });
        unlock.worldTitle.Rect.Pin(Align.Top, 0, 250).Wide(Theme.WindowMargin);
        unlock.unlockedLabel = root.Pill(TextLook.Small with { Size = 64 }, ButtonLook.Plain);
        unlock.unlockedLabel.Rect.Parent!.Pin(Align.Top, 0, 150);
    });
}
