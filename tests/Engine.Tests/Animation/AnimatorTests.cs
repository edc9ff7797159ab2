/*
 * Tests the animator with one small controller that is written as JSON and read anew for each
 * test. The tests set parameters or call Play, let the game run for some frames, and then check
 * the state, the blend or the recorded calls. Clip events reach the list told through Listener,
 * and calls to state behaviours reach Note.Notes. Times in the tests follow from clip lengths,
 * exit times and event times in the JSON, so a change there affects the expected values.
 */
using System.Text;

namespace Engine.Tests;

public class AnimatorTests : IDisposable
{
    const float Frame = GameProcess.UsualFrame;

    /// <summary>
    /// AWrongNameIsRefused replaces pieces of this text, so their spelling and spacing must match
    /// its test data. The order of transitions matters too: in Idle, the one to Run stands before
    /// the one to Shot.
    /// </summary>
    const string Fighter = """
        {
          "floats": { "Speed": 0, "ShootSpeed": 1 }, "ints": { "IdleIndex": 1 }, "bools": { "Grounded": true }, "triggers": ["Shoot", "Roll"],
          "clips": {
            "Stand": { "length": 1, "loop": true },
            "Run": {
              "length": 0.5, "loop": true,
              "events": [{ "at": 0.1, "name": "Step", "number": 1 }, { "at": 0.35, "name": "Step", "number": 2 }]
            },
            "Armature|Attack": { "length": 0.5, "events": [{ "at": 0, "name": "Swing" }, { "at": 0.5, "name": "Shot", "asset": "Bang" }] }
          },
          "layers": [{
            "name": "Body", "entry": "Idle", "entries": [{ "to": "Look", "when": "IdleIndex = 3" }], "behaviours": [{ "Note": { "text": "entry" } }],
            "any": [{ "to": "Roll", "when": "Roll & Grounded" }],
            "states": {
              "Idle": { "clip": "Stand", "behaviours": [{ "Note": { "text": "idle" } }],
                "transitions": [{ "to": "Run", "when": "Speed > 0.1", "blend": 0.2 }, { "to": "Shot", "when": "Shoot" }] },
              "Look": { "clip": "Stand", "transitions": [{ "exitTime": 0.5 }] },
              "Run": { "clip": "Run", "behaviours": [{ "Note": { "text": "run" } }], "transitions": [{ "to": "Idle", "when": "Speed < 0.1" }] },
              "Shot": { "clip": "Armature|Attack", "speedParameter": "ShootSpeed", "transitions": [{ "to": "Idle", "exitTime": 1 }] },
              "Roll": { "transitions": [{ "to": "Idle", "exitTime": 1 }] }
            }
          }]
        }
        """;

    readonly GameProcess game = new();
    readonly Animator animator;
    readonly List<string> told = [];

    public AnimatorTests()
    {
        game.Scenes.Enter(new("Test"));
        animator = SceneObject.New("Fighter").Add<Animator>();
        // The listener sits on the animator's own object and writes into the list of this test.
        animator.Object.Add<Listener>().told = told;
        animator.Controller = Read(Fighter);
    }

    public void Dispose() => game.Dispose();

    static AnimatorController Read(string text)
    {
        var controller = new AnimatorController();
        ContentJson.FillOrThrow(controller, ContentSection.Parse("Fighter", Encoding.UTF8.GetBytes(text)));
        return controller;
    }

    /// <summary>
    /// The blend to Run takes 0.2 s, so it is at 0 in the frame of the change and at 0.5 after 0.1
    /// s. Once it is over, both sides of the view name Run.
    /// </summary>
    [Fact]
    public void AConditionChangesTheStateAndBlendsThePoses()
    {
        game.Frame();
        Assert.Equal("Idle", animator.StateName());
        animator.SetFloat("Speed", 1);
        game.Frame();
        Assert.Equal(("Idle", "Run", 0f), Blend());
        game.Run(0.1f);
        Assert.Equal(("Idle", "Run", 0.5f), Blend());
        game.Run(0.2f);
        Assert.Equal(("Run", "Run", 1f), Blend());

        (string, string, float) Blend() => (animator.View().Before.State, animator.View().Now.State, MathF.Round(animator.View().Blend, 2));
    }

    /// <summary>
    /// With both conditions met, Idle goes to Run, which has no transition for Shoot, so the
    /// trigger waits. Back in Idle it leads to Shot and is used up, which is why no second Shot
    /// follows.
    /// </summary>
    [Fact]
    public void ATriggerStaysSetUntilATransitionUsesIt()
    {
        animator.SetTrigger("Shoot");
        animator.SetFloat("Speed", 1);
        Until("Run");
        animator.SetFloat("Speed", 0);
        Until("Shot");
        Assert.False(animator.GetBool("Shoot"));
        Until("Idle");
        Assert.False(game.Until(() => animator.IsInState("Shot"), within: 1));
    }

    /// <summary>
    /// Roll needs its trigger and Grounded. While Grounded is false, Shoot wins and the Roll
    /// trigger stays set; it then interrupts Shot as soon as Grounded is true.
    /// </summary>
    [Fact]
    public void TransitionsFromAnyStateWaitForTheirConditions()
    {
        game.Frame();
        animator.SetTrigger("Roll");
        animator.SetTrigger("Shoot");
        animator.SetBool("Grounded", false);
        game.Frame();
        Assert.Equal("Shot", animator.StateName());
        animator.SetBool("Grounded", true);
        game.Frame();
        Assert.Equal("Roll", animator.StateName());
    }

