namespace Game;

/// <summary>Marks the ground where a special attack will hit.</summary>
public sealed class GroundSigns(Actor owner)
{
    const float EyeHeight = 0.9f;

    readonly List<Sign> signs = [];

    sealed record Sign(GroundMark Mark, float Turn = 0, float Beyond = 0, float Behind = 0)
    {
        public bool Follows = true;
        public float Reach;
    }

    public void ShowCircle(Vector3 place, float radius, float secondsLeft, bool follows = false)
    {
        var mark = Show<DangerMark>(place, secondsLeft);
        mark.Object.LocalScale = new(2 * radius);
        signs.Add(new(mark) { Follows = follows });
    }

    /// <summary>Marks a lane that begins at the fighter. It ends at the next wall, or after <paramref name="reach"/> metres.</summary>
    /// <param name="beyond">how far the attack hurts beyond that end, also behind the wall, in metres</param>
    /// <param name="behind">how far the attack hurts behind the fighter, in metres</param>
    public void ShowLane(float width, float reach, float secondsLeft, float turn = 0, float beyond = 0, float behind = 0)
    {
        var mark = Show<DangerLane>(owner.Object.Position, secondsLeft);
        mark.width = width;
        Add(new(mark, turn, beyond, behind) { Reach = reach });
    }

    /// <summary>Marks the ground on which a fighter that runs straight ahead hurts others.</summary>
    /// <param name="radius">how far it hurts others around a point that is <paramref name="ahead"/> metres in front of it</param>
    public void ShowRun(float way, float radius, float secondsLeft, float ahead = 0)
    {
        radius += GroundMark.HalfBody;
        ShowLane(2 * radius, way, secondsLeft, beyond: radius + ahead, behind: radius - ahead);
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
        var mark = Show<DangerSector>(owner.Object.Position, secondsLeft);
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
        lane.length = sign.Behind + sign.Beyond + (Physics.CastRay(mark.Position + Vector3.UnitY * EyeHeight, mark.Forward, sign.Reach, out var wall,
            Layers.EnvironmentMask, triggers: false) ? wall.Distance : sign.Reach);
        mark.Position -= mark.Forward * sign.Behind;
    }

    static T Show<T>(Vector3 place, float secondsLeft) where T : GroundMark
    {
        var mark = ObjectPool.Show(ContentLibrary.Game.Template(typeof(T).Name), place).Get<T>()!;
        mark.Begin(secondsLeft);
        return mark;
    }
}
