/*
 * Answers questions about what a Sight shows: its words, the parts that belong to a component or
 * an object, and the parts that nothing opaque hides. FindUp decides what belongs together by
 * climbing from a part's object through its parents, so a graphic deep inside an element counts as
 * part of it.
 */
namespace Robot;

static class SightExtensions
{
    const float Opaque = 0.95f;

    extension(Sight sight)
    {
        public IEnumerable<string> Texts => sight.Visible.WordsOf();

        /// <summary>Whether an object with this component is at least partly visible.</summary>
        public bool Sees(Type type) => sight.PartsOf(type).Any();

        public IEnumerable<SeenPart> PartsOf(Type type) =>
            sight.Visible.Where(part => part.Graphic.Object.FindUp(above => above.Components.Any(type.IsInstanceOfType)) != null);

        public bool Sees(SceneObject element) =>
            sight.Visible.Any(part => part.Graphic.Object.FindUp(above => above == element) != null);

        public IEnumerable<SeenPart> Uncovered
        {
            get
            {
                // Visible keeps the drawing order, so only later parts can lie on top of this one.
                var parts = sight.Visible.ToList();
                for (var i = 0; i < parts.Count; i++)
                    if (!parts.Skip(i + 1).Any(later => Covers(later, parts[i]))) yield return parts[i];
            }
        }
    }

    public static IEnumerable<string> WordsOf(this IEnumerable<SeenPart> parts) =>
        parts.Select(part => part.Graphic).OfType<Label>().Select(Wording.Of).Where(text => text.Length > 0);

    /// <summary>The object itself, or its nearest parent that fits.</summary>
    public static SceneObject? FindUp(this SceneObject? from, Func<SceneObject, bool> fits)
    {
        var at = from;
        while (at != null && !fits(at)) at = at.Parent;
        return at;
    }

    /// <summary>
    /// One part alone must span the whole visible area, equal edges included: two panels that each
    /// hide half of a label leave it uncovered.
    /// </summary>
    static bool Covers(in SeenPart upper, in SeenPart lower) => upper.Alpha > Opaque
        && upper.Graphic is PanelFace or ButtonFace or Image { Icon: null, Shape: QuadShape.Box, Fill: ImageFill.None }
        && upper.VisibleLow.X <= lower.VisibleLow.X && upper.VisibleLow.Y <= lower.VisibleLow.Y
        && upper.VisibleHigh.X >= lower.VisibleHigh.X && upper.VisibleHigh.Y >= lower.VisibleHigh.Y;
}
