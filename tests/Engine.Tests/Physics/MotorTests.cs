/*
 * Drives a CharacterMotor over stairs, ramps, walls and a lift, and checks where it ends up. Start
 * places a person and gives its motor a Runner, which the motor asks for a velocity while the
 * arena steps. The tests steer by changing the Runner's Run or the motor's own state between
 * steps, then read position and ground contact.
 */
namespace Engine.Tests;

public sealed class MotorTests : IDisposable
{
    readonly Arena arena = new();

    public void Dispose() => arena.Dispose();

    sealed class Runner(Vector3 run) : IMotorController
    {
        public Vector3 Run { get; set; } = run;
        public CharacterMotor Motor { get; set; } = null!;

        public void UpdateVelocity(ref Vector3 velocity, float seconds)
        {
            // On the ground the old velocity is discarded and the speed stays that of Run, uphill
            // or downhill. In the air only the vertical part carries over, losing 0.6 m/s in each
            // 0.02 s step.
            if (Motor.IsOnStableGround) velocity = Motor.AlongGround(Run, Motor.GroundNormal) * Run.Length();
            else velocity = new(Run.X, velocity.Y - 30 * seconds, Run.Z);
        }
    }

    CharacterMotor Start(Vector3 place, Vector3 run) =>
        arena.Person<CharacterMotor>(place, motor => motor.Controller = new Runner(run) { Motor = motor });

    [Fact]
    public void The_motor_runs_up_stairs_and_ramps_and_follows_the_ground_down()
    {
        arena.Floor();
        // The four stairs rise 0.25 m each, to 1 m at x = 4.7. The ramp's upper end lies at about
        // that height and leads back down to the floor near x = 8.4.
        for (var i = 1; i <= 4; i++) arena.Box(new(i * 0.6f + 2, i * 0.125f, 0), new(0.6f, i * 0.25f, 4));
        var ramp = arena.Box(new(6.4f, 0.28f, 0), new(4, 0.5f, 4));
        ramp.Rotation = Rotations.Euler(0, 0, -14);
        var motor = Start(new(0, 0.5f, 0), new(5, 0, 0));
        var (highest, offGround) = (0f, 0);
        for (var i = 0; i < 120; i++)
        {
            arena.Steps(1);
            highest = MathF.Max(highest, motor.Object.Position.Y);
            // The first steps are left out because the motor starts 0.5 m above the floor and has
            // to land first.
            if (i > 20 && !motor.IsOnStableGround) offGround++;
        }
        Assert.InRange(highest, 0.95f, 1.1f);
        Assert.InRange(motor.Object.Position.X, 10, 13);
        Assert.Equal(0, motor.Object.Position.Y, 0.05f);
        Assert.InRange(offGround, 0, 2);
    }

    [Fact]
    public void The_motor_slides_along_a_wall()
    {
        arena.Floor();
        arena.Box(new(3, 1, 0), new(0.1f, 2, 20));
        var motor = Start(new(0, 0, 0), new(5, 0, 2));
        arena.Steps(150);
        // The wall's face is at 2.95, which leaves 0.35 m for the body. The 2 m/s along the wall
        // must survive in full: 3 s give 6 m.
        Assert.Equal(2.6f, motor.Object.Position.X, 0.03f);
        Assert.Equal(6, motor.Object.Position.Z, 0.3f);
        Assert.Equal(0, motor.Velocity.X, 0.1f);
    }

    [Fact]
    public void The_motor_stops_at_a_steep_slope_and_can_be_pushed_into_the_air()
    {
        arena.Floor();
        arena.Box(new(5, 0, 0), new(6, 6, 6)).Rotation = Rotations.Euler(0, 0, 30);
        var motor = Start(Vector3.Zero, new(5, 0, 0));
        arena.Steps(150);
        Assert.True(motor.Object.Position.Y < 0.1f, $"{motor.Object.Position}");

        var runner = (Runner)motor.Controller!;
        runner.Run = default;
        arena.Steps(5);
        motor.Velocity = new(0, 6, 0);
        // Without this the Runner would still see stable ground and replace the upward velocity
        // with its zero Run. After 8 steps the motor is about 0.5 m up, and it lands after about
        // 20.
        motor.ForceOffGround();
        arena.Steps(8);
        Assert.False(motor.IsOnStableGround);
        Assert.InRange(motor.Object.Position.Y, 0.3f, 0.9f);
        arena.Steps(40);
        Assert.True(motor.IsOnStableGround);
    }

    [Fact]
    public void The_motor_pushes_a_ball_and_rides_on_a_lift()
    {
        arena.Floor();
        var ball = arena.Ball(new(2, 0.3f, 0), 0.3f);
        var motor = Start(Vector3.Zero, new(5, 0, 0));
        arena.Steps(40);
        Assert.True(ball.Position.X > 3, $"{ball.Position}");

        var lift = SceneObject.New("Lift");
        lift.Position = new(50, 3, 0);
        motor.LockTo(lift, keepOffset: false);
        Assert.Equal(lift.Position, motor.Object.Position);
        for (var i = 0; i < 20; i++)
        {
            lift.Position += new Vector3(0, 0.07f, 0);
            // A frame is shorter than a physics step here, yet the motor must match the lift
            // exactly after each one.
            arena.Game.Frame(1 / 144f);
            Assert.Equal(lift.Position, motor.Object.Position);
        }
        motor.Unlock();
        arena.Steps(60);
        Assert.Equal(0, motor.Object.Position.Y, 0.05f);
    }
}
