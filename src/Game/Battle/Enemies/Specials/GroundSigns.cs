namespace Game;

/// <summary>Marks the ground where a special attack will hit.</summary>
public sealed class GroundSigns(Actor owner)
{
    /// <summary>Low cover is higher than this, in metres. It stops a fighter that runs, but not its shots.</summary>
    const float RunHeight = 0.9f;

    readonly List<Sign> signs = [];

    sealed record Sign(GroundMark Mark, float Turn = 0)
    {
        public bool Follows = true, IsRun;
        public float Width, Reach, Beyond, Behind;
    }

    public void ShowCircle(Vector3 place, float radius, float secondsLeft, bool follows = false)
    {
        var mark = Show<DangerMark>(place, secondsLeft);
        mark.Object.LocalScale = new(2 * radius);
        signs.Add(new(mark) { Follows = follows });
    }

    /// <summary>Marks where the fighter will shoot. The lane ends at the next wall, or after <paramref name="reach"/> metres.</summary>
    public void ShowLane(float width, float reach, float secondsLeft, float turn = 0) =>
        Add(new(ShowHere<DangerLane>(secondsLeft), turn) { Width = width, Reach = reach });

    /// <summary>Marks the ground on which a fighter that runs straight ahead hurts others.</summary>
    /// <param name="radius">how far it hurts others around a point that is <paramref name="ahead"/> metres in front of it</param>
    public void ShowRun(float way, float radius, float secondsLeft, float ahead = 0)
    {
        radius += GroundMark.HalfBody;
        Add(new(ShowHere<DangerLane>(secondsLeft))
        {
            IsRun = true, Width = 2 * radius, Reach = way, Beyond = radius + ahead, Behind = radius - ahead,
        });
    }

    /// <summary>Moves and turns the marked lane with a fighter that is already running.</summary>
    public void FollowRun(float wayLeft)
    {
        foreach (var sign in signs)
        {
            sign.Reach = wayLeft;
            Place(sign);
        }
    }

    public DangerSector ShowSector(float angle, float radius, float secondsLeft, bool isEarlyWarning = false)
    {
        var mark = ShowHere<DangerSector>(secondsLeft);
        mark.angle = angle;
        mark.radius = radius;
        mark.isEarlyWarning = isEarlyWarning;
        Add(new(mark));
        return mark;
    }

    /// <summary>Moves and turns the marks with the fighter. Circles stay in their place, except those shown with <c>follows: true</c>.</summary>
    public void Follow()
    {
        foreach (var sign in signs)
            if (sign.Follows) Place(sign);
    }

    /// <summary>Makes the existing marks stay in their place. Marks that are added later can still follow the fighter.</summary>
    public void Leave() => signs.ForEach(static sign => sign.Follows = false);

    public void Wait(float seconds) => signs.ForEach(sign => sign.Mark.Delay(seconds));

    public void Hide()
    {
        foreach (var sign in signs)
            if (sign.Mark.Exists()) sign.Mark.Object.Active = false;
        signs.Clear();
    }

    void Add(Sign sign)
    {
        signs.Add(sign);
        Place(sign);
    }

    void Place(Sign sign)
    {
        var mark = sign.Mark.Object;
        mark.Position = owner.Object.Position;
        if (sign.Mark is DangerMark) return;
        mark.Rotation = Rotations.Yaw(owner.Object.EulerAngles.Y + sign.Turn);
        if (sign.Mark is not DangerLane lane) return;
        var from = sign.IsRun ? mark.Position + Vector3.UnitY * RunHeight : owner.targetPoint.Position;
        lane.width = sign.Width;
        lane.length = sign.Behind + sign.Beyond
            + (Physics.CastRay(from, mark.Forward, sign.Reach, out var wall, Layers.EnvironmentMask, triggers: false) ? wall.Distance : sign.Reach);
        mark.Position -= mark.Forward * sign.Behind;
    }

    T ShowHere<T>(float secondsLeft) where T : GroundMark => Show<T>(owner.Object.Position, secondsLeft);

    static T Show<T>(Vector3 place, float secondsLeft) where T : GroundMark
    {
        var mark = ObjectPool.Show(ContentLibrary.Game.Template(typeof(T).Name), place).Get<T>()!;
        mark.Begin(secondsLeft);
        return mark;
    }
}
