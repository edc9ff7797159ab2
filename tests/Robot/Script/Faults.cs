namespace Robot;

/// <summary>A line of a script that can't be read. The message says what would be right.</summary>
sealed class ScriptFault(string message) : Exception(message);

/// <summary>A step that did not do what it should. The message says why.</summary>
sealed class StepFailure(string message) : Exception(message);
