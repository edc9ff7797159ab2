namespace Game;

/// <summary>A slice of a circle.</summary>
public abstract class CircleElement : Component
{
    public float widthDegrees = 90;

    public virtual void SetWidth(float degrees) => widthDegrees = degrees;

    public abstract void UpdateLayout();

    /// <summary>Returns the angles at which the slice begins (X) and ends (Y), in degrees clockwise.</summary>
    public Vector2 GetDegreeRange()
    {
        var start = -Object.LocalEulerAngles.Z;
        return new(start, start + widthDegrees);
    }
}
