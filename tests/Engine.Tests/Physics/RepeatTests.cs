/*
 * Checks that the simulation is deterministic by comparing the exact end positions of a mixed
 * scene. The test runs Fight twice in its own process, then starts the test program again for this
 * one test. An environment variable tells the second process to write its result to a file and
 * stop there, which the first process then compares.
 */
using System.Diagnostics;

namespace Engine.Tests;

public sealed class RepeatTests
{
    const string AnswerVariable = "ENGINE_TESTS_FIGHT";

    /// <summary>The test starts itself in a second process, which writes its result into a file.</summary>
    [Fact]
    public void A_fight_has_the_same_result_in_another_process()
    {
        var here = Fight();
        // Returning here also keeps the second process from starting a third.
        if (Environment.GetEnvironmentVariable(AnswerVariable) is { } file)
        {
            File.WriteAllText(file, here);
            return;
        }
        // A difference here would mean that the first fight left state behind which affects the
        // second.
        Assert.Equal(here, Fight());

        var answer = Path.GetTempFileName();
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true, Environment = { [AnswerVariable] = answer } };
        // Under the dotnet host the process path is not the test program, so the assembly has to
        // be the first argument.
        if (Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet") start.ArgumentList.Add(typeof(RepeatTests).Assembly.Location);
        start.ArgumentList.Add("-method");
        start.ArgumentList.Add($"{typeof(RepeatTests)}.{nameof(A_fight_has_the_same_result_in_another_process)}");
        using (var other = Process.Start(start)!)
        {
            // The output is read before waiting, because a full pipe would block the other process
            // and neither would finish.
            other.StandardOutput.ReadToEnd();
            other.WaitForExit();
        }
        Assert.Equal(here, File.ReadAllText(answer));
        File.Delete(answer);
    }

    /// <summary>Moves walkers, balls and bullets for 1000 steps, and returns the exact places of all bodies.</summary>
    static string Fight()
    {
        using var arena = new Arena();
        arena.Floor();
        var stage = SceneObject.New("Stage");
        for (var i = 0; i < 20; i++)
            arena.Box(new(RandomSource.Range(-9f, 9), 0.6f, RandomSource.Range(-9f, 9)), new(1, 1.2f, 1)).SetParent(stage, true);
        // BlockBy comes after the boxes are children of the stage, so that it can find them.
        Navigation.Add(new WalkSurface(new(-10, -10), new(10, 10)).AddGround(new(-10, -10), new(10, 10)).BlockBy(stage));
        var walkers = new List<Walker>();
        for (var i = 0; i < 12; i++)
        {
            var person = new SceneObject("Walker") { Position = new(RandomSource.Range(-9f, 9), 0, RandomSource.Range(-9f, 9)) };
            person.Add<SphereCollider>().Center = new(0, 0.5f, 0);
            walkers.Add(person.Add<Walker>());
            person.Wake();
        }
        for (var i = 0; i < 20; i++)
        {
            arena.Ball(new(RandomSource.Range(-5f, 5), RandomSource.Range(3f, 9), RandomSource.Range(-5f, 5)), 0.3f, body => body.Bounciness = 0.6f);
            var way = RandomSource.OnSphere;
            var bullet = arena.Ball(new(way.X * 8, 1.5f, way.Z * 8), 0.05f,
                body => (body.IsSwept, body.UsesGravity, body.Velocity) = (true, false, way with { Y = 0 } * 30));
            bullet.Get<Ears>()!.OnContact = contact => bullet.Velocity = Vector3.Reflect(contact.Velocity, contact.Normal);
        }
        for (var step = 0; step < 1000; step++)
        {
            // New destinations are drawn once a second, in list order, so the sequence of random
            // numbers stays the same.
            if (step % 50 == 0)
                foreach (var walker in walkers) walker.Destination = new(RandomSource.Range(-9f, 9), 0, RandomSource.Range(-9f, 9));
            arena.Steps(1);
        }
        // The R format loses no digits, so even a difference in the last bit fails the comparison.
        return string.Join('\n', Scenes.Active.FindAll<Body>().Select(body => body.Position.ToString("R", null)));
    }
}
