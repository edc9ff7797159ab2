using System.Reflection;

namespace Game;

public static class Recipe
{
    /// <summary>
    /// Makes the template of a component. If a public field holds an unnamed element, the element gets the field's name, such as "yesButton".
    /// The robot player of the tests finds elements by these names.
    /// </summary>
    public static Template<T> Of<T>(Action<T, Rect> build) where T : Component, new() => new(typeof(T).Name, () =>
    {
        var root = new SceneObject(typeof(T).Name) { Layer = Visual.CanvasLayer };
        var rect = root.Add<Rect>().Stretch();
        if (typeof(T).IsAssignableTo(typeof(UIScreen))) root.Add<CanvasGroup>();
        var component = root.Add<T>();
        build(component, rect);
        NameElements(component);
        return root;
    });

    internal static void NameElements(Component component)
    {
        foreach (var field in component.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
        {
            var held = field.GetValue(component) switch
            {
                Component { Object: { } owner } => owner,
                SceneObject found => found,
                _ => null,
            };
            if (held is { Name: "" }) held.Name = field.Name;
        }
    }
}
