/*
 * Builds the canvas that holds what floats over a fight, and the templates of its texts.
 * BuildCanvas makes the root together with the components that show damage numbers and notices,
 * while Of turns a name and a look into a template for one text object. The texts hang under one
 * root, so Hide can fade a single CanvasGroup.
 */
namespace Game;

/// <summary>Words and numbers that float over a fight. Their sizes are in hundredths of a metre.</summary>
public static class FloatingTexts
{
    public static SceneObject BuildCanvas()
    {
        var canvas = new SceneObject(nameof(SceneReferences.WorldCanvas)) { Layer = Visual.CanvasLayer, LocalScale = new(0.01f) };
        canvas.Add<CanvasGroup>();
        canvas.Add<Rect>().Size = Vector2.Zero;
        canvas.Add<Canvas>().IsInWorld = true;
        var numbers = new SceneObject("Numbers") { Layer = Visual.CanvasLayer, Parent = canvas };
        numbers.Add<Rect>().Size = Vector2.Zero;
        numbers.Add<DamageNumbersController>();
        canvas.Add<FloatingTextController>();
        return canvas;
    }

    /// <summary>Fades out all words, numbers and health bars. They return with the next stage.</summary>
    public static void Hide(float seconds = 0.15f) => SceneReferences.WorldCanvas?.Get<CanvasGroup>()?.FadeTo(0, seconds);

    public static readonly Template Number = Of("Number", TextLook.BigNumber with { Size = 33 });
    public static readonly Template Notice = Of("Notice", TextLook.Number with { Size = 34 });
    public static readonly Template Headshot = Of("Headshot", TextLook.ScreenTitle with { Size = 52, LeastSize = 0 }, "headshot");

    static Template Of(string name, TextLook look, string? key = null) => new(name, () =>
    {
        // Starts hidden, which NumberAnimator.IsFree reads as ready for use.
        var root = new SceneObject(name) { Layer = Visual.CanvasLayer, Active = false };
        var rect = root.Add<Rect>();
        rect.Size = new(10);
        var label = root.Add<Label>();
        look.Apply(label);
        // Looked up when the object is built, not when this class is initialised.
        if (key != null) label.Text = LocalizedUIText.GetString(key);
        return root;
    });
}
