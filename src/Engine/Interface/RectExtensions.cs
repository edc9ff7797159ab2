namespace Engine;

public static class RectExtensions
{
    extension(Component component)
    {
        /// <summary>The rect of the component's object; everything in the interface has one.</summary>
        public Rect Rect => component.Get<Rect>() ?? throw new InvalidOperationException($"{component} does not stand in the interface.");
    }
}
