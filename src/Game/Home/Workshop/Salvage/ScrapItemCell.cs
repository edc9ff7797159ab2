/*
 * Shows one weapon that can be picked for shredding, with a frame and tick when selected and a
 * dark cover when blocked. Setup takes the weapon and works out whether and why it is blocked;
 * SetSelected changes the choice. Both store their state first and then call Redraw, since Draw
 * reads only that state. Taps go to the owner, which must be set before the cell can be clicked.
 */
namespace Game;

/// <summary>A weapon in the shredder's list. Weapons that are locked or in a loadout can't be chosen.</summary>
public sealed class ScrapItemCell : InventoryCell
{
    const float Rim = 12, LockSize = 130, HolderSize = 74, AppearSeconds = 0.1f, PulseScale = 1.05f, PulseSeconds = 0.075f;

    public InventoryScrapPanel owner = null!;

    UIItemWeapon uiItemWeapon = null!;

    Rect selectedFrame = null!;
    Rect selectedTick = null!;

    Rect lockedOverlay = null!;

    readonly List<Rect> loadoutNumbers = [];
    /// <summary>
    /// Counted from 0. The loadout holders and the message add 1, so index 0 reads as "1".
    /// </summary>
    List<int> loadoutIndices = [];

    public static readonly Template<ScrapItemCell> Template = Recipe.Of<ScrapItemCell>((cell, root) =>
    {
        cell.Build(root);
        cell.MakeButton();
        cell.Get<Button>()!.PauseAfterPress = DoublePress.Seconds;
    });

    public ItemWeapon Weapon { get; private set; } = null!;

    public bool IsSelected { get; private set; }

    public bool IsLocked { get; private set; }

    static Equipment Equipment => ItemController.Instance!.equipment;

    public void Setup(ItemWeapon weapon)
    {
        IsSeen = false;
        (Weapon, IsSelected) = (weapon, false);
        IsLocked = weapon.locked || Equipment.IsItemWeaponEquipped(weapon);
        // A locked weapon gets no indices even if it is equipped. The empty list makes
        // OnCellButton give the lock as the reason, and no loadout numbers appear.
        loadoutIndices = weapon.locked ? [] : Equipment.GetLoadoutIndicesWithWeapon(weapon);
        Redraw();
    }

    public void SetSelected(bool selected, bool animate)
    {
        IsSelected = selected;
        Redraw();
        if (selected && animate) PlaySelectPulse();
    }

    /// <summary>
    /// The cell doesn't select itself here. IsSelected changes only through Setup and SetSelected,
    /// so the owner can refuse a click.
    /// </summary>
    public override void OnCellButton()
    {
        if (!IsLocked) owner.OnCellClicked(this);
        else FloatingErrorText.Show(this, loadoutIndices.Count == 0 ? LocalizedUIText.GetString("locked_from_salvage")
            : LocalizedUIText.GetString("equipped_in_loadouts", string.Join(", ", loadoutIndices.Select(static index => index + 1))));
    }

    public void PlayAppearAnimation(float delay) => Object.GrowIn(AppearSeconds, delay);

    void PlaySelectPulse()
    {
        // Fast taps would otherwise run two pulses on one scale. No reset is needed, because the
        // sequence ends at 1 from wherever the killed tween stopped.
        Tween.Kill(Object);
        Tween.Sequence(owner: Object).Append(Object.ScaleTo(PulseScale, PulseSeconds)).Append(Object.ScaleTo(1, PulseSeconds)).RealTime();
    }

    protected override void BuildVisual(Rect visual)
    {
        selectedFrame = visual.Cover(-Rim);
        // The frame reaches Rim beyond the cell on each side, so its corner radius grows by the
        // same 12 to run parallel to the cell's corner.
        selectedFrame.Ground(Theme.DoneTop, Theme.DoneFoot, Theme.CellCorner + Rim);
        uiItemWeapon = visual.Part(UIItemWeapon.Template);
        selectedTick = visual.Tick(84);

        lockedOverlay = visual.Cover();
        lockedOverlay.Ground(Theme.Ink.WithAlpha(0.6f), Theme.CellCorner);
        lockedOverlay.Icon(Icon.Of("Lock"), LockSize).Rect.AnchoredPosition = new(0, Height * 0.12f);
        var holders = lockedOverlay.Row(gap: 8).Pin(Align.Bottom, 0, 12);
        // A holder's place in the list is its loadout index, which Draw relies on when it matches
        // holders to loadoutIndices.
        for (var index = 0; index < Equipment.LoadoutCount; index++) loadoutNumbers.Add(AddHolder(holders, index));
    }

    static Rect AddHolder(Rect row, int index)
    {
        var holder = row.Child().Sized(HolderSize, HolderSize);
        holder.Ground(ButtonLook.Plain.Top, ButtonLook.Plain.Foot, 24).Edged(ButtonLook.Plain.Edge, 5);
        holder.Label(TextLook.Button with { Size = 56, OutlineColor = ButtonLook.Plain.Line }, $"{index + 1}");
        return holder;
    }

    protected override void Draw()
    {
        uiItemWeapon.Setup(Weapon);
        // Hides two icons, because the tick appears in the same corner.
        uiItemWeapon.upgradeIcon.Object.Active = uiItemWeapon.lockIcon.Object.Active = false;
        lockedOverlay.Object.Active = IsLocked;
        for (var index = 0; index < loadoutNumbers.Count; index++) loadoutNumbers[index].Object.Active = loadoutIndices.Contains(index);
        selectedFrame.Object.Active = selectedTick.Object.Active = IsSelected;
    }
}
