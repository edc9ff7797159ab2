/*
 * Remembers where enemies were last seen and when each patch of the stage was last in view, and
 * turns this into a place to walk to. Look updates the memory and starts it anew when the stage
 * changes; FindGoal relies on earlier calls to Look and changes only the chosen goal. The arrays
 * patches and seenAt run in parallel, and goal is an index into both, or -1 before the first
 * choice.
 */
namespace Robot;

/// <summary>Finds hidden enemies: goes where an enemy was last seen, or else to the place that was out of sight longest.</summary>
sealed class Search
{
    const float PatchSize = 3;
    const int FramesBetweenLooks = 6;

    static readonly Vector3 fromFeetToChest = new(0, 1.5f, 0);

    readonly Dictionary<Enemy, Vector3> lastSeen = [];
    Stage? stage;
    Vector3[] patches = [];
    float[] seenAt = [];
    int goal = -1;

    public void Look(Battlefield field)
    {
        if (field.Stage != stage) Begin(field.Stage!);
        foreach (var enemy in field.Enemies) lastSeen[enemy] = enemy.targetPoint.Position;
        // An unseen enemy stays remembered until its old place comes on screen without it.
        // Dictionary allows Remove during its own enumeration, but not adding.
        foreach (var (enemy, place) in lastSeen)
            if (!enemy.Exists() || !enemy.alive || Battlefield.IsOnScreen(place) && !field.Enemies.Contains(enemy)) lastSeen.Remove(enemy);
        if (Time.FrameCount % FramesBetweenLooks != 0) return;
        for (var i = 0; i < patches.Length; i++)
            if (Battlefield.IsOnScreen(patches[i] + fromFeetToChest)
                || Vector3.Distance(patches[i], field.Me.Object.Position) < PatchSize) seenAt[i] = Time.Now;
    }

    /// <summary>
    /// Remembered enemies come before patches. Among patches, distance decides only between equal
    /// times, as after Begin, when all are 0.
    /// </summary>
    public Vector3 FindGoal(Vector3 from)
    {
        if (lastSeen.Count > 0) return lastSeen.Values.MinBy(place => Vector3.Distance(place, from)) with { Y = from.Y };
        if (patches.Length == 0) return from;
        // The goal stays the same until the robot has seen it.
        if (goal < 0 || seenAt[goal] > Time.Now - 1)
            goal = Enumerable.Range(0, patches.Length).MinBy(i => (seenAt[i], Vector3.Distance(patches[i], from)));
        return patches[goal];
    }

    void Begin(Stage begun)
    {
        stage = begun;
        // Rounding up covers the far edges: a stage 10 wide gets 4 columns, the last centred at
        // 10.5.
        var (columns, rows) = ((int)MathF.Ceiling(begun.text.Size.X / PatchSize), (int)MathF.Ceiling(begun.text.Size.Y / PatchSize));
        // Leaves out patches inside walls and outside the stage.
        patches = [.. from row in Enumerable.Range(0, rows)
                      from column in Enumerable.Range(0, columns)
                      let middle = begun.Object.Position + new Vector3(column + 0.5f, 0, row + 0.5f) * PatchSize
                      where begun.navigation.Nearest(middle, PatchSize / 2, out _, Route.Shoulders)
                      select begun.navigation.NearestReachable(begun.Object.Position + begun.text.Start, middle, Route.Shoulders)];
        lastSeen.Clear();
        (seenAt, goal) = (new float[patches.Length], -1);
    }
}
