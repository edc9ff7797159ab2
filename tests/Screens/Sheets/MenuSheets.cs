/*
 * Covers the menu's worn gear, its header, and the exit, settings and help popups. Most states
 * call a small Open method that asks Director for the popup. Where a state needs data, such as a
 * session, a consent or an address, its callback sets that first and opens the popup last, so the
 * popup can read it while opening.
 */
namespace Screens;

sealed class MenuViewerSheet : Sheet<MenuViewer>
{
    /// <summary>
    /// The loadout names gear by uuid, and Piece uses the name of the enum value as uuid. "GOGGLES"
    /// in the equipment therefore finds the first piece, and renaming a GearId means changing the
    /// equipment text too.
    /// </summary>
    static readonly IReadOnlyDictionary<string, string> wearsGear = new Dictionary<string, string>
    {
        [Inventory.KEY] = $$"""
            {"agents":[{}],"gear":[{{Piece(GearId.GOGGLES)}},{{Piece(GearId.RIG)}},{{Piece(GearId.WATCH)}},{{Piece(GearId.DRONE)}}]}
            """,
        [Equipment.KEY] = """{"loadouts":[{"gearHead":"GOGGLES","gearBody":"RIG","gearAccessory":"WATCH","gearGadget":"DRONE"}]}""",
    };

    public override IReadOnlyList<State> States => [State.InMenu("shows the gear") with { Saved = wearsGear }];

    /// <summary>
    /// The id is written as a number and the uuid as a name, both from the same value.
    /// </summary>
    static string Piece(GearId id) => $$"""{"id":{{(int)id}},"uuid":"{{id}}"}""";
}

sealed class HeaderMenuAllSheet : Sheet<HeaderMenuAll>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("earnings come in", static () =>
        {
            FlyingUIElement.SpawnCircle(FlyingKind.CASH, 1240);
            FlyingUIElement.SpawnCircle(FlyingKind.XP, 75, 0.3f, 20, 0.665f);
        }, after: 1.1f),
    ];
}

sealed class ExitPopupSheet : Sheet<ExitPopup>
{
    /// <summary>
    /// Both states open the same popup; the short delay of the first catches it half open.
    /// </summary>
    public override IReadOnlyList<State> States => [State.InMenu("while it opens", Open, after: 0.25f), State.InMenu("asks", Open)];

    static void Open() => Director.AppendPopup<ExitPopup>();
}

sealed class SettingsPopupSheet : Sheet<SettingsPopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("in the menu", Open) with { Shapes = Shape.All },
        State.InMenu("signed in, with an unfinished payment and unsent changes", static () =>
        {
            // The open payment is written to storage before the popup opens, so it is there to be
            // found.
            GameStorage.Save(new PlayMoneyStore.Data { open = [new() { number = 1, product = ProductIds.CashPack }] });
            var data = CloudController.GetData();
            (data.accountId, data.socialLoggedIn, data.dirtyOffline) = ("1", true, true);
            // The session ends an hour from now, so it is still valid while the state is shown.
            ServerController.OverrideSession(new("1", "brisk-4827", Clock.UtcNow.AddHours(1), ""));
            Open();
        }),
        State.InMenu("where ads need a consent", static () =>
        {
            (Corvane.remoteConfig.runtime.status, Corvane.remoteConfig.runtime.gdpr_applicable) = (1, 1);
            Corvane.grantGdprConsent();
            Open();
        }),
        State.InLevel("in a level, with a gamepad", static () =>
        {
            // The handler does nothing but give HapticFeedback.Asked a listener, which the state's
            // name links to a gamepad. Pause is entered first, so the settings open over a paused
            // level.
            HapticFeedback.Asked += static _ => { };
            Director.EnterPanel<Pause>(withAnimation: false);
            Open();
        }),
    ];

    static void Open() => Director.PrependPopup<SettingsPopup>();
}

sealed class HelpPopupSheet : Sheet<HelpPopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("explains the game", Open) with { Shapes = Shape.All },
        State.InMenu("has an address to write to", static () =>
        {
            Corvane.gameConfig.support_email = "help@quellmark.example";
            Open();
        }),
    ];

    static void Open() => Director.PrependPopup<HelpPopup>();
}