    [Fact]
    public void ClipEventsComeOnceInEachLoop()
    {
        animator.SetFloat("Speed", 1);
        Until("Run");
        // 1.2 s are two loops of 0.5 s and 0.2 s more. The events fall at 0.1, 0.35, 0.6, 0.85 and
        // 1.1 s; the next would come at 1.35 s.
        game.Run(1.2f);
        Assert.Equal(["Step 1 ", "Step 2 ", "Step 1 ", "Step 2 ", "Step 1 "], told);
        told.Clear();
        animator.Play("Shot");
        game.Run(0.6f);
        // Shot ends after 0.5 s and Speed is still 1, so steps of Run may follow. Only the first
        // two entries count here.
        Assert.Equal(["Swing 0 ", "Shot 0 Bang"], told.Take(2));
        told.Clear();
        // Starts at 0.45 s of the clip, so the event at 0 is left out and the one at 0.5 s comes.
        animator.Play("Shot", normalizedTime: 0.9f);
        game.Run(0.1f);
        Assert.Equal(["Shot 0 Bang"], told);
    }

    [Fact]
    public void ClipsFollowTheirSpeedParameterAndTheAnimatorsSpeed()
    {
        animator.SetFloat("ShootSpeed", 0.5f);
        animator.Play("Shot");
        game.Run(0.5f);
        // Half a second at half speed covers 0.25 s of a clip of 0.5 s, which is half of it.
        Assert.Equal(0.5f, animator.NormalizedTime(), 0.01f);
        // At speed 0 the transitions stand still as well: Roll is set and Grounded is true, yet
        // the state stays Shot.
        animator.Speed = 0;
        animator.SetTrigger("Roll");
        game.Run(0.5f);
        Assert.Equal((0.5f, "Shot"), (MathF.Round(animator.NormalizedTime(), 2), animator.StateName()));
    }

    /// <summary>
    /// The layer's own behaviour is entered before that of the first state, and a state is left
    /// before the next one is entered. The whole list is compared, so notes from other tests must
    /// not be in it.
    /// </summary>
    [Fact]
    public void BehavioursAreCalledInOrder()
    {
        game.Run(Frame * 3);
        animator.SetFloat("Speed", 1);
        game.Run(Frame * 2);
        Assert.Equal(["entry in", "idle in", "idle", "idle", "idle", "idle out", "run in", "run"], Note.Notes);
    }

    [Fact]
    public void DisablingAnAnimatorKeepsItsStateButSwitchingOffItsObjectResetsIt()
    {
        animator.SetFloat("Speed", 1);
        Until("Run");
        animator.IsEnabled = false;
        game.Run(1);
        animator.IsEnabled = true;
        Assert.Equal("Run", animator.StateName());

        // While the object is off, the trigger, the float and Play leave no trace. After switching
        // on, the layer starts again at its entries, where IdleIndex = 3 chooses Look over Idle.
        animator.Object.Active = false;
        animator.SetTrigger("Shoot");
        animator.SetFloat("Speed", 1);
        animator.Play("Roll");
        animator.Object.Active = true;
        animator.SetInteger("IdleIndex", 3);
        game.Frame();
        Assert.Equal("Look", animator.StateName());
        Assert.Equal((0, false), (animator.GetFloat("Speed"), animator.GetBool("Shoot")));
        game.Run(0.6f);
        Assert.Equal(0.1f, animator.NormalizedTime(), 0.05f);       // "Look" ends after 0.5 s and restarts, because IdleIndex is still 3.
    }

    [Theory]
    [InlineData("\"to\": \"Run\"", "\"to\": \"Rum\"", "has no state Rum")]
    [InlineData("Speed > 0.1", "Sped > 0.1", "has no parameter Sped")]
    [InlineData("\"clip\": \"Run\"", "\"clip\": \"Fly\"", "has no clip Fly")]
    [InlineData("\"Note\"", "\"Nota\"", "knows no behaviour Nota")]
    public void AWrongNameIsRefused(string right, string wrong, string reason)
    {
        // Reading must succeed despite the wrong name, since only Check is expected to throw.
        var controller = Read(Fighter.Replace(right, wrong));
        Assert.Contains(reason, Assert.Throws<InvalidDataException>(controller.Check).Message);
    }

    [Fact]
    public void FortyAnimatorsAllocateNothing()
    {
        for (var i = 0; i < 40; i++)
        {
            var other = SceneObject.New("Other").Add<Animator>();
            other.Controller = animator.Controller;
            // Every second animator gets Speed 1 and runs, so the measurement covers both Idle and
            // Run.
            other.SetFloat("Speed", i % 2);
        }
        // Lets the state changes happen before measuring, because Note builds new strings when a
        // state is entered or left. The capacity then keeps the list from growing during the
        // measurement.
        game.Run(1);
        Note.Notes.EnsureCapacity(10000);
        WarmLoop.AllocatesNothing(() => game.Run(1));
    }

    /// <summary>
    /// Gives up after 3 s of game time and names the state in which the animator was stuck.
    /// </summary>
    void Until(string state) => Assert.True(game.Until(() => animator.IsInState(state), within: 3), $"{animator.StateName()} is not {state}");

    sealed class Listener : Component, IClipEvents
    {
        public List<string> told = [];

        public void OnClipEvent(string name, int number, string? asset) => told.Add($"{name} {number} {asset}");
    }
}

/// <summary>
/// Records the calls of the behaviour that the JSON names "Note", with the text given there as a
/// label.
/// </summary>
public sealed class Note : StateBehaviour
{
    static readonly PerProcess<List<string>> notes = new();

    public string text = "";

    public static List<string> Notes => notes.Value;

    protected internal override void Entered() => Notes.Add($"{text} in");
    /// <summary>
    /// Adds the existing string without formatting, as FortyAnimatorsAllocateNothing runs through
    /// here in each frame.
    /// </summary>
    protected internal override void Frame() => Notes.Add(text);
    protected internal override void Left() => Notes.Add($"{text} out");
}
