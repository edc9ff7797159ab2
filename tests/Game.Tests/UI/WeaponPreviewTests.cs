/*
 * Checks that a weapon preview is scaled and centred to fit its rect, replaces what the rect held
 * and lies on the canvas layer. It measures the mesh bounds in world space, for a gun and for a
 * grenade.
 */
namespace Game.Tests;

public sealed class WeaponPreviewTests : IDisposable
{
    readonly InterfaceGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(WeaponId.AKM)]
    [InlineData(WeaponId.Throwable_Grenade)]
    public void TheWeaponsModelFillsItsRect(WeaponId id)
    {
        var slot = new SceneObject("Slot") { Parent = game.Root };
        var rect = slot.Add<Rect>();
        rect.Size = new(400, 200);
        // Earlier content of the slot, which the preview has to remove.
        _ = new SceneObject("Old") { Parent = slot };
        GameUtils.ShowWeaponPreview(id, Rarity.EPIC, rect, rect);
        game.Frame();
        var drawable = Assert.Single(slot.AllInChildren<Drawable>());
        var box = Bounds.Of(drawable.Mesh!).Transform(drawable.Object.WorldMatrix);
        var unit = slot.Scale.X;
        // Dividing by the slot's scale turns world size into rect units. The tighter side must be
        // filled to about 0.9, so the model is 360 wide or 180 high, whichever it reaches first.
        Assert.InRange(Math.Max(box.Size.X / 400, box.Size.Y / 200) / unit, 0.89f, 0.91f);
        Assert.Equal(0, Vector3.Distance(box.Center, slot.Position) / unit, 1f);
        Assert.Null(slot.Find("Old"));
        Assert.Equal(Visual.CanvasLayer, drawable.Object.Layer);
    }
}
