/*
 * Poses two rows of dressed figures under a light of their own, for comparing looks, weapons and
 * poses side by side. Build sets the atmosphere, camera, floor and step, then walks both tables
 * and hands each row to Stand, which assembles one person and adds it to the scene. The rows are
 * centered on x = 0 whatever their length, so entries can be added without moving anything else by
 * hand.
 */
using Game;

namespace Desktop;

/// <summary>A page of the gallery. The agents stand in front, and the enemies from the Hollow Company stand behind them.</summary>
static class PeopleGallery
{
    const float Pitch = 12.6f;

    static readonly (string Look, string Weapon, string Pose)[] agents =
    [
        ("VANGUARD", "M416", "AimTwoHanded"), ("COWBOY", "Magnum", "AimOneHanded"), ("SCIENTIST", "SCI_FI_LaserGun", "AimOneHanded"),
        ("WINTER", "SpringfieldM14", "ReadyTwoHanded"), ("GADGET", "Plasma", "AimTwoHanded"), ("NINJA", "Silencer", "ReadyOneHanded"),
        ("RIOT", "Berretta", "AimOneHanded"), ("ROBOT", "LMG", "AimTwoHandedLMG"),
    ];

    static readonly (string Look, string Weapon, string Pose)[] company =
    [
        ("Pistol", "ENEMY_PISTOL", "AimOneHanded"), ("UziUser", "ENEMY_UZI", "AimTwoHanded"), ("Shotgun", "ENEMY_SHOTGUN", "ReadyTwoHanded"),
        ("Archer", "", "HandsFolded"), ("Bat", "ENEMY_BAT", "ReadySwing"), ("BatElectric", "ENEMY_BAT_ELECTRIC", "ReadySwing"),
        ("Boxer", "", "Fists"),
        ("Grenadier", "", "AimThrown"), ("Sniper", "ENEMY_SNIPER", "ReadyTwoHanded"), ("ShieldBully", "ENEMY_PISTOL", "AimOneHanded"),
        ("HelmetLMG", "ENEMY_LMG", "ReadyTwoHandedLMG"), ("Sumo", "", "HandsOnHips"),
    ];

    public static void Build(Scene scene)
    {
        // The fog reach starts at 60, while the front row is about 38 from the camera and the back
        // row about 42.
        Atmosphere.Current = new()
        {
            SunDirection = new(-0.55f, 0.8f, -0.95f), Sun = Color.Hex("#FFE2B8"), SunStrength = 1, Sky = Color.Hex("#93B0FF"), SkyStrength = 0.55f,
            Ground = Color.Hex("#8A6AA0"), GroundStrength = 0.42f, Fog = Color.Hex("#36447C"), FogReach = new(60, 90),
            BackdropLow = Color.Hex("#36447C"), BackdropMiddle = Color.Hex("#36447C"), BackdropHigh = Color.Hex("#28346A"), Bloom = 0.4f,
            Contrast = 0.18f,
        };
        Gallery.Look(scene, new(-0.55f, 10.8f, -36.6f), Pitch, 14);
        Gallery.LayFloor(scene, 34, 12, Color.Hex("#6E7CA6"));
        // The box is centered at half its height, so its top is at 2.5, the height at which the
        // back row stands. Its front edge is at z = 4, just before their feet at 4.6.
        var step = new MeshBuilder().Next(Matrix4x4.CreateTranslation(0, 1.25f, 6), Color.Hex("#7F8CC0").WithAlpha(0)).Box(new(40, 2.5f, 4));
        scene.Add(new SceneObject("Step")).Add<Drawable>().Mesh = step.Build();

        for (var i = 0; i < agents.Length; i++)
        {
            // Eight agents give offsets from -3.5 to 3.5, so x runs from -6.58 to 6.58.
            var place = new Vector3((i - (agents.Length - 1) / 2f) * 1.88f, 0, 0);
            // A facing of 180 looks straight at the camera; 192 turns the figure a little to the
            // side.
            Stand(scene, agents[i], place, 192, 1.2f);
            var ring = scene.Add(new SceneObject("Ring") { LocalPosition = place }).Add<Effect>();
            ring.Kind = EffectKind.AgentRing;
            ring.Size = 0.85f;
            ring.Color = SignalColors.Agency;
            Gallery.Write(scene, LocalizedUIText.GetString("agent_" + agents[i].Look.ToLowerInvariant()), place + new Vector3(0, 0.1f, -1.3f), Pitch,
                TextLook.Button, 0.24f);
        }
        for (var i = 0; i < company.Length; i++)
            Stand(scene, company[i], new((i - (company.Length - 1) / 2f) * 1.28f, 2.5f, 4.6f), 184, 1.06f);
    }

    static void Stand(Scene scene, (string Look, string Weapon, string Pose) shown, Vector3 at, float facing, float size)
    {
        var person = new SceneObject(shown.Look) { LocalPosition = at, LocalEulerAngles = new(0, facing, 0) };
        var figure = new SceneObject("Figure") { Parent = person }.Add<Figure>();
        People.Dress(figure, shown.Look, detail: 1.7f);
        figure.Clip = shown.Pose;
        figure.Build();
        // Figures without a weapon have an empty name, which must not reach the weapon builder.
        // The bone is read only after the figure is built.
        if (GameModels.All.Has(shown.Weapon)) WeaponLooks.Build(shown.Weapon, detail: 1.7f).Parent = figure.WeaponBone;
        person.LocalScale = new(size);
        scene.Add(person);
    }
}
