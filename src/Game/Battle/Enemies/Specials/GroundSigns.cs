namespace Game;

/// <summary>Marks the ground where a special attack will hit.</summary>
public sealed class GroundSigns(Actor owner)
{
    const float EyeHeight = 0.9f;

    readonly List<Sign> signs = [];

    /// <param name="Reach">the greatest length of a straight lane, in metres; 0 for marks of other shapes</param>
    sealed record Sign(GroundMark Mark, float Turn, float Reach)
    {
        public bool Follows = true;
    }

    public void ShowCircle(Vector3 place, float radius, float secondsLeft, bool follows = false)
    {
        var mark = Show<DangerMark>(place, secondsLeft);
        mark.Object.LocalScale = new(2 * radius);
        signs.Add(new(mark, 0, 0) { Follows = follows });
    }

    /// <summary>Marks a lane that begins at the fighter. It ends at the next wall, or after <paramref name="reach"/> metres.</summary>
    public void ShowLane(float width, float reach, float secondsLeft, float turn = 0)
    {
        var mark = Show<DangerLane>(owner.Object.Position, secondsLeft);
        mark.width = width;
        Add(new(mark, turn, reach));
    }

    public DangerSector ShowSector(float angle, float radius, float secondsLeft, bool isEarlyWarning = false)
    {
        var mark = Show<DangerSector>(owner.Object.Position, secondsLeft);
        mark.angle = angle;
        mark.radius = radius;
        mark.isEarlyWarning = isEarlyWarning;
        Add(new(mark, 0, 0));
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
        if (sign.Mark is DangerLane lane)
            lane.length = Physics.CastRay(mark.Position + Vector3.UnitY * EyeHeight, mark.Forward, sign.Reach, out var wall, Layers.EnvironmentMask,
                triggers: false) ? wall.Distance : sign.Reach;
    }

    static T Show<T>(Vector3 place, float secondsLeft) where T : GroundMark
    {
        var mark = ObjectPool.Show(ContentLibrary.Game.Template(typeof(T).Name), place).Get<T>()!;
        mark.Begin(secondsLeft);
        return mark;
    }
}
