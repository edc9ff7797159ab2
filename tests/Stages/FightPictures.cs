namespace Stages;

/// <summary>Pictures of stages as a player sees them at the beginning of a fight.</summary>
static class FightPictures
{
    const int Width = 640, Height = 360, InARow = 4, MostRows = 6;
    const float MetresToEnemy = 6.5f;
    const float FightSeconds = 1.6f;

    public static IEnumerable<string> Save(IEnumerable<int> ids, string folder)
    {
        PictureTaker? pictures = null;
        foreach (var some in ids.Chunk(InARow * MostRows))
        {
            var rows = (some.Length + InARow - 1) / InARow;
            var sheet = new byte[Width * InARow * Height * rows * 4];
            for (var i = 0; i < some.Length; i++)
            {
                var dots = Take(some[i], ref pictures);
                // The first row of pixels is the lowest, but the first picture belongs at the top.
                var (left, foot) = (i % InARow * Width, (rows - 1 - i / InARow) * Height);
                for (var row = 0; row < Height; row++)
                    dots.AsSpan(row * Width * 4, Width * 4).CopyTo(sheet.AsSpan(((foot + row) * Width * InARow + left) * 4));
            }
            var path = Path.Combine(folder, $"fight-{some[0]}-{some[^1]}.png");
            Png.Save(path, Width * InARow, Height * rows, sheet);
            yield return path;
        }
        pictures?.Dispose();
    }

    static byte[] Take(int id, ref PictureTaker? pictures)
    {
        using var game = Quellmark.Start(seed: 7);
        Screen.Resize(Width, Height);
        Scenes.Load(GameUtils.FirstSceneName);
        game.Frame();
        GameScene.PlayStage(id);
        game.Until(() => SceneReferences.LevelController is { stageLoaded: true, currentStage.state: StageState.STARTED }
            && SceneReferences.Input is { allowPassInput: true }, within: 20);
        var (stage, player) = (SceneReferences.LevelController!.currentStage!, SceneReferences.Player!);
        if (stage.enemies.MinBy(enemy => Vector3.Distance(enemy.Object.Position, player.Object.Position)) is { } nearest)
            player.Teleport(Before(stage, player.Object.Position, nearest.Object.Position), continuous: false);
        game.Run(FightSeconds);
        pictures ??= new(Width, Height) { IsFine = true };
        return pictures.Take();
    }

    /// <summary>
    /// Returns the place on the way to the enemy where the agent still has <see cref="MetresToEnemy"/> to walk.
    /// If the agent is already closer, returns <paramref name="from"/>.
    /// </summary>
    static Vector3 Before(Stage stage, Vector3 from, Vector3 enemy)
    {
        var path = new WalkPath();
        stage.navigation.FindPath(enemy, from, path, 0.4f);
        var left = MetresToEnemy;
        for (var i = 1; i < path.Corners.Count; i++)
        {
            var way = Vector3.Distance(path.Corners[i - 1], path.Corners[i]);
            if (way >= left) return Vector3.Lerp(path.Corners[i - 1], path.Corners[i], left / way);
            left -= way;
        }
        return from;
    }
}
