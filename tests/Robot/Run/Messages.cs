namespace Robot;

/// <summary>Asks a <see cref="HostProcess"/> to start a game.</summary>
/// <param name="DataFolder">null for a game that saves nothing</param>
sealed record GameStart(
    string? DataFolder, string PictureFolder, int? Seed, int Width, int Height, bool HasWindow, Surroundings Around);

sealed record GameOrder(string? Line = null, Surroundings? Around = null, GameEnd End = GameEnd.None);

enum GameEnd
{
    None,
    Quit,
    Kill,
}

/// <summary>The reply of a <see cref="HostProcess"/> to each <see cref="GameStart"/> and <see cref="GameOrder"/>.</summary>
/// <param name="Errors">exceptions that the game did not catch</param>
/// <param name="HasEnded">whether the game ended by itself</param>
sealed record GameAnswer(string? Failure, List<string> Said, List<string> Errors, Surroundings Around, bool HasEnded);
