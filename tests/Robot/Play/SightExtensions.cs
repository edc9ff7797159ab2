namespace Robot;

/// <summary>What a player recognises in <see cref="Sight"/>: words, and things by their kind.</summary>
static class SightExtensions
{
    extension(Sight sight)
    {
        /// <summary>Every visible text, as it reads.</summary>
        public IEnumerable<string> Texts => sight.Visible.Select(part => part.Graphic).OfType<Label>().Select(Wording.Of).Where(text => text.Length > 0);

        /// <summary>Whether a component of a type, or anything that hangs on it, can be seen.</summary>
        public bool Sees(Type type) => sight.Visible.Any(part => part.Graphic.Object.FindUp(above => above.Components.Any(type.IsInstanceOfType)) != null);

        public bool SeesScreen(UIScreen screen) => sight.Sees(screen.Object);

        public bool Sees(SceneObject element) => sight.Visible.Any(part => part.Graphic.Object.FindUp(above => above == element) != null);
    }

    /// <summary>The object itself or the nearest one above it for which this holds.</summary>
    public static SceneObject? FindUp(this SceneObject? from, Func<SceneObject, bool> fits)
    {
        var at = from;
        while (at != null && !fits(at)) at = at.Parent;
        return at;
    }
}
