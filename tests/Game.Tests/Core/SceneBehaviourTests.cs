/*
 * Tests small behaviours attached to scene objects, along with haptic feedback. The constructor
 * enters an empty scene, each test adds the objects it needs, and running the game for a set time
 * lets the behaviours act before the results are compared.
 */
namespace Game.Tests;

public class SceneBehaviourTests : IDisposable
{
    readonly GameProcess game = new();

    public SceneBehaviourTests() => game.Scenes.Enter(new("Test"));

    public void Dispose() => game.Dispose();

    [Fact]
    public void AnObjectCanFollowItsTargetDifferentlyOnEachAxis()
    {
        var target = SceneObject.New("Target");
        target.Position = new(10, 5, 4);
        var follower = SceneObject.New("Follower");
        follower.Position = new(0, 2, 0);
        var follow = follower.Add<Follow>();
        follow.Target = target;
        follow._FollowY = false;
        follow._FollowXStrength = 0.5f;
        follow.distance = new(0, 0, 1);
        game.Run(0.1f);
        // X covers half of the way from 0 to 10, Y keeps its 2 because following is off there, and
        // Z is the target's 4 plus the distance of 1.
        Assert.Equal(new(5, 2, 5), follower.Position);
        Assert.Equal(Vector3.Normalize(target.Position - follower.Position), follower.Forward, (a, b) => Vector3.Distance(a, b) < 0.01f);
    }

    [Fact]
    public void ARotationInRealTimeIgnoresAPause()
    {
        var wheel = SceneObject.New("Wheel");
        var turning = wheel.Add<ConstantRotation>();
        (turning.rotation, turning.useUnscaledDelta) = (new(0, 90, 0), true);
        var swelling = wheel.Add<ConstantScale>();
        (swelling.curve, swelling.speedMultiplier) = (new(new(0, 1), new(0.5f, 3), new(1, 1)), 2);
        // The curve is read at 0.25 * 2 = 0.5, its peak of 3.
        game.Run(0.25f);
        Assert.Equal(3, wheel.LocalScale.X, 0.01f);
        Time.Scale = 0;
        game.Run(0.75f);
        // The wheel turned for 0.25 + 0.75 seconds at 90 degrees each, while the scale, which
        // obeys the pause, stayed at 3.
        Assert.Equal(90, wheel.EulerAngles.Y, 0.1f);
        Assert.Equal(3, wheel.LocalScale.X, 0.01f);
    }

    [Fact]
    public void VibrationsHaveThreeKindsAndCanBeSwitchedOff()
    {
        var felt = new List<int>();
        HapticFeedback.Asked += felt.Add;
        // Kinds outside the range 0 to 2 are clamped: 5 is felt as 2 and -1 as 0.
        HapticFeedback.Play(5);
        HapticFeedback.Play(-1);
        game.Store.Set("HAPTIC", 0);
        HapticFeedback.Play(1);
        Assert.Equal([2, 0], felt);
    }

    [Fact]
    public void EveryIdleAnimationCanBeChosen()
    {
        var animator = SceneObject.New("Idler").Add<Animator>();
        animator.Controller = new()
        {
            ints = { ["IdleIndex"] = 0 },
            layers = { new() { entry = "Idle",
                states = { ["Idle"] = new() { behaviours = { ContentSection.Parse("", "{ \"Randomiser\": {} }"u8.ToArray()) } } } } },
        };
        var drawn = new HashSet<float>();
        for (var i = 0; i < 100; i++)
        {
            // Entering the state runs its Randomiser, which must have set IdleIndex before the
            // next line reads it, as the initial 0 may not appear among the draws.
            animator.Play("Idle");
            drawn.Add(animator.GetFloat("IdleIndex"));
        }
        Assert.Equal([1, 2, 3, 4], drawn.Order());
    }
}
