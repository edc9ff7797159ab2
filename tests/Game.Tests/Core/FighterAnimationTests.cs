/*
 * Checks the animator controllers against the pose library, then drives one fighter through a
 * sequence of triggers. The constructor enters a scene first, so that the fighter has one to live
 * in and game.Run can advance it.
 */
namespace Game.Tests;

public class FighterAnimationTests : IDisposable
{
    readonly GameProcess game = new();

    public FighterAnimationTests() => game.Scenes.Enter(new("Test"));

    public void Dispose() => game.Dispose();

    [Fact]
    public void EveryAnimatorUsesOnlyExistingStatesAndPoses()
    {
        var poses = PoseLibrary.Read(Path.Combine(ContentLibrary.Game.Root, "animation/poses"));
        Assert.All(ContentLibrary.Game.All<AnimatorController>(), controller =>
        {
            controller.Check();
            Assert.All(controller.clips.Values, clip => Assert.True(poses.Has(clip.pose), clip.pose));
        });
    }

    [Fact]
    public void AFighterAimsShootsReloadsAndRolls()
    {
        var animator = SceneObject.New("Fighter").Add<Animator>();
        animator.Controller = ContentLibrary.Game.Get<AnimatorController>("TwoHanded");
        animator.SetBool("InCombat", true);
        animator.SetBool("Aiming", true);
        game.Run(0.1f);
        Assert.Equal("RaiseTwoHanded", animator.View().Now.Pose);
        for (var shot = 0; shot < 3; shot++)
        {
            animator.SetTrigger("Shoot");
            game.Run(0.2f);
            // Rounds the time to steps of 0.05, so 0.46 becomes 0.45. The same value after each
            // shot shows that the trigger restarts the attack.
            Assert.Equal(("AttackTwoHanded", 0.45f), (animator.View().Now.Pose, MathF.Round(animator.NormalizedTime() * 20) / 20));
        }
        animator.SetFloat("ReloadSpeed", 0.5f);
        animator.SetTrigger("Reload");
        game.Run(0.5f);
        Assert.True(animator.IsInState("Reload"));
        // Sets the trigger again before each of 30 frames. The fighter must still return to Aim
        // soon afterwards, not roll on.
        for (var frame = 0; frame < 30; frame++, game.Frame()) animator.SetTrigger("Roll");
        game.Run(0.2f);
        Assert.Equal("Aim", animator.StateName());
    }
}
