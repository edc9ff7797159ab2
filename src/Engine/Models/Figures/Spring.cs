using System.Numerics;

namespace Engine;

/// <summary>A value that a spring pulls to its goal.</summary>
struct Spring(float stiffness, float damping)
{
    const float LongestStep = 1 / 60f;      // with longer steps the value would swing wildly

    public Vector3 Value, Velocity;

    public void Step(Vector3 goal, float seconds)
    {
        for (; seconds > 1e-5f; seconds -= LongestStep)
        {
            var step = MathF.Min(seconds, LongestStep);
            Velocity += ((goal - Value) * stiffness - Velocity * damping) * step;
            Value += Velocity * step;
        }
    }
}
