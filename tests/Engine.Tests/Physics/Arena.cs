/*
 * Sets up a game process with one scene for physics and navigation tests, and builds the objects
 * they need. Each builder adds its components, applies the caller's settings and only then wakes
 * the object, so that it starts with its final shape and values. Ears sits on boxes and balls and
 * records the touches that the engine reports, for a test to read after Steps.
 */
namespace Engine.Tests;

public sealed class Arena : IDisposable
{
    /// <summary>
    /// The set seed makes chance in the game the same in every run.
    /// </summary>
    public GameProcess Game { get; } = new(new() { Seed = 7 });

    public Arena() => Game.Scenes.Enter(new("Arena"));

    public void Dispose() => Game.Dispose();

    /// <summary>Runs this many physics steps, one in each frame.</summary>
    public void Steps(int count)
    {
        for (; count > 0; count--) Game.Frame(0.02f);
    }

    /// <summary>
    /// The box is 1 high with its centre at -0.5, so the upper side is at y = 0 and a ball of
    /// radius 0.5 rests at 0.5.
    /// </summary>
    public SceneObject Floor() => Box(new(0, -0.5f, 0), new(200, 1, 200));

    public SceneObject Box(Vector3 place, Vector3 size, bool isTrigger = false, int layer = 0) =>
        Thing<BoxCollider>(place, box => (box.Size, box.IsTrigger) = (size, isTrigger), layer);

    public SceneObject Thing<T>(Vector3 place, Action<T> set, int layer = 0) where T : Collider, new()
    {
        var thing = new SceneObject(typeof(T).Name) { Layer = layer };
        set(thing.Add<T>());
        thing.Add<Ears>();
        thing.Position = place;
        return thing.Wake();
    }

    public Body Ball(Vector3 place, float radius = 0.5f, Action<Body>? set = null)
    {
        var ball = new SceneObject("Ball");
        ball.Add<SphereCollider>().Radius = radius;
        var body = ball.Add<Body>();
        ball.Add<Ears>();
        ball.Position = place;
        // Runs before Wake, so a body that is made kinematic or given a velocity here is so from
        // its first step.
        set?.Invoke(body);
        ball.Wake();
        return body;
    }

    public T Person<T>(Vector3 place, Action<T>? set = null) where T : Component, new()
    {
        var person = new SceneObject("Person") { Position = place };
        var capsule = person.Add<CapsuleCollider>();
        capsule.Radius = 0.35f;
        capsule.Height = 1.7f;
        // Half the height of 1.7, which puts the feet at the object's own position.
        capsule.Center = new(0, 0.85f, 0);
        var legs = person.Add<T>();
        set?.Invoke(legs);
        person.Wake();
        return legs;
    }
}

/// <summary>Records what touches an object, and counts the colliders that enter and leave it.</summary>
public sealed class Ears : Component, ITouchListener
{
    public List<Contact> Contacts { get; } = [];
    public List<Collider> Visits { get; } = [];
    public int Stays { get; private set; }
    public int Farewells { get; private set; }
    public Action<Contact>? OnContact { get; set; }
    public Action<Collider>? OnEntered { get; set; }

    public void Touched(in Contact contact)
    {
        Contacts.Add(contact);
        // Called after the contact is stored, so a listener finds it already in Contacts.
        OnContact?.Invoke(contact);
    }

    public void Entered(Collider other)
    {
        Visits.Add(other);
        OnEntered?.Invoke(other);
    }

    public void Stayed(Collider other) => Stays++;

    public void Left(Collider other) => Farewells++;
}
