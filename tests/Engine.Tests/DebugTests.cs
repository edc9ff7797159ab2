/*
 * Simulates 30 walkers that chase a faster runner through random clutter, and reports walkers that
 * stand still for long although their goal is far away. It prints its findings to the console and
 * asserts nothing. The seed fixes the random numbers, so a run can be repeated by its number.
 */
namespace Engine.Tests;
public class DebugTests
{
    [Theory][InlineData(1)][InlineData(2)][InlineData(3)][InlineData(4)][InlineData(5)][InlineData(6)][InlineData(7)][InlineData(8)][InlineData(9)][InlineData(10)]
    public void Dbg(int seed)
    {
        var random = new TestRandom((uint)seed);
        var surface = WalkSurfaceTests.Clutter(random, out var footprints);
        var crowd = new Crowd();
        // Draws new points until the nearest place on the surface is not taken by someone already
        // in the crowd.
        Pedestrian Place(float speed) { Vector3 place; do surface.Nearest(random.Point(30, 60), 3, out place); while (crowd.IsTaken(new(place.X, place.Z), 0.35f));
            var one = new Pedestrian { Speed = speed }; one.Stand(surface, new(place.X, place.Z)); crowd.Add(one); return one; }
        var runner = Place(7); runner.IsStrong = true; runner.Acceleration = 300;
        // ToList places the walkers once; a lazy sequence would add 30 more at each loop over it.
        var walkers = Enumerable.Range(0, 30).Select(_ => Place(3.5f)).ToList();
        // Index 0 is the runner, who was placed first. at holds where a member last counted as
        // moving, since the step of that moment.
        var at = new Vector2[31]; var since = new int[31]; var free = 0; int events = 0; var ran = 0f;
        // 15,000 steps of 0.02 s make 300 s.
        for (var step = 1; step <= 15_000; step++)
        {
            if (runner.RemainingDistance < 1 || step % 500 == 0) runner.GoTo(random.Point(30, 60));
            if (step % 10 == 0) foreach (var w in walkers) w.GoTo(new(runner.Position.X, 0, runner.Position.Y));
            crowd.Step(.02f); ran += runner.Velocity.Length() * .02f;
            for (var i = 0; i < 31; i++) { var p = crowd.Members[i].Position; if (Vector2.Distance(p, at[i]) > .5f) { at[i] = p; since[i] = step; } }
            // free is the last step at which the runner himself had been stuck for over 2 s;
            // walkers crowding round him then do not count.
            if (step - since[0] > 100) free = step;
            for (var i = 1; i < 31; i++) if (step - since[i] > 500 && step - free > 500 && crowd.Members[i].RemainingDistance > 8) {
                // Starting the count again lets a walker who stays stuck count once in 501 steps,
                // not at every step.
                since[i] = step; events++;
                if (events == 1) { var me = crowd.Members[i];
                    Console.WriteLine($"SEED {seed} {step} {i} {me.Position} v{me.Velocity} h{me.Heading} y{me.YieldTime:0.0} b{me.BlockedTime:0.0} wait {me.IsWaiting} runner {runner.Position} corners {string.Join(" ", me.Path.Corners.Take(4))}");
                    foreach (var o in crowd.Members.Where(o => o != me && Vector2.Distance(o.Position, me.Position) < 2f)) Console.WriteLine($"    {o.Order} {o.Position - me.Position} v{o.Velocity} h{o.Heading} y{o.YieldTime:0.0} b{o.BlockedTime:0.0} s{o.StaggerTime:0.0} wait {o.IsWaiting} c {string.Join(" ", o.Path.Corners.Skip(1).Take(2))}");
                    foreach (var f in footprints.Where(f => f.DistanceTo(me.Position) < 1.5f)) { var d = f.DistanceTo(me.Position, out var aw); Console.WriteLine($"    wall {d:0.00} at {-aw}"); } } }
        }
        Console.WriteLine($"SEED {seed} events {events} ran {ran}");
    }
}
