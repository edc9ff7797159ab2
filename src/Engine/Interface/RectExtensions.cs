namespace Engine;

public static class RectExtensions
{
    extension(Component component)
    {
        /// <summary>The rect of the component's object. Only objects in the interface have one; for others this throws.</summary>
        public Rect Rect => component.Get<Rect>() ?? throw new InvalidOperationException($"{component} has no Rect.");
    }
}
