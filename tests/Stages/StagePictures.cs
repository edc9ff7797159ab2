/*
 * Lays stages side by side in a scene, looks straight down on them and saves each row as one PNG.
 * Save splits the ids into rows by width, and SaveRow runs a game process for one row, with Lay as
 * the builder of its scene. Both work from the same size in metres, which sets the picture's dots
 * and the camera's view.
 */
namespace Stages;

/// <summary>Pictures of stages from above. The colour of an enemy's place tells the enemy's category.</summary>
static class StagePictures
{
    const int DotsPerMetre = 14, Gap = 2, MostWidth = 112;
    const float CameraHeight = 40, NumberHeight = 2.2f;

    /// <summary>
    /// The order decides for a spot with several categories: Melee|Ranged is drawn red, because
    /// Melee stands before Ranged. A spot that matches no entry gets the default Color.
    /// </summary>
    static readonly (EnemyCategory Category, Color Color)[] colors =
    [
        (EnemyCategory.Turret, Color.Hex("#FFFFFF")), (EnemyCategory.Sniper, Color.Hex("#FF40E0")), (EnemyCategory.Throwing, Color.Hex("#50FF50")),
        (EnemyCategory.Heavy, Color.Hex("#FF8000")), (EnemyCategory.Melee, Color.Hex("#FF2020")), (EnemyCategory.Ranged, Color.Hex("#FFE020")),
    ];

    /// <summary>
    /// Runs lazily: a picture is made only when the caller asks for its path, so without
    /// enumeration no file is written.
    /// </summary>
    public static IEnumerable<string> Save(IEnumerable<int> ids, WorldType world, string folder)
    {
        var row = new List<int>();
        var width = 0f;
        foreach (var id in ids)
        {
            var more = StageLibrary.Get(id).Size.X + Gap;
            // The row closes before the stage that would pass the limit. Stages 40 metres wide
            // count 42 each: two make 84, and the third would make 126, so it opens the next row.
            if (width + more > MostWidth)
            {
                yield return SaveRow(row, world, folder);
                (row, width) = ([], 0);
            }
            row.Add(id);
            width += more;
        }
        if (row.Count > 0) yield return SaveRow(row, world, folder);
    }

    static string SaveRow(List<int> ids, WorldType world, string folder)
    {
        var size = new Vector2(ids.Sum(id => StageLibrary.Get(id).Size.X + Gap), ids.Max(id => StageLibrary.Get(id).Size.Y) + Gap + NumberHeight);
        var settings = new ProcessSettings
        {
            Seed = 7, AtStart = Quellmark.Settings().AtStart,
            Scenes = new Dictionary<string, Action<Scene>> { ["Stages"] = scene => Lay(scene, ids, world, size) },
        };
        using var game = new GameProcess(settings);
        using var pictures = new PictureTaker((int)(size.X * DotsPerMetre), (int)(size.Y * DotsPerMetre)) { IsFine = true };
        // The name must equal the key in the settings' Scenes.
        Scenes.Load("Stages");
        for (var frame = 0; frame < 5; frame++) game.Frame();
        var path = Path.Combine(folder, $"{ids[0]}-{ids[^1]}.png");
        pictures.Save(path);
        return path;
    }

    static void Lay(Scene scene, List<int> ids, WorldType world, Vector2 size)
    {
        // The fog starts at 900, far beyond the camera's height of 40, so it doesn't veil the
        // stages.
        Atmosphere.Current = PlaceLook.Of(world).Atmosphere() with { FogReach = new(900, 1000) };
        var left = 0f;
        foreach (var id in ids)
        {
            var text = StageLibrary.Get(id);
            var root = scene.Add(new SceneObject($"{id}") { LocalPosition = new(left + Gap / 2f, 0, 0) });
            StageScenery.Build(text, world).Parent = root;
            foreach (var prop in text.Props) StageScenery.Prop(world, prop).Parent = root;
            foreach (var door in text.Doors) StageScenery.Door(world, door).Parent = root;
            foreach (var plate in text.Plates) root.Mark(EffectKind.AgentRing, 0.6f, SignalColors.Agency, plate.Position);
            foreach (var place in text.Lootboxes) root.Mark(EffectKind.Aura, 0.8f, Color.White, place);
            foreach (var spot in text.Spots)
                root.Mark(EffectKind.Danger, spot.CanBeMiniboss ? 1 : spot.Density == 1 ? 0.75f : 0.45f, ColorOf(spot.Category), spot.Position)
                    .Value = 0.8f;
            root.Mark(EffectKind.AgentRing, 0.9f, SignalColors.Agency, text.Start);
            Gallery.Write(scene, $"{id}", new(left + text.Size.X / 2, 5, text.Size.Y + Gap), 90, TextLook.Number, NumberHeight);
            left += text.Size.X + Gap;
        }
        // The orthographic view is size.Y high and the picture has the proportions of size, so the
        // whole row fits and a metre stays 14 dots, whatever the camera's height.
        var camera = Gallery.Look(scene, new(size.X / 2, CameraHeight, size.Y / 2), pitch: 90);
        (camera.IsOrthographic, camera.OrthographicHeight) = (true, size.Y);
    }

    /// <summary>Returns the colour for a place where enemies of these categories can start. The first match in <see cref="colors"/> counts.</summary>
    static Color ColorOf(EnemyCategory categories) => Array.Find(colors, one => categories.HasFlag(one.Category)).Color;
}
