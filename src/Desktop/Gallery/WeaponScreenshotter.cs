/*
 * Renders one weapon in each rarity from common to epic and saves the pictures as PNG files. Run
 * starts a game whose only scene is the one from Build, puts the weapon preview on its canvas, and
 * advances a frame before each picture. It returns 0, or 1 if the weapon is unknown.
 */
using Game;

namespace Desktop;

/// <summary>Saves a picture of a weapon for each rarity up to epic. Usage: ./play --photograph M416</summary>
static class WeaponScreenshotter
{
    const int Size = 2560;
    const float Room = 1700;

    public static int Run(string name)
    {
        using var game = new GameProcess(Quellmark.Settings()
            with { Scenes = new Dictionary<string, Action<Scene>> { [nameof(WeaponScreenshotter)] = Build } });
        // TryParse also accepts any number as an enum value, so the database has to confirm that
        // the weapon exists.
        if (!Enum.TryParse<WeaponId>(name, ignoreCase: true, out var weapon) || Database.GetWeaponForId(weapon) == null)
        {
            Console.Error.WriteLine($"There is no weapon {name}.");
            return 1;
        }
        using var pictures = new PictureTaker(Size, Size) { IsFine = true, Ground = default };
        Scenes.Load(nameof(WeaponScreenshotter));
        // The scene must be loaded by a frame before its canvas can be found.
        game.Frame();
        var stand = Scenes.Active.FindFirst<Canvas>()!.Rect.Child("Stand").Sized(Room, Room);
        for (var rarity = Rarity.COMMON; rarity <= Rarity.EPIC; rarity++)
        {
            GameUtils.ShowWeaponPreview(weapon, rarity, stand, stand);
            // Lets the new preview take its place on the canvas before it is drawn.
            game.Frame();
            var path = Path.Combine(SimpleScreenshot.Folder, "weapons", $"{weapon}-{rarity}.png");
            pictures.Save(path);
            Console.WriteLine($"Took screenshot: {path}");
        }
        return 0;
    }

    static void Build(Scene scene)
    {
        scene.Add(Canvas.BuildCamera());
        scene.Add(Canvas.Build("Weapon"));
    }
}
