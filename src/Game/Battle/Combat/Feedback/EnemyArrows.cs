namespace Game;

/// <summary>
/// Arrows at the edges of the screen, which point at things outside the picture: enemies, boxes, hearts and the exit.
/// When all enemies are dead, the arrows grow and pulse.
/// </summary>
public sealed class EnemyArrows : Component
{
    const float Size = 150, MarkScale = 1.33f, MarkDrop = 75;

    const float SideMargin = 130;

    // How far the arrows stay from the top and the foot, as a share of this component's height.
    const float TopMargin = 0.03f, FootMargin = 0.135f;

    // How far the arrows stay from the buttons and hints at the foot of the screen.
    const float Beside = 80, Above = 160, FootSlope = 160;

    // The arrows stay below the level's header, and in a narrow window also below the agent's plate and the note of gained cash under it.
    const float HeadersHeight = 290;
    const float StackedHeadersHeight = 620;

    const float FadeIn = 2, FadeInAtEdge = 20;
    const float PulseSize = 1.5f, PulseSwing = 0.12f, PulsePace = 6;

    static readonly Color red = Color.Hex("#FF4A3D"), grey = Color.Hex("#98A0C8");

    static readonly Color gold = Color.Hex("#FFC23A"), green = Color.Hex("#3FD86A");

    readonly List<(Enemy Enemy, EdgeArrow Arrow)> enemyArrows = [];
    readonly List<(Component Thing, Func<bool> IsWanted, EdgeArrow Arrow)> thingArrows = [];
    EdgeArrow exitArrow = null!;

    /// <summary>The buttons and hints at the foot of the screen. The arrows stay above them.</summary>
    public Rect[] atFoot = [];

    public static float CoveredHeight => Screen.WindowSize.X < AgentPlate.LeastWindowWidth ? StackedHeadersHeight : HeadersHeight;

    public static EnemyArrows AddTo(Rect screen)
    {
        var area = screen.Child(nameof(EnemyArrows)).Fit(AgentPlate.LeastWindowWidth,
            wide: static rect => rect.Stretch(top: HeadersHeight), narrow: static rect => rect.Stretch(top: StackedHeadersHeight));
        var arrows = area.Object.Add<EnemyArrows>();
        arrows.exitArrow = AddArrow(area);
        return arrows;
    }

    protected override void Created()
    {
        var level = SceneReferences.LevelController!;
        level.OnStageLoaded += PrepareForStage;
        level.OnStageCompleted += HideThingArrows;
        level.OnLevelCompleted += HideThingArrows;
        level.OnFinishAllowed += ShowExitArrow;
        level.OnEnemyAdded += AddEnemyArrow;
        if (SceneReferences.DropController is { } drops) drops.OnHealDropped += OnHealPickupSpawned;
        // In the tower the first stage is loaded before this component wakes.
        if (level.stageLoaded) PrepareForStage();
    }

    void OnHealPickupSpawned(HealPickup pickup)
    {
        if (thingArrows.Exists(known => known.Thing == pickup)) return;      // the pool reuses pickups
        AddThingArrow(pickup, () => pickup.Object.Active && SceneReferences.Player is { } player && player.health < player.maxHealth, green,
            "HealHeart");
    }

    void AddThingArrow(Component thing, Func<bool> isWanted, Color color, string icon)
    {
        var arrow = AddArrow(this.Rect);
        (arrow.Color, arrow.Sign) = (color, Icon.Of(icon));
        arrow.Object.Wake();
        thingArrows.Add((thing, isWanted, arrow));
    }

    void PrepareForStage()
    {
        foreach (var (_, arrow) in enemyArrows) arrow.Object.Destroy();
        enemyArrows.Clear();
        HideThingArrows();
        foreach (var enemy in SceneReferences.LevelController!.currentStage!.enemies) AddEnemyArrow(enemy);
        foreach (var box in SceneReferences.LevelController!.currentStage!.lootboxes)
            AddThingArrow(box, () => !box.IsOpen(), gold, LootboxRecipe.LookOf(box.kind));
    }

