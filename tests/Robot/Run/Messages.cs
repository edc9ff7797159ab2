namespace Robot;

/// <param name="DataFolder">null for a game that keeps nothing</param>
sealed record GameStart(
    string? DataFolder, string PictureFolder, int? Seed, int Width, int Height, bool HasWindow, Surroundings Around);

/// <summary>A task for the game's process: a line of the script, a change of the surroundings, or the end of the game.</summary>
sealed record GameOrder(string? Line = null, Surroundings? Around = null, GameEnd End = GameEnd.None);

enum GameEnd
{
    None,
    Quit,
    Kill,
}

/// <summary>The answer to a <see cref="GameOrder"/>.</summary>
/// <param name="Failure">null when all went well</param>
/// <param name="Said">lines to print</param>
/// <param name="Errors">the exceptions that the game did not catch</param>
/// <param name="Around">the surroundings after the order, including the time</param>
/// <param name="HasEnded">whether the game has ended by itself</param>
sealed record GameAnswer(string? Failure, List<string> Said, List<string> Errors, Surroundings Around, bool HasEnded);
