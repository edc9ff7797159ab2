/*
 * Checks which instances ObjectPool hands out again and how pooled objects and singletons outlast
 * a scene. A Template holds the factory for new instances and is also the key by which the pool
 * finds old ones. The constructor enters a scene first, as the tests create objects in it and
 * later replace it.
 */
namespace Engine.Tests;

public sealed class ObjectPoolTests : IDisposable
{
    static readonly Template Shell = new("Shell", () => new SceneObject());

    static readonly Template<Spark> Sparks = new("Spark", () =>
    {
        var spark = new SceneObject();
        spark.Add<Spark>();
        return spark;
    });

    readonly GameProcess game = new();

    public ObjectPoolTests() => game.Scenes.Enter(new("Level"));

    public void Dispose() => game.Dispose();

    [Fact]
    public void ThePoolReusesItsInstances()
    {
        var first = ObjectPool.Get(Sparks, cap: 2);
        var second = ObjectPool.Get(Sparks, cap: 2);
        Assert.NotSame(first, second);
        // With a cap of 2 and both in use, the pool takes back the one handed out longest ago. It
        // is enabled anew, which raises lives to 2.
        Assert.Same(first, ObjectPool.Get(Sparks, cap: 2));
        Assert.Equal(2, first.lives);
        Assert.Same(second, ObjectPool.Get(Sparks, cap: 2));
        var third = ObjectPool.Get(Sparks);
        third.Object.Active = false;
        Assert.Same(third, ObjectPool.Get(Sparks));

        var large = ObjectPool.Show(Shell, Vector3.Zero, scale: 6);
        large.Active = false;
        Assert.Same(large, ObjectPool.Show(Shell, Vector3.Zero));
        // The scale of 6 from the last use must not stick to the reused object.
        Assert.Equal(Vector3.One, large.LocalScale);
    }

    [Fact]
    public void AnObjectIsReusedWhenItsParentIsOff()
    {
        var shell = ObjectPool.Get(Shell);
        var holder = shell.Parent = SceneObject.New("holder");
        holder.Active = false;
        // For a template of plain objects, being inactive through a parent is enough. The pool has
        // to free the object from that parent, or it would stay invisible.
        Assert.Same(shell, ObjectPool.Get(Shell));
        Assert.True(shell.ActiveInTree);
    }

    [Fact]
    public void AComponentIsReusedOnlyWhenItsOwnObjectIsOff()
    {
        var spark = ObjectPool.Get(Sparks);
        var holder = spark.Object.Parent = SceneObject.New("holder");
        holder.Active = false;
        // A template of components looks at the object's own switch, so a parent that is off does
        // not free the instance.
        Assert.NotSame(spark, ObjectPool.Get(Sparks));
        spark.Object.Active = false;
        Assert.Same(spark, ObjectPool.Get(Sparks));
    }

    [Fact]
    public void PooledInstancesOutliveTheSceneButNotTheirParent()
    {
        var kept = ObjectPool.Get(Shell);
        var lost = ObjectPool.Get(Shell);
        // The new parent belongs to the scene, so this instance is destroyed with it, while the
        // other one survives.
        lost.Parent = SceneObject.New("ragdoll");
        game.Scenes.Enter(new("Next"));
        Assert.True(kept.ActiveInTree);
        Assert.False(lost.Exists());
        ObjectPool.DisableAll();
        Assert.False(kept.Active);
        Assert.Same(kept, ObjectPool.Get(Shell));
        // The destroyed instance must not come out of the pool again.
        Assert.NotSame(lost, ObjectPool.Get(Shell));
        ObjectPool.DestroyAll();
        Assert.False(kept.Exists());
        Assert.NotSame(kept, ObjectPool.Get(Shell));
    }

    [Fact]
    public void SingletonsOutliveTheScene()
    {
        var placed = SceneObject.New("jukebox").Add<Jukebox>();
        Assert.Same(placed, Jukebox.Instance);
        // With none placed in the scene, Instance creates one and names it after its type.
        Assert.Equal("Radio (Singleton)", Radio.Instance!.Name);
        game.Scenes.Enter(new("Next"));
        Assert.Same(placed, Jukebox.Instance);
        placed.Object.DestroyNow();
        // After its destruction the singleton stays null; asking again does not create a new one.
        Assert.Null(Jukebox.Instance);
        Assert.NotNull(Radio.Instance);
    }

    sealed class Spark : Component
    {
        public int lives;

        protected override void Enabled() => lives++;
    }

    sealed class Jukebox : Singleton<Jukebox>;

    sealed class Radio : Singleton<Radio>;
}
