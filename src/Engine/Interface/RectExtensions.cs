namespace Engine;

public static class RectExtensions
{
    extension(Component component)
    {
        /// <summary>Everything in the interface has a rect.</summary>
        public Rect Rect => component.Get<Rect>() ?? throw new InvalidOperationException($"{component} has no Rect.");
    }
}
