/*
 * Checks that a SceneDrawing lets go of meshes it no longer draws, by following the first of 2001
 * through a weak reference.
 */
namespace Engine.Tests;

public sealed class SceneDrawingTests
{
    [Fact]
    public void MeshesOfEarlierStagesDoNotStayInMemory()
    {
        var drawing = new SceneDrawing();
        var first = DrawNewMesh();
        for (var i = 0; i < 2000; i++) DrawNewMesh();
        GC.Collect();
        Assert.False(first.IsAlive);

        // A method of its own keeps the mesh out of the test's local variables, which could hold
        // it in memory.
        WeakReference DrawNewMesh()
        {
            var mesh = new Mesh([], [], [], []);
            drawing.Begin(default);
            drawing.Add(mesh, default, new());
            return new(mesh);
        }
    }
}
