/*
 * Builds the panel for a selected item: a large preview that can be dragged, a title and the
 * buttons to equip, improve and put down. Both a weapon and a gear preview are made, and LockTo in
 * the other half shows the one that fits. The root follows the target on screen, while the view
 * inside it carries the face, the rise and the scaling, so the two movements don't disturb each
 * other.
 */
namespace Game;

public sealed partial class MenuSelectedItem
{
    /// <summary>
    /// PreviewScale widens a cell to 576, which is the panel's width without its padding: 640 - 2 *
    /// 32.
    /// </summary>
    const float Wide = 640, Padding = 32, PreviewScale = 576 / LootCell.Width, PreviewHeight = LootCell.Height * PreviewScale, ButtonHeight = 160;

    public Rect view;

    /// <summary>Hides the rest of the panel while the player drags the preview.</summary>
    public CanvasGroup around;

    public Rect preview;
    public Draggable drag;
    public UIItemWeapon weaponPreview;
    public UIItemGear gearPreview;
    public Label title;

    public Button buttonEquip, buttonUnequip, buttonInfo;
    public Label equipLabel, infoLabel;
    public GoKey infoKey;

    public static readonly Template<MenuSelectedItem> Template = Recipe.Of<MenuSelectedItem>((panel, root) =>
    {
        root.Pin(Align.Center).Sized(Wide, 0);
        root.Object.Add<OwnOrder>().Order = 3;
        panel.view = root.Column(gap: 20).Padded(Padding).Filled();
        panel.view.Object.Add<PanelFace>();
        panel.view.Object.Add<FocusCard>();
        panel.view.Object.Get<ContentFit>()!.Width = false;
        panel.view.Width = Wide;
        panel.around = panel.view.Object.Add<CanvasGroup>();

        var place = panel.view.Child("Preview").Sized(0, PreviewHeight);
        // The preview keeps the size of a cell and is enlarged by its scale alone, so ShowDragged
        // can bring it back to cell size with a scale of 1. The place around it reserves the
        // enlarged height.
        panel.preview = place.Child().Pin(Align.Center).Sized(LootCell.Width, LootCell.Height);
        // Keeps the preview visible while the alpha of the group around it is 0 during a drag.
        panel.preview.Object.Add<CanvasGroup>().IgnoresParents = true;
        panel.weaponPreview = panel.preview.Part(UIItemWeapon.Template);
        panel.gearPreview = panel.preview.Part(UIItemGear.Template);
        panel.drag = place.Object.Add<Draggable>();
        panel.drag.carried = panel.preview;
        panel.drag.began = panel.OnDragBegan;
        panel.drag.dropped = panel.Drop;

        panel.title = panel.view.Label(TextLook.Button with { Size = 72, LeastSize = 36 });
        panel.buttonEquip = panel.view.Button("carry_it", panel.OnEquipButton, ButtonLook.Go, height: ButtonHeight);
        panel.buttonEquip.Object.Add<GoKey>();
        panel.equipLabel = panel.buttonEquip.GetInChildren<Label>()!;
        panel.buttonInfo = panel.view.Button("improve", panel.OnInfoButton, height: ButtonHeight);
        // The equip button has a GoKey too, so this one is enabled only when the equip button is
        // hidden.
        panel.infoKey = panel.buttonInfo.Object.Add<GoKey>();
        panel.infoLabel = panel.buttonInfo.GetInChildren<Label>()!;
        panel.buttonUnequip = panel.view.Button("put_it_down", panel.OnUnequipButton, ButtonLook.Quiet, height: ButtonHeight);

        panel.view.BackKey(panel.Close);
    });
}
