/*
 * Checks how a Figure holds a weapon and places its feet while it is moved from outside. The
 * constructor builds a figure with a small pose library, empty meshes and a gun on its weapon
 * bone, then runs one frame so that the bones are posed before a test reads them. Tests then turn
 * the weapon bone or shift the object frame by frame and measure where hands and feet end up.
 */
namespace Engine.Tests;

public sealed class FigureTests : IDisposable
{
    readonly GameProcess game = new();
    readonly Figure figure;

    public FigureTests()
    {
        var poses = new PoseLibrary();
        poses.Add("test.pose",
            ["pose Stand", "hips 0 .72 0 weapon .05 .2 .1", "clip Wave", "0 from Stand", ".5 right .4 .7 .2 spring", "1 from Stand"]);
        game.Scenes.Enter(new("Field"));
        var root = new SceneObject("Figure");
        figure = root.Add<Figure>();
        figure.Poses = poses;
        // Only bone positions are measured, so a mesh without vertices will do for each body part.
        var nothing = new Mesh([], [], [], []);
        figure.Body = new() { Head = nothing, Chest = nothing, Hips = nothing, Limbs = new(nothing, nothing, nothing, nothing, nothing, nothing) };
        // Poses and body are set before the figure wakes, and the hold and muzzle points before
        // the gun does.
        root.Wake();
        var gun = new SceneObject("Gun") { Parent = figure.WeaponBone };
        var held = gun.Add<Held>();
        (held.Hold, held.Muzzle) = (new(0, 0, 0.2f), new(0, 0.1f, 0.6f));
        gun.Wake();
        game.Frame();
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_hands_stay_on_the_weapon_when_it_turns()
    {
        void Check()
        {
            Assert.True(Vector3.Distance(figure.Bone(BodyBone.RightHand).Position, figure.WeaponBone.Position) < 0.01f);
            // The left hand belongs at the Hold point, 0.2 in front of the weapon bone, and gets a
            // wider tolerance than the right.
            Assert.True(Vector3.Distance(figure.Bone(BodyBone.LeftHand).Position, figure.WeaponBone.TransformPoint(new(0, 0, 0.2f))) < 0.03f);
        }
        Check();
        var aimer = figure.Object.Add<AimsUp>();
        game.Run(0.1f);
        // A pitch of -0.8 lifts the muzzle offset (0, 0.1, 0.6) to 0.1 * cos 0.8 + 0.6 * sin 0.8,
        // about 0.5, so 0.2 leaves room for the pose.
        Assert.True(figure.Muzzle.Y > figure.WeaponBone.Position.Y + 0.2f);
        Check();
        aimer.Remove();
    }

    [Theory]
    [InlineData(1.5f, 0, 1)]
    [InlineData(3, 1, 0)]
    [InlineData(5, 0, 1)]
    public void A_foot_that_stands_does_not_slide(float speed, float x, float z)
    {
        var steps = 0;
        figure.Stepped += _ => steps++;
        var (slid, last) = (0f, (Left: Vector3.Zero, Right: Vector3.Zero));
        var frames = 0;
        for (var i = 0; i < 120; i++)
        {
            figure.Object.Position += new Vector3(x, 0, z) * speed / 60;
            game.Frame();
            var now = (Left: figure.Bone(BodyBone.LeftFoot).Position, Right: figure.Bone(BodyBone.RightFoot).Position);
            // The lower foot counts as the standing one and is compared with its own place a frame
            // ago, even if the other foot was lower then.
            var (foot, before) = now.Left.Y < now.Right.Y ? (now.Left, last.Left) : (now.Right, last.Right);
            // The first frames are skipped while the gait starts, and so are moments when both
            // feet are off the ground.
            if (i > 40 && foot.Y < 0.1f)
            {
                slid += new Vector2(foot.X - before.X, foot.Z - before.Z).Length() * 60;
                frames++;
            }
            last = now;
        }
        Assert.InRange(steps, 3, 14);
        // With no frame counted, 0 / 0 gives NaN and the comparison fails, so the test can't pass
        // without having measured anything.
        Assert.True(slid / frames < speed * 0.3f, $"The standing foot slides {slid / frames} m/s on average.");
    }

    sealed class AimsUp : Component
    {
        protected override void LateFrame() =>
            Get<Figure>()!.WeaponBone.LocalRotation = Quaternion.CreateFromYawPitchRoll(0, -0.8f, 0);
    }
}
