namespace Game;

/// <summary>Makes things transparent while they hide the agent, or something else that the player must see.</summary>
public sealed class SeeThrough : Component
{
    const float Seen = 0.7f;

    /// <summary>Things return more slowly than they fade. Otherwise they would flicker when the agent takes small steps at their edge.</summary>
    const float FadeSeconds = 0.2f, ReturnSeconds = 0.8f;

    const float HalfFighterHeight = 0.9f, ShinHeight = 0.3f;
    const float Margin = 0.15f, FighterRadius = 0.4f;

    /// <summary>
    /// Things up to this height (in metres) hide a fighter only up to the chest. They become transparent only if they stand before the feet of the
    /// fallen agent, or of a miniboss that is being introduced.
    /// </summary>
    public const float LeastHeight = 1.3f;

    readonly List<(Drawable Thing, Bounds[] Boxes)> things = [];

    readonly List<Vector3> watched = [];

    /// <summary>The lower and the upper end of each thing that the interface must not hide, in screen coordinates.</summary>
    public List<(Vector2 Foot, Vector2 Top)> OnScreen { get; } = [];

    protected override void Created() => SceneReferences.LevelController!.OnStageLoaded += LevelController_OnStageLoaded;

    /// <summary>Collects the things that stand in the stage, but not fighters and the gate, because they move.</summary>
    void LevelController_OnStageLoaded()
    {
        things.Clear();
        foreach (var thing in SceneReferences.LevelController!.currentStage!.Object.AllInChildren<Drawable>())
        {
            if (thing.Mesh == null || !thing.Look.CastsShadow || thing.GetInParents<Actor>() != null || thing.GetInParents<StageFinish>() != null)
                continue;
            List<Bounds> boxes = thing.Get<JoinedThings>()?.Boxes ?? [Bounds.Of(thing.Mesh)];
            things.Add((thing, [.. boxes.Select(box => box.Transform(thing.Object.WorldMatrix))]));
        }
    }

    protected override void LateFrame()
    {
        Watch();
        FindOnScreen();
        var eye = CameraController.Eye.Position;
        var whole = FindShinsToShow();
        foreach (var (thing, boxes) in things)
        {
            if (!thing.Exists()) continue;
            var hides = false;
            foreach (var box in boxes)
            {
                hides |= whole is { } shins && IsBetween(box, eye, shins);
                if (box.Highest.Y > LeastHeight)
                    foreach (var place in watched) hides |= IsBetween(box, eye, place);
            }
            var step = hides ? Time.RealDelta / FadeSeconds : -Time.RealDelta / ReturnSeconds;
            thing.Look.SeenThrough = Math.Clamp(thing.Look.SeenThrough + step, 0, Seen);
        }
    }

    /// <summary>Returns the shins of a fighter that the player must see whole: the fallen agent, or a miniboss that is being introduced.</summary>
    static Vector3? FindShinsToShow()
    {
        var fighter = SceneReferences.Player is { alive: false } agent ? agent.Object
            : SceneReferences.CameraController is { alternativeTargetInMiddle: true, alternativeTarget: { } miniboss } ? miniboss : null;
        return fighter.Exists() ? fighter.Position + new Vector3(0, ShinHeight, 0) : null;
    }

    void Watch()
    {
        watched.Clear();
        if (SceneReferences.Player is not { } player) return;
        Add(player.Object.Position);
        if (player.ultimate is PlacedUltimate { marker: { Active: true } marker }) Add(marker.Position);
        if (player.attackTarget is { } target && target.Exists()) Add(target.Object.Position);
        if (SceneReferences.LevelController?.currentStage is { } stage)
        {
            if (stage.IsFinishOpen() && stage.GetFinish() is { } exit) Add(exit.Object.Position);
            if (stage.HasLivingMiniboss) Add(stage.GetMiniboss()!.Object.Position);
            if (stage.AreAllEnemiesDead())
                foreach (var box in stage.lootboxes)
                    if (box.Exists() && !box.IsOpen()) Add(box.Object.Position);
        }
        if (SceneReferences.CameraController?.Shown is { } shown) Add(shown);

        void Add(Vector3 feet) => watched.Add(feet + new Vector3(0, HalfFighterHeight, 0));
    }

    void FindOnScreen()
    {
        OnScreen.Clear();
        if (Camera.Main is not { } eye || SceneReferences.Player is not { } player) return;
        Add(player.targetPoint.Position, player.alive ? Player.NoticeHeight : 0);
        foreach (var place in watched) Add(place);
        if (SceneReferences.LevelController?.currentStage is not { state: StageState.STARTED } stage) return;
        foreach (var enemy in stage.enemies)
            if (enemy.Exists() && enemy.alive) Add(enemy.targetPoint.Position, enemy.Get<Crown>()?.Height ?? 0);

        void Add(Vector3 foot, float height = 0) =>
            OnScreen.Add((eye.WorldToScreen(foot).AsVector2(), eye.WorldToScreen(foot with { Y = MathF.Max(foot.Y, height) }).AsVector2()));
    }

    /// <summary>Returns the things that stand in a circle on the ground, or hide a part of it from a camera at <paramref name="eye"/>.</summary>
    public IEnumerable<SceneObject> FindOver(Vector3 middle, float radius, Vector3 eye) =>
        from thing in things
        where thing.Thing.Exists() && thing.Boxes.Any(box => Vector3.Distance(Vector3.Clamp(middle, box.Lowest, box.Highest), middle) < radius
            || Enumerable.Range(0, 8).Any(eighth => IsBetween(box, eye, middle + Vector3.Transform(new(0, 0, radius), Rotations.Yaw(45 * eighth)))))
        select thing.Thing.Object;

    static bool IsBetween(in Bounds box, Vector3 eye, Vector3 watched)
    {
        // Things behind the watched place cannot hide it, but the branches of a wide tree reach before its trunk.
        if (box.Lowest.Z + FighterRadius > watched.Z) return false;
        var way = watched - eye;
        var (from, to) = ((box.Lowest - new Vector3(Margin) - eye) / way, (box.Highest + new Vector3(Margin, 0, Margin) - eye) / way);
        var (enters, leaves) = (Vector3.Min(from, to), Vector3.Max(from, to));
        var first = MathF.Max(MathF.Max(enters.X, enters.Y), enters.Z);
        return first < MathF.Min(MathF.Min(leaves.X, leaves.Y), leaves.Z) && first is > 0 and < 1;
    }
}

/// <summary>The boxes around the things that were joined into this object's mesh.</summary>
public sealed class JoinedThings : Component
{
    public List<Bounds> Boxes = [];
}
