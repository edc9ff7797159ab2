/*
 * Checks the arithmetic of positions, rotations and scales between parents and children. Expected
 * values are worked out by hand or by going there and back, such as a point into world space and
 * home again. Near compares vectors with a small tolerance, since rotations leave float errors.
 */
namespace Engine.Tests;

public class PlacementTests
{
    static void Near(Vector3 expected, Vector3 actual) => Assert.True((expected - actual).Length() < 1e-4f, $"Expected {expected}, but got {actual}");

    [Fact]
    public void AChildMovesWithItsParentAndStaysWhenReleased()
    {
        var parent = new SceneObject { Position = new(1, 0, 0), Rotation = Rotations.Yaw(90), LocalScale = new(2) };
        var child = new SceneObject { Parent = parent, LocalPosition = new(0, 0, 1) };
        // The local (0, 0, 1) is doubled to (0, 0, 2), turned by 90 degrees to (2, 0, 0) and moved
        // by the parent's (1, 0, 0).
        Near(new(3, 0, 0), child.Position);
        parent.Position = new(5, 0, 0);
        Near(new(7, 0, 0), child.Position);
        child.SetParent(null, keepPlace: true);
        Near(new(7, 0, 0), child.Position);
        // Without a parent, the child has to take over the parent's scale to keep its size.
        Near(new(2), child.LocalScale);
        child.SetParent(parent, keepPlace: true);
        Near(new(0, 0, 1), child.LocalPosition);
        Near(child.TransformPoint(new(1, 2, 3)), Vector3.Transform(new(1, 2, 3), child.WorldMatrix));
        Near(new(1, 2, 3), child.InverseTransformPoint(child.TransformPoint(new(1, 2, 3))));
    }

    [Theory]
    [InlineData(0, 90, 0), InlineData(30, 200, 0), InlineData(330, 10, 45), InlineData(0, 0, 350)]
    public void ARotationReturnsTheEulerAnglesItWasMadeFrom(float x, float y, float z)
    {
        var back = Rotations.Euler(x, y, z).ToEuler();
        // Compares by the angle between the two, so 330 and -30 count as equal.
        Assert.Equal(0, Rotations.DeltaAngle(x, back.X), 0.01f);
        Assert.Equal(0, Rotations.DeltaAngle(y, back.Y), 0.01f);
        Assert.Equal(0, Rotations.DeltaAngle(z, back.Z), 0.01f);
    }

    [Fact]
    public void TheZAxisPointsInTheLookDirection()
    {
        // Straight up and straight down are included because there an upward helper axis is
        // parallel to the direction and cannot define the sideways axis.
        foreach (var way in new[] { new Vector3(1, 0, 0), new(0, 0, -1), new(1, 2, 3), new(0, 1, 0), new(0, -1, 0) })
            Near(Vector3.Normalize(way), Vector3.Transform(Vector3.UnitZ, Rotations.Look(way)));
    }
}
