/*
 * Decides which colliders may meet, and turns overlaps and contacts into news for components.
 * During a simulation step the two filters call Note, which keeps one Touch for each pair and
 * stamps it with the step's number. Afterwards TellTouches passes each touch to Update, which
 * tells new ones, repeats the news for triggers and ends those that were not seen for too long. So
 * listeners hear of these touches only when the simulation has finished its step.
 */
using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

sealed partial class PhysicsWorld : IBroadPhaseFilter, INarrowPhaseFilter
{
    /// <summary>A touch is over when the colliders have been apart for more steps than this.</summary>
    const int MostStepsApart = 2;

    /// <summary>
    /// Bit n of masks[layer] is set if that layer meets layer n. SetMeeting writes both directions,
    /// so CanMeet needs to read only one.
    /// </summary>
    readonly int[] masks = new int[32];
    readonly HashSet<long> ignored = [];
    readonly TriangleEdgeCollisionFilter edges = new();

    /// <summary>
    /// The dictionary finds a touch by its pair, and the list keeps the order in which touches
    /// began, which is the order of telling. Both must hold the same touches.
    /// </summary>
    readonly Dictionary<long, Touch> touching = [];
    readonly List<Touch> touches = [];
    readonly Stack<Touch> spare = [];
    int step;

    sealed class Touch
    {
        public Collider First = null!, Second = null!;
        public bool IsTrigger, IsTold;
        public int LastStep;
        public Vector3 Point, Normal, Velocity;             // the normal leads from the second to the first
    }

    public int MaskOf(int layer) => masks[layer];

    public void SetMeeting(int layer, int other, bool meet)
    {
        // For layers 2 and 5, this changes bit 5 of masks[2], and the next line bit 2 of masks[5].
        masks[layer] = meet ? masks[layer] | 1 << other : masks[layer] & ~(1 << other);
        masks[other] = meet ? masks[other] | 1 << layer : masks[other] & ~(1 << layer);
    }

    public void Ignore(Collider one, Collider other, bool ignore)
    {
        // The flag means that the set "ignored" must be searched for this collider, not that it
        // holds a pair. It spares other colliders the search.
        one.IgnoresSome = other.IgnoresSome = true;
        if (ignore) ignored.Add(Pair(one, other));
        else ignored.Remove(Pair(one, other));
        one.Body?.ForgetContacts();
        other.Body?.ForgetContacts();
    }

    public bool IsIgnored(Collider one, Collider other) =>
        one.IgnoresSome && other.IgnoresSome && ignored.Contains(Pair(one, other));

    public void Forget(Collider collider)
    {
        // A key holds one number in each half, so both halves are compared.
        if (collider.IgnoresSome) ignored.RemoveWhere(pair => (int)(pair >> 32) == collider.Number || (int)pair == collider.Number);
    }

    bool CanMeet(Collider one, Collider other)
    {
        if ((masks[one.Object.Layer] >> other.Object.Layer & 1) == 0 || IsIgnored(one, other)) return false;
        // A collider without a body needs a partner whose body detects collisions, so two
        // colliders without bodies never meet.
        if (one.Body == null) return other.Body is { DetectsCollisions: true };
        if (other.Body == null) return one.Body.DetectsCollisions;
        // Colliders of the same body do not meet, nor do those of two bodies in one chain. Chain 0
        // means no chain, so two bodies with 0 can meet.
        return one.Body != other.Body && one.Body.DetectsCollisions && other.Body.DetectsCollisions &&
               (one.Body.Chain == 0 || one.Body.Chain != other.Body.Chain);
    }

    /// <summary>
    /// The lower number goes into the upper half, so the order of the arguments does not matter: 3
    /// and 7 give the same key as 7 and 3.
    /// </summary>
    static long Pair(Collider one, Collider other) => one.Number < other.Number
        ? (long)one.Number << 32 | (uint)other.Number
        : (long)other.Number << 32 | (uint)one.Number;

    // Called for each pair whose bounding boxes overlap. Returns true if the two may push each other.
    bool IBroadPhaseFilter.Filter(IDynamicTreeProxy proxyA, IDynamicTreeProxy proxyB)
    {
        Collider one = Collider.Of(proxyA), other = Collider.Of(proxyB);
        if (!CanMeet(one, other)) return false;
        if (!one.IsTrigger && !other.IsTrigger) return true;
        // This comes before the exact overlap test, so a trigger pair that nobody hears costs
        // little and gets no Touch.
        if (!one.IsHeard && !other.IsHeard) return false;
        var (shapeA, shapeB) = ((RigidBodyShape)proxyA, (RigidBodyShape)proxyB);
        if (NarrowPhase.Overlap(shapeA, shapeB, shapeA.RigidBody.Orientation, shapeB.RigidBody.Orientation,
                shapeA.RigidBody.Position, shapeB.RigidBody.Position))
            Note(one, other).IsTrigger = true;
        // False even if the shapes overlap, because a trigger must not push anything.
        return false;
    }

