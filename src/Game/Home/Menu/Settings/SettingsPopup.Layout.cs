/*
 * Builds the widgets of the settings popup and stores them in fields that the rest of the class
 * reads. The template creates the card from top to bottom: picture, volume sliders, switches,
 * keyboard help, purchase and consent buttons, then the account row. The small helpers each add
 * one kind of row. Values and visibility are not set here; Show does that each time the popup
 * opens, so a new widget that depends on state has to be refreshed there.
 */
namespace Game;

public sealed partial class SettingsPopup
{
    const float PictureHeight = 600, RowHeight = 150, IconSize = 110, WordWidth = 330, RowGap = 18, RowSides = 44, DoorWidth = 400, RowWord = 76;

    static readonly Color skyTop = Color.Hex("#5B3FA8"), skyFoot = Color.Hex("#FF9A86"), sun = Color.Hex("#FFF0C0"),
        shelfTop = Color.Hex("#B9724A"), shelfFoot = Color.Hex("#A2603E");

    public Label title;
    public Button backButton;
    public Rect blockMusic, blockSounds, blockKeys;
    public Slider musicSlider, soundsSlider;

    /// <summary>
    /// Filled by Switch while the template runs. Show walks the list to refresh each toggle, and
    /// ShowAnimation uses its order for the rows popping in.
    /// </summary>
    readonly List<(Toggle Toggle, Func<bool> IsOn, Func<bool>? IsShown)> switches = [];

    public Button restorePurchasesButton;
    public Button gdprButton;
    public Button signInButton, signOutButton, helpButton;

    public Button cloudIdButton;
    /// <summary>
    /// Sits inside cloudIdButton, so it disappears along with that button.
    /// </summary>
    public Label cloudIdText;
    public Label versionLabel;

    /// <summary>
    /// The floating notes in the picture, which ShowMusic scales with the music volume.
    /// </summary>
    public List<SceneObject> notes = [];
    public AnimationFloating cat;

    /// <summary>
    /// Runs on a new popup before its first Show, which relies on the fields assigned here. The
    /// order of the calls is the order of the rows on the card.
    /// </summary>
    public static readonly Template<SettingsPopup> Template = Recipe.Of<SettingsPopup>((settings, root) =>
    {
        root.Dim().Object.Add<ClickBeside>();
        var card = root.Column(gap: 0).Filled().Sized(Theme.PopupWidth, 0);
        card.Object.Add<PanelFace>().Corner = Theme.PopupCorner;
        settings.AddPicture(card.Child("Picture").Sized(0, PictureHeight));
        var rows = card.Column(RowGap).Filled().Padded(RowSides, 30);
        (settings.blockMusic, settings.musicSlider) = Volume(rows, "Note", "music", settings.OnMusicSlider);
        (settings.blockSounds, settings.soundsSlider) = Volume(rows, "Horn", "sounds", settings.OnSoundSlider);
        // The optional last argument is asked on each Show. Rumble needs a device that can
        // vibrate, reminders appear only outside a level and fine_picture only inside one, while
        // left_hand has no condition.
        settings.Switch(rows, "Glove", "left_hand", GameStorage.IsLeftHanded, OnLeftHandedToggle);
        settings.Switch(rows, "Pad", "rumble", GameStorage.IsHapticOn, OnHapticToggle, static () => HapticFeedback.IsPossible);
        settings.Switch(rows, "Alarm", "reminders", GameStorage.AreNotificationsOn, OnNotificationToggle, static () => !IsInLevel);
        // On means level 1 and off means level 0, matching what OnQualityToggle writes.
        settings.Switch(rows, "Television", "fine_picture", static () => GraphicsQuality.Level == 1, OnQualityToggle, static () => IsInLevel);
        settings.blockKeys = Keys(rows);
        settings.restorePurchasesButton = rows.Button("restore_purchases", settings.OnRestorePurchasesButton, ButtonLook.Quiet);
        settings.gdprButton = rows.Button("withdraw_consent", OnWithdrawConsent, ButtonLook.Quiet);
        settings.AddFoot(rows);
        settings.backButton = card.CloseButton(settings.OnBackButton);
    });

    void AddFoot(Rect rows)
    {
        var doors = rows.Row(RowGap);
        signInButton = doors.Button("sign_in", OnSocialButton);
        signOutButton = doors.Button("sign_out", OnLogoutSocialButton, ButtonLook.Quiet);
        helpButton = doors.Button("help", OnHelpButton, ButtonLook.Quiet);
        // All three get the same base width and may grow, because the number of visible buttons
        // varies: help plus one sign button outside a level, help alone inside one.
        foreach (var door in (Button[])[signInButton, signOutButton, helpButton]) door.Rect.Sized(DoorWidth, 0).Grow();
        var foot = rows.Row();
        cloudIdButton = foot.EmptyButton(ButtonLook.Quiet, OnCopyIDButton, Theme.LeastButton);
        cloudIdText = cloudIdButton.Rect.Label(TextLook.QuietText);
        foot.Spring();
        versionLabel = foot.Label(TextLook.QuietText.Right);
    }

