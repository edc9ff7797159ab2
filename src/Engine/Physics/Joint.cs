using System.Numerics;
using Jitter2.Dynamics.Constraints;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// Connects two bodies, as a knee connects two bones. All angles are in degrees. Twist and bend are 0 when both bodies have the same rotation.
/// </summary>
public sealed class Joint : Component
{
    readonly List<Constraint> ties = [];
    Body? body, holder;

    /// <summary>The body to which the object's own body is tied. Set it before the object wakes.</summary>
    public Body? ConnectedTo { get; set; }

    /// <summary>The largest allowed angle between the body's -y axis and the <see cref="CentralDirection"/>.</summary>
    public float Swing { get; set; } = 40;

    /// <summary>A direction in the local space of <see cref="ConnectedTo"/>.</summary>
    public Vector3 CentralDirection { get; set; } = -Vector3.UnitY;

    /// <summary>How far the body can turn about its -y axis, to the left or to the right.</summary>
    public float Twist { get; set; } = 30;

    /// <summary>The smallest and the largest angle of a knee or an elbow, which bends only about its x axis. Null for other joints.</summary>
    public (float from, float to)? Bend { get; set; }

    protected override void Enabled()
    {
        (body, holder) = (Get<Body>(), ConnectedTo);
        if (!body.Exists() || !holder.Exists()) return;
        if (holder.Chain == 0) holder.Chain = PhysicsWorld.Current.NextNumber();
        body.Chain = holder.Chain;
        body.SimulationChanged += Tie;
        holder.SimulationChanged += Tie;
        Tie();
    }

    protected override void Disabled()
    {
        if (body != null) body.SimulationChanged -= Tie;
        if (holder != null) holder.SimulationChanged -= Tie;
        Untie();
    }

    void Untie()
    {
        foreach (var tie in ties) PhysicsWorld.Current.Simulation.Remove(tie);
        ties.Clear();
    }

    void Tie()
    {
        Untie();
        if (body is not { IsKinematic: false, Rigid: { } bone } || holder is not { IsKinematic: false, Rigid: { } other }) return;
        // The physics library measures angles from the rotations that the bodies have when the joint is made.
        // So this body gets the other body's rotation for that moment.
        var (place, turn) = (bone.Data.Position, bone.Data.Orientation);
        var anchor = (JVector)body.Position;
        bone.Data.Orientation = other.Data.Orientation;
        bone.Data.Position = anchor + JVector.Transform(body.CentreOfMass, other.Data.Orientation);
        var world = PhysicsWorld.Current.Simulation;
        if (Bend is { } bend)
        {
            var hinge = Keep(world.CreateConstraint<HingeAngle>(other, bone));
            hinge.Initialize(JVector.Transform(JVector.UnitX, other.Data.Orientation), AngularLimit.FromDegree(bend.from, bend.to));
        }
        else
        {
            var down = JVector.Transform(-JVector.UnitY, bone.Data.Orientation);
            Keep(world.CreateConstraint<ConeLimit>(other, bone))
                .Initialize(JVector.Transform(CentralDirection, other.Data.Orientation), down, AngularLimit.FromDegree(0, Swing));
            Keep(world.CreateConstraint<TwistAngle>(other, bone)).Initialize(down, down, AngularLimit.FromDegree(-Twist, Twist));
        }
        Keep(world.CreateConstraint<BallSocket>(other, bone)).Initialize(anchor);
        (bone.Data.Position, bone.Data.Orientation) = (place, turn);
    }

    T Keep<T>(T tie) where T : Constraint
    {
        ties.Add(tie);
        return tie;
    }
}
