/*
 * Fills a stage with posed figures, ground marks and moving shots to give the renderer a heavy
 * scene that looks the same each time. Build places the scenery, the camera, one agent and a
 * spiral of enemies around him, then adds the shots and the sample HUD. Nobody here fights: the
 * figures only hold a pose, and CirclingShots works out every shot from the clock whenever it
 * draws, so it keeps no state between frames.
 */
using Game;

namespace Desktop;

/// <summary>A large posed fight, for the gallery and for the benchmark <c>draw</c>.</summary>
public static class StagedBattle
{
    /// <summary>
    /// Counts the agent too, so the loop in Build starts at 1 and adds 39 enemies.
    /// </summary>
    public const int Fighters = 40;
    public const int Shots = 200;

    const int StageId = 1002;

    static readonly (string Look, string Weapon, string Pose)[] kinds =
    [
        ("Pistol", "ENEMY_PISTOL", "AimOneHanded"), ("UziUser", "ENEMY_UZI", "AimTwoHanded"), ("Shotgun", "ENEMY_SHOTGUN", "ReadyTwoHanded"),
        ("Bat", "ENEMY_BAT", "ReadySwing"), ("Grenadier", "ENEMY_GRENADE", "AimThrown"), ("OfficeRifle", "ENEMY_OFFICERIFLE", "AimTwoHanded"),
        ("Sniper", "ENEMY_SNIPER", "Kneel"), ("Boxer", "", "Fists"), ("LadySMG", "ENEMY_LADYSMG", "AimTwoHanded"),
    ];

    /// <summary>
    /// The gallery's table needs a method that takes only a scene; an optional world parameter
    /// would not fit its delegate.
    /// </summary>
    public static void Build(Scene scene) => Build(scene, WorldType.CITY);

    public static void Build(Scene scene, WorldType world)
    {
        Atmosphere.Current = PlaceLook.Of(world).Atmosphere();
        var stage = StageLibrary.Get(StageId);
        scene.Add(StageScenery.Build(stage, world));
        foreach (var prop in stage.Props) scene.Add(StageScenery.Prop(world, prop));

        var middle = new Vector3(stage.Size.X / 2, 0, stage.Size.Y / 2);
        // From a height of 13.1, a pitch of 49 degrees meets the floor about 11.4 ahead, which is
        // the middle of the stage.
        Gallery.Look(scene, middle + new Vector3(0, 13.1f, -11.4f), pitch: 49);

        var agent = middle + new Vector3(-1, 0, -2.2f);
        Stand(scene, "VANGUARD", "M416", "AimTwoHanded", agent, 40);
        Mark(scene, EffectKind.AgentRing, agent, 0.85f, SignalColors.Agency, turn: 40);
        for (var i = 1; i < Fighters; i++)
        {
            var (look, weapon, pose) = kinds[i % kinds.Length];
            // The golden angle keeps the figures from covering each other.
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            // The square root keeps the crowd evenly dense: the distance grows from about 2.1 for
            // the first enemy to 8.3 for the last, before the stretch along x.
            var away = 1.3f * MathF.Sqrt(i + 1.5f);
            var place = agent + new Vector3(sin * away * 1.25f, 0, cos * away + 1.5f);
            // Yaw 0 looks along +z, so x goes first into Atan2. An enemy straight behind the agent
            // gets 180 degrees and faces him.
            var figure = Stand(scene, look, weapon, pose, place, float.RadiansToDegrees(MathF.Atan2(agent.X - place.X, agent.Z - place.Z)));
            // Picks numbers 6, 19 and 32, so three enemies carry the elite rim.
            if (i % 13 == 6) figure.Look.Rim = SignalColors.Elite;
        }
        Mark(scene, EffectKind.Danger, agent + new Vector3(-3.4f, 0, -0.6f), 1.7f, Color.Hex("#FF4A30"), value: 0.6f);
        Mark(scene, EffectKind.Aura, agent + new Vector3(5, 0, 3), 1.6f, SignalColors.Company);
        scene.Add(new SceneObject("Shots") { LocalPosition = agent }).Add<CirclingShots>();
        SampleHud.Build(scene);
    }

    static Figure Stand(Scene scene, string look, string weapon, string pose, Vector3 place, float facing)
    {
        var person = new SceneObject(look) { LocalPosition = place, LocalEulerAngles = new(0, facing, 0) };
        var figure = person.Add<Figure>();
        People.Dress(figure, look);
        figure.Clip = pose;
        figure.Build();
        // The boxer has no weapon name and stays empty-handed. The weapon hangs on a bone, so the
        // figure must be built first.
        if (GameModels.All.Has(weapon)) WeaponLooks.Build(weapon).Parent = figure.WeaponBone;
        scene.Add(person);
        Mark(scene, EffectKind.ContactShadow, place, 0.6f, Color.Hex("#080820").WithAlpha(0.5f));
        return figure;
    }

    static void Mark(Scene scene, EffectKind kind, Vector3 at, float size, Color color, float value = 0, float turn = 0)
    {
        var effect = scene.Add(new SceneObject(kind.ToString()) { LocalPosition = at, LocalEulerAngles = new(0, turn, 0) }).Add<Effect>();
        effect.Kind = kind;
        effect.Size = size;
        effect.Color = color;
        effect.Value = value;
    }

    sealed class CirclingShots : Visual
    {
        static readonly Color warm = Color.Hex("#FF4A14"), cool = Color.Hex("#1E9CFF");

        public override void Draw(SceneDrawing drawing)
        {
            for (var i = 0; i < Shots; i++)
            {
                // The remainder gives five speeds from 0.3 to 0.7, so the shots drift past each
                // other instead of turning as one ring.
                var (sin, cos) = MathF.SinCos(Time.Now * (0.3f + i % 5 * 0.1f) + i * 2.39996f);
                var away = 1.5f + MathF.Sqrt(i) * 0.72f;
                var head = Object.Position + new Vector3(sin * away, 0.9f, cos * away * 0.7f + 1);
                // The subtracted vector is the direction of travel along the flattened circle, so
                // the tail lies behind the head by 0.49 to 0.7.
                var tail = head - new Vector3(cos, 0, -sin * 0.7f) * 0.7f;
                var color = i % 3 == 0 ? cool : warm;
                drawing.Add(new EffectMark { Kind = EffectKind.Shot, Position = tail, End = head, Size = 0.12f, Color = color, Cover = 0.9f });
                drawing.Add(new EffectMark { Kind = EffectKind.Glow, Position = head, Size = 0.24f, Color = color * 0.42f, Cover = 0.35f });
                drawing.Add(new EffectMark { Kind = EffectKind.GroundLight, Position = head with { Y = 0 }, Size = 0.5f, Color = color * 0.16f });
                // Only 8 of the 200 shots cast a real light; the others make do with the glow and
                // the ground mark.
                if (i % 25 == 0) drawing.AddLight(head, 2.5f, color);
            }
        }
    }
}