    /// <summary>Once the agent has left the stage, nothing in it can be reached.</summary>
    void HideThingArrows()
    {
        exitArrow.Object.Active = false;
        foreach (var (_, _, arrow) in thingArrows) arrow.Object.Destroy();
        thingArrows.Clear();
    }

    void ShowExitArrow()
    {
        exitArrow.Color = VisualController.GetCurrentVisual().signal.WithAlpha(0);
        exitArrow.Object.Active = true;
    }

    void AddEnemyArrow(Enemy enemy)
    {
        var arrow = AddArrow(this.Rect);
        arrow.Object.Wake();
        enemyArrows.Add((enemy, arrow));
    }

    protected override void LateFrame()
    {
        if (SceneReferences.LevelController is not { stageLoaded: true, currentStage: { } stage }) return;
        if (SceneReferences.CameraController is not { cam: { } camera }) return;
        var freeHeight = this.Rect.Height / this.Rect.Parent!.Height;
        var allEnemiesDead = stage.AreAllEnemiesDead();
        foreach (var (enemy, arrow) in enemyArrows)
        {
            var isHidden = !enemy.Exists() || !enemy.alive;
            var seen = isHidden ? default : See(enemy.targetPoint);
            // The headers fade over an enemy, so an enemy behind them is visible.
            var inPicture = seen with { Y = seen.Y * freeHeight };
            arrow.Object.Active = !isHidden && !IsOnScreen(inPicture);
            if (!arrow.Object.Active) continue;
            arrow.Color = enemy.attackTarget != null ? red : grey;
            arrow.IsAttacking = enemy.IsAttacking();
            arrow.GivesWay.seen = arrow.IsAttacking ? 1 : GivesWay.Seen;
            Place(arrow, seen);
            // Without this, the arrow of an enemy at the edge would flicker.
            var opacity = Math.Clamp((GetDistance(inPicture) - 1) * FadeInAtEdge, 0, 1);
            arrow.Color = arrow.Color.WithAlpha(arrow.IsAttacking ? opacity : opacity * arrow.Color.A);
        }
        foreach (var (thing, isWanted, arrow) in thingArrows)
        {
            var seen = thing.Exists() && isWanted() ? See(thing.Object) : new(0.5f, 0.5f, 1);
            arrow.Object.Active = !IsOnScreen(seen);
            if (arrow.Object.Active) PlaceAndPulse(arrow, seen);
        }
        if (exitArrow.Object.Active) PlaceAndPulse(exitArrow, See(stage.GetFinish()!.GetPlayerPosition()));

        void PlaceAndPulse(EdgeArrow arrow, Vector3 seen)
        {
            Place(arrow, seen);
            if (!allEnemiesDead) return;
            arrow.Object.LocalScale = new(PulseSize * (1 + PulseSwing * MathF.Sin(Time.Now * PulsePace)));
            if (!IsOnScreen(seen)) arrow.Color = arrow.Color.WithAlpha(1);
        }

        // Returns the target's position in the area below the headers. X and Y go from 0 to 1 across this area.
        Vector3 See(SceneObject target)
        {
            var seen = camera.WorldToViewport(target.Position);
            if (seen.Z < 0) seen = new(1 - seen.X, 1 - seen.Y, seen.Z);     // behind the camera, the picture is upside down
            return seen with { Y = seen.Y / freeHeight };
        }
    }

