/*
 * Builds the strip at the bottom middle of the screen that holds the weapon row, and gives the
 * component the template and the list in which Setup creates the buttons.
 */
namespace Game;

public sealed partial class WeaponSelection
{
    public CanvasGroup canvasGroup;
    public Template<WeaponSelectionItem> itemTemplate;
    public Rect listTransform;

    public static WeaponSelection AddTo(Rect screen)
    {
        var place = screen.Child("WeaponSelection").Pin(Align.Bottom, 0, 36).Sized(0, WeaponSelectionItem.Height);
        var bar = place.Object.Add<WeaponSelection>();
        bar.canvasGroup = place.Object.Add<CanvasGroup>();
        bar.itemTemplate = WeaponSelectionItem.Template;
        bar.listTransform = place.Row(gap: 30).Pin(Align.Bottom);
        return bar;
    }
}