    void AddPicture(Rect picture)
    {
        var view = picture.Cover(8);
        // The corner is reduced by the same 8 that insets the view, which keeps its curve in line
        // with the card's corner.
        view.Object.Add<Mask>().Corner = Theme.PopupCorner - 8;
        view.Cover().Ground(skyTop, skyFoot);
        // Both ends of the gradient have the same colour, so only the glow shape makes the light
        // fade.
        var light = view.Child("Sun").Sized(1300, 1300).Ground(sun.WithAlpha(0.7f), sun.WithAlpha(0.7f));
        (light.Shape, light.Rect.AnchoredPosition) = (QuadShape.Glow, new(0, -120));
        var shelf = view.Child("Shelf").Pin(Align.Bottom).Wide();
        shelf.Height = 90;
        shelf.Ground(shelfTop, shelfFoot);
        var listener = view.Icon(Icon.Of("Cat"), 330);
        listener.Rect.Pin(Align.Bottom, -480, 16);
        cat = listener.Object.Add<AnimationFloating>();
        (cat.offsetY, cat.t) = (14, 0.28f);
        view.Icon(Icon.Of("DeskRadio"), 640).Rect.Pin(Align.Bottom, 20, -70);
        // Each entry holds the x and y position, the size and the rotation in degrees around z.
        foreach (var (x, y, size, turned) in (ReadOnlySpan<(float, float, float, float)>)[(420, -20, 130, -10), (540, 96, 170, 12)])
        {
            var note = view.Icon(Icon.Of("Note"), size);
            (note.Rect.AnchoredPosition, note.Object.LocalEulerAngles) = (new(x, y), new(0, 0, turned));
            // The size also sets t, so the notes do not float in step: 130 gives 0.5 + 0.325 =
            // 0.825 and 170 gives 0.925.
            var floating = note.Object.Add<AnimationFloating>();
            (floating.offsetY, floating.t) = (24, 0.5f + size / 400);
            notes.Add(note.Object);
        }
        title = picture.Title("setup");
        title.Rect.Pin(Align.Top, 0, 20);
    }

    /// <summary>
    /// Returns the row as well as the slider, because ShowAnimation scales the whole row. Both
    /// volume rows use the same word width, which lines up their sliders.
    /// </summary>
    static (Rect Row, Slider Slider) Volume(Rect rows, string icon, string key, Action<float> changed)
    {
        var row = Row(rows, icon, key, WordWidth);
        var slider = row.Slider(WordWidth, changed);
        slider.Rect.Grow();
        return (row, slider);
    }

    /// <param name="isShown">whether the switch has a use at the moment; null if it always has</param>
    void Switch(Rect rows, string icon, string key, Func<bool> isOn, Action<bool> changed, Func<bool>? isShown = null)
    {
        var row = Row(rows, icon, key, wordWidth: 0);
        var well = row.Object.Add<WellFace>();
        (well.Corner, well.Strength) = (44, 0.45f);
        row.Spring();
        // Stores the functions rather than their results, so a later Show sees the current
        // settings. Passing the row as the area ties the toggle to the whole row, not just its own
        // picture.
        switches.Add((row.Toggle(changed, area: row), isOn, isShown));
    }

    static Rect Row(Rect rows, string icon, string key, float wordWidth)
    {
        var row = rows.Row(gap: 14).Sized(0, RowHeight).Padded(16, 0);
        row.Icon(Icon.Of(icon), IconSize);
        row.Text(key, TextLook.Button.Left with { Size = RowWord }).Rect.Sized(wordWidth, 0);
        return row;
    }

    /// <summary>
    /// Returns the column that holds all the groups, so the keyboard help pops in as a single part.
    /// </summary>
    static Rect Keys(Rect rows)
    {
        var keys = rows.Column(gap: 30).Padded(20, 34);
        keys.Object.Add<WellFace>().Corner = Theme.PanelCorner;
        var top = keys.Row(gap: 84);
        Group(top, "key_run", Key.W, Key.A, Key.S, Key.D);
        Group(top, "key_weapons", Key.D1, Key.D2, Key.D3, Key.D4);
        var foot = keys.Row(gap: 26);
        Group(foot, "key_ultimate", Key.Space);
        Group(foot, "key_reload", Key.R);
        Group(foot, "key_back", Key.Escape);
        Group(foot, "key_full_screen", Key.F11);
        return keys;
    }

    /// <summary>
    /// Puts the caps side by side with one caption below them, so key_run shows four caps over one
    /// text and key_reload a single cap.
    /// </summary>
    static void Group(Rect place, string key, params ReadOnlySpan<Key> caps)
    {
        var group = place.Column(gap: 28);
        var row = group.Row(gap: 16);
        foreach (var cap in caps) row.KeyCap(cap);
        group.Text(key, TextLook.Small with { Color = Theme.Quiet, Size = 54 });
    }
}
