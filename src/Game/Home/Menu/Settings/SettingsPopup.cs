/*
 * Runs the settings popup: Show copies the stored settings into the widgets, and the handlers
 * write each change straight back. Volume is the exception, since it is heard at once but saved
 * only when the sliders are released or the popup is disabled. Opening the popup lifts the
 * muffling of the gameplay sound, and hiding it muffles the sound again if the game is still
 * paused. IsInLevel decides which rows and messages suit the menu or a battle.
 */
namespace Game;

/// <summary>The player's settings, in the menu and in a paused battle. Changes take effect immediately.</summary>
[KnownIn(SceneKind.Menu | SceneKind.Game)]
public sealed partial class SettingsPopup : UIPopup
{
    const float FadeSeconds = 0.1f, PopSeconds = 0.2f, PartsApart = 0.05f;

    static AudioManager Loudness => AudioManager.Instance!;

    /// <summary>
    /// Set by both slider handlers and cleared by Frame once the volume is saved.
    /// </summary>
    bool isVolumeUnsaved;

    static bool IsInLevel => SceneReferences.GameController != null;

    public override void Show(bool withAnimation)
    {
        Corvane.trackScreen("settings");
        foreach (var (toggle, isOn, isShown) in switches)
        {
            // Set quietly because the change handlers do more than store a value; the rumble
            // handler, for one, plays a vibration.
            toggle.SetQuietly(isOn());
            toggle.Object.Active = isShown?.Invoke() ?? true;
        }
        musicSlider.Value = Loudness.data.musicVolume;
        // Brings the picture in line with the stored volume, without waiting for the player to
        // move the slider.
        ShowMusic(musicSlider.Value);
        soundsSlider.Value = Loudness.GetSoundVolume();
        SceneReferences.Audio?.UnmuffleGameplay();
        SceneReferences.MenuSounds.settingsOpen?.Play();
        restorePurchasesButton.Object.Active = InAppStore.Provider.MayOwe;
        gdprButton.Object.Active = Corvane.isGdprApplicable();
        RefreshCloudSection();
        versionLabel.Text = GameUtils.GetVersionText();
        base.Show(withAnimation);
    }

    public void OnBackButton()
    {
        SceneReferences.MenuSounds.settingsClose?.Play();
        Hide(withAnimation: true);
    }

    protected override void Frame()
    {
        // Gives the player a sound by which to judge the volume while the slider is held.
        if (soundsSlider.IsPressed) SceneReferences.Sounds.audioSettingsTest?.Play();
        // A drag changes the volume many times, so saving waits until neither slider is pressed.
        if (!isVolumeUnsaved || soundsSlider.IsPressed || musicSlider.IsPressed) return;
        isVolumeUnsaved = false;
        Loudness.SaveData();
    }

    /// <summary>
    /// Covers a change that Frame has not saved yet. The instance is checked for null here, unlike
    /// in Loudness, because the manager may already be gone.
    /// </summary>
    protected override void Disabled() => AudioManager.Instance?.SaveData();

    void OnMusicSlider(float volume)
    {
        Loudness.SetMusicVolume(volume);
        isVolumeUnsaved = true;
        ShowMusic(volume);
    }

    void ShowMusic(float volume)
    {
        // The volume is used directly as the scale: 0.5 halves the notes, and 0 makes them vanish
        // and stops the cat.
        foreach (var note in notes) note.LocalScale = new(volume);
        cat.IsEnabled = volume > 0;
    }

    void OnSoundSlider(float volume)
    {
        Loudness.SetSoundVolume(volume);
        isVolumeUnsaved = true;
    }

    static void OnHapticToggle(bool isOn)
    {
        GameStorage.SetHaptic(isOn ? 1 : 0);
        HapticFeedback.Play(1);
    }

    static void OnLeftHandedToggle(bool isOn) => GameStorage.SetLeftHanded(isOn ? 1 : 0);

    public void OnHelpButton() => director.PrependPopup<HelpPopup>(hideOthers: false);

    static void OnWithdrawConsent() => Corvane.revokeGdprConsent();

    public void OnRestorePurchasesButton() => RestorePurchases().Forget();

    /// <summary>Gives the player goods that were paid for but have not arrived.</summary>
    async Task RestorePurchases()
    {
        // Blocks a second request while this one is running.
        restorePurchasesButton.Interactable = false;
        // Null means the request failed, false that nothing was owed and true that goods were
        // restored. In a level, true selects a text of its own.
        var answer = await Purchaser.Restore() switch
        {
            null => "restore_failed",
            false => "restore_nothing",
            true => IsInLevel ? "restore_at_home" : "restore_done",
        };
        // The popup may have been destroyed during the wait, and its button with it.
        if (!this.Exists()) return;
        restorePurchasesButton.Interactable = true;
        FloatingErrorText.Tell(restorePurchasesButton, LocalizedUIText.GetString(answer));
    }

    static void OnNotificationToggle(bool isOn)
    {
        // Runs for either choice, so switching reminders off also counts as having been asked.
        NotificationManager.MarkPermissionRequested();
        GameStorage.SetNotificationsSetting(isOn ? 1 : 0);
    }

    static void OnQualityToggle(bool isOn)
    {
        GraphicsQuality.SetLevel(isOn ? 1 : 0);
        GraphicsQuality.Apply();
    }

    public override void ShowAnimation(bool withAnimation)
    {
        // This order is the order in which the parts pop in.
        Rect[] parts = [title.Rect, blockMusic, blockSounds, .. switches.Select(static row => row.Toggle.Rect), blockKeys, signInButton.Rect,
            signOutButton.Rect, cloudIdButton.Rect, restorePurchasesButton.Rect, gdprButton.Rect, helpButton.Rect, backButton.Rect];
        // Stops tweens left from an earlier showing, which would otherwise overwrite the starting
        // values set below.
        Tween.Kill([canvasGroup, .. parts]);
        canvasGroup.Alpha = withAnimation ? 0 : 1;
        foreach (var part in parts) part.Object.LocalScale = new(withAnimation ? 0 : 1);
        if (!withAnimation)
        {
            OnShowFinished();
            return;
        }
        // Real time keeps the animation running while the game is paused.
        canvasGroup.FadeTo(1, FadeSeconds).RealTime();
        // Only visible parts advance the delay, so hidden ones leave no gap. If the second of
        // three parts is hidden, they start at 0.05, 0.05 and 0.1 seconds.
        var delay = 0f;
        // Hidden parts grow too, because they can appear later, for example when the window becomes wider.
        foreach (var part in parts)
            part.ScaleTo(1, PopSeconds).After(part.Object.Active ? delay += PartsApart : delay).With(Ease.OutBack).RealTime();
        // The delay now belongs to the last visible part, so ten visible parts finish after 0.5 +
        // 0.2 = 0.7 seconds.
        AfterReal(delay + PopSeconds, OnShowFinished);
    }

    public override void HideAnimation(bool withAnimation)
    {
        // Closes without animation whatever the caller asks for, including OnBackButton.
        base.HideAnimation(withAnimation: false);
        if (GameUtils.IsPaused) SceneReferences.Audio?.MuffleGameplay();
    }
}