    static bool IsOnScreen(Vector3 seen) => seen is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 };

    /// <summary>Returns 0 for the middle of the area, and 1 for its edges.</summary>
    static float GetDistance(Vector3 seen) => MathF.Max(MathF.Abs(seen.X * 2 - 1), MathF.Abs(seen.Y * 2 - 1));

    /// <summary>Puts the arrow at the edge of the screen, and points it towards the object.</summary>
    void Place(EdgeArrow arrow, Vector3 seen)
    {
        var distance = GetDistance(seen);
        var edge = (seen.AsVector2() * 2 - Vector2.One) / MathF.Max(distance, 1e-3f);
        var place = (edge + Vector2.One) / 2;
        var side = SideMargin / this.Rect.Width;
        var x = Math.Clamp(place.X, side, 1 - side);
        arrow.Rect.Anchor(x, Math.Clamp(place.Y, FindFoot(x), 1 - TopMargin));
        arrow.Direction = edge;
        arrow.Color = arrow.Color.WithAlpha(Math.Clamp((distance - 1) * FadeIn, 0, 1));
    }

    /// <summary>Returns how low an arrow may be at <paramref name="x"/>. Both are shares of this component's size.</summary>
    float FindFoot(float x)
    {
        var (area, foot) = (this.Rect, FootMargin);
        foreach (var part in atFoot)
        {
            if (!part.Object.ActiveInTree) continue;
            var (least, most) = (area.FromScreen(part.ToScreen(part.Min)) - area.Min, area.FromScreen(part.ToScreen(part.Max)) - area.Min);
            var aside = MathF.Max(least.X - x * area.Width, x * area.Width - most.X);
            foot = MathF.Max(foot, aside.RemapClamped(Beside, Beside + FootSlope, (most.Y + Above) / area.Height, FootMargin));
        }
        return foot;
    }

    static EdgeArrow AddArrow(Rect area)
    {
        var arrow = area.Child("Arrow").Sized(Size, Size).Object.Add<EdgeArrow>();
        arrow.GivesWay = GivesWay.AddTo(arrow.Rect, arrow.Rect);
        arrow.GivesWay.onlyToNames = true;
        arrow.Object.Active = false;
        return arrow;
    }

    sealed class EdgeArrow : Graphic
    {
        const float Line = 9;

        static readonly Color alert = Color.Hex("#FFE158");

        public Vector2 Direction = Vector2.UnitY;

        public GivesWay GivesWay = null!;

        public bool IsAttacking;
        public Icon? Sign;

        public EdgeArrow() => TakesPointer = false;

        public override void Paint(CanvasPainter painter)
        {
            var radius = painter.Size.X * 0.3f;
            PaintDrop(painter, radius + Line, Theme.Ink.WithAlpha(0.85f * Color.A));
            PaintDrop(painter, radius, Color);
            if (Sign == null)
            {
                // Enemies and the exit get a ring.
                painter.Box(default, new(radius * 1.15f), Color.White.WithAlpha(Color.A), radius * 0.575f);
                painter.Box(default, new(radius * 0.55f), Color, radius * 0.275f);
            }
            else
            {
                var white = Color.White.WithAlpha(Color.A);
                painter.Add(new Quad { Shape = QuadShape.Icon, Icon = Sign, Place = Matrix3x2.Identity, Size = new(radius * 1.7f), Top = white,
                    Foot = white });
            }
            if (!IsAttacking) return;
            var mark = new Vector2(0, -MarkDrop);
            painter.Box(mark + new Vector2(0, 9), new(15 * MarkScale, 34 * MarkScale), alert.WithAlpha(Color.A), 7);
            painter.Box(mark - new Vector2(0, 27), new(15 * MarkScale), alert.WithAlpha(Color.A), 10);
        }

        /// <summary>Paints a drop: a disc, and a turned square whose corner is the tip.</summary>
        void PaintDrop(CanvasPainter painter, float radius, Color color)
        {
            painter.Box(default, new(2 * radius), color, radius);
            var tip = Matrix3x2.CreateRotation(MathF.Atan2(Direction.Y, Direction.X) + MathF.PI / 4)
                * Matrix3x2.CreateTranslation(Vector2.Normalize(Direction) * radius * 0.6f);
            painter.Add(Quad.Box(tip, new(radius * 1.25f), color, radius * 0.16f));
        }
    }
}
