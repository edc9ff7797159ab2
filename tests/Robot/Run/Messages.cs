namespace Robot;

/// <summary>How the game's process is started.</summary>
/// <param name="DataFolder">none for a game that keeps nothing</param>
sealed record GameStart(
    string? DataFolder, string PictureFolder, int? Seed, int Width, int Height, bool HasWindow, Surroundings Around);

/// <summary>What the game's process is asked to do: a line of the script, or to find other things around it.</summary>
sealed record GameOrder(string? Line = null, Surroundings? Around = null);

/// <summary>What came of it.</summary>
/// <param name="Failure">none when all went well</param>
/// <param name="Said">for the reader of the output</param>
/// <param name="Errors">what the game threw and nobody caught</param>
/// <param name="Around">as it is now: its clocks went on</param>
/// <param name="HasEnded">the game has ended itself</param>
sealed record GameAnswer(string? Failure, List<string> Said, List<string> Errors, Surroundings Around, bool HasEnded);
