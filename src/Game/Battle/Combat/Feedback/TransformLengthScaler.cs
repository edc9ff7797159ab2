namespace Game;

/// <summary>Shortens the parts of a beam that is stopped early; none is ever stretched.</summary>
public sealed class TransformLengthScaler : Component
{
    public struct Entry
    {
        public SceneObject t;

        /// <summary>From this length on the part is whole.</summary>
        public float referenceLength;
    }

    public Entry[] entries = [];

    public void UpdateLength(float length)
    {
        foreach (var entry in entries)
        {
            var share = length < entry.referenceLength ? length / entry.referenceLength : 1;
            entry.t.LocalScale = entry.t.LocalScale with { Z = share };
        }
    }
}