    // Called for each pair that touches. Returns false if the two must not push each other.
    bool INarrowPhaseFilter.Filter(RigidBodyShape shapeA, RigidBodyShape shapeB, ref JVector pointA, ref JVector pointB,
        ref JVector normal, ref float penetration)
    {
        // The edge filter gets the points and the normal by reference and may change them, so it
        // must run before they are stored.
        if (!edges.Filter(shapeA, shapeB, ref pointA, ref pointB, ref normal, ref penetration)) return false;
        var touch = Note(Collider.Of(shapeA), Collider.Of(shapeB));
        // Until the touch is told, each further contact of the pair overwrites the values below.
        // Later ones only renew the step in Note.
        if (touch.IsTold) return true;
        // The touch keeps the order of the call that created it, but a later call may bring the
        // shapes the other way round. Normal and velocity then need the opposite sign.
        var isTurned = touch.First != Collider.Of(shapeA);
        touch.Point = pointB;
        touch.Normal = isTurned ? normal : -normal;
        touch.Velocity = shapeA.RigidBody.Velocity - shapeB.RigidBody.Velocity;
        if (isTurned) touch.Velocity = -touch.Velocity;
        return true;
    }

    Touch Note(Collider one, Collider other)
    {
        var pair = Pair(one, other);
        if (!touching.TryGetValue(pair, out var touch))
        {
            // A used touch still has its old point, normal and velocity. The narrow phase filter
            // overwrites them before a solid touch is told.
            touch = spare.TryPop(out var used) ? used : new();
            (touch.First, touch.Second) = (one, other);
            (touch.IsTold, touch.IsTrigger) = (false, false);
            touching.Add(pair, touch);
            touches.Add(touch);
        }
        touch.LastStep = step;
        return touch;
    }

    void TellTouches()
    {
        var kept = 0;
        for (var i = 0; i < touches.Count; i++)
        {
            var touch = touches[i];
            // Touches that last move to the front in their old order: if the second of three ends,
            // the third takes index 1 and the last place is cut off.
            if (Update(touch)) touches[kept++] = touch;
            else
            {
                // The key must be computed before the colliders are cleared. They are cleared so
                // that the spare touch does not keep them in memory.
                touching.Remove(Pair(touch.First, touch.Second));
                (touch.First, touch.Second) = (null!, null!);
                spare.Push(touch);
            }
        }
        touches.RemoveRange(kept, touches.Count - kept);
    }

    /// <summary>Tells components about the touch. Returns false when the touch is over.</summary>
    bool Update(Touch touch)
    {
        var (one, other) = (touch.First, touch.Second);
        // An inactive collider or a changed rule ends the touch at once, without the steps of
        // grace.
        var lasts = one.IsActive && other.IsActive && CanMeet(one, other);
        // A pair last seen in step 10 still lasts in step 12 and is over in step 13. The grace
        // keeps a short gap from counting as a new touch.
        if (lasts && touch.LastStep != step)
        {
            if (Rests(one) && Rests(other)) touch.LastStep = step;          // the simulation does not report resting pairs
            else lasts = step - touch.LastStep <= MostStepsApart;
        }
        // A touch that ends before it was told is dropped silently, so Update tells no Left
        // without an Entered.
        if (lasts && !touch.IsTold)
        {
            touch.IsTold = true;
            if (touch.IsTrigger) TellEntered(one, other);
            else TellTouched(new(one, other, touch.Point, touch.Normal, touch.Velocity));
        }
        else if (lasts && touch.IsTrigger) TellBoth(News.Stayed, one, other);
        else if (!lasts && touch is { IsTrigger: true, IsTold: true }) TellLeft(one, other);
        return lasts;
    }

    /// <summary>
    /// Null also passes this pattern, so a collider without a body counts as resting.
    /// </summary>
    static bool Rests(Collider collider) => collider.Body?.Rigid is not { IsActive: true };

    enum News { Touched, Entered, Stayed, Left }

    public void TellTouched(in Contact contact)
    {
        Tell(contact.Own, News.Touched, contact.Other, contact);
        // The first listeners may have changed or destroyed something, so the conditions are
        // tested again. The other side gets the normal and the velocity from its own view.
        if (contact.Own.IsActive && contact.Other.IsActive && CanMeet(contact.Own, contact.Other))
            Tell(contact.Other, News.Touched, contact.Own, new(contact.Other, contact.Own, contact.Point, -contact.Normal, -contact.Velocity));
    }

    public void TellEntered(Collider one, Collider other) => TellBoth(News.Entered, one, other);

    public void TellLeft(Collider one, Collider other) => TellBoth(News.Left, one, other);

    void TellBoth(News news, Collider one, Collider other)
    {
        Tell(one, news, other, default);
        // Left goes to both sides without this test, because a touch can end for the very reason
        // that one side is inactive.
        if (news == News.Left || other.IsActive && one.IsActive && CanMeet(one, other)) Tell(other, news, one, default);
    }

    static void Tell(Collider listener, News news, Collider other, in Contact contact)
    {
        if (!listener.Exists() || !other.Exists()) return;
        Tell(listener.Object, news, other, contact);
        // The collider may belong to another object than its body. Both objects are told, but a
        // shared one only once.
        if (listener.Body is { } body && body.Object != listener.Object) Tell(body.Object, news, other, contact);
    }

    static void Tell(SceneObject target, News news, Collider other, in Contact contact)
    {
        for (var i = 0; i < target.Components.Count; i++)
        {
            if (target.Components[i] is not ITouchListener listener) continue;
            try
            {
                if (news == News.Touched) listener.Touched(contact);
                else if (news == News.Entered) listener.Entered(other);
                else if (news == News.Stayed) listener.Stayed(other);
                else listener.Left(other);
            }
            catch (Exception error)
            {
                // A listener that fails is logged, and the remaining ones still get the news.
                Log.Error($"[{listener.GetType().Name}] {error.Message}", error);
            }
        }
    }
}
