/*
 * Starts a game for one state, brings its screen up and keeps it running for checks or input until
 * Dispose. The constructor does all this in a fixed order: texts, saved records and the screen's
 * size come before Begin, so the scene starts with them. Logged errors and exceptions from opening
 * the screen are collected in Errors, so the caller can report them with the other faults.
 */
using System.Globalization;

namespace Screens;

/// <summary>A running game that shows a screen in the given <see cref="State"/>.</summary>
sealed class Moment : IDisposable
{
    const int FramesToSettle = 3;

    readonly GameProcess game;
    readonly List<string> errors = [];

    public Moment(State state)
    {
        game = new(state.Program);
        game.Log.Written += entry =>
        {
            if (entry.Level == LogLevel.Error) errors.Add($"{entry.Text} {entry.Error?.GetType().Name}".TrimEnd());
        };
        if (LongTexts.AreShown) LongTexts.Show();
        // These messages would cover the screen, so they count as already shown.
        game.Store.Set(RateUs.Shown, 1);
        game.Store.Set(GlobalAnnouncementPopup.KEY, """{"seenIndexes":[1]}""");
        // A record that is a whole number, such as 3, is stored as an int, and any other, such as
        // JSON, as text.
        foreach (var (key, record) in state.Saved)
            if (int.TryParse(record, CultureInfo.InvariantCulture, out var number)) game.Store.Set(key, number);
            else game.Store.Set(key, record);
        Become(state.Shapes[0]);
        try
        {
            state.Begin();
            game.Frame();
            if (!game.Until(state.Stands)) errors.Add("the scene did not appear");
            state.Open?.Invoke();
            game.Run(state.After);
        }
        catch (Exception error)
        {
            errors.Add($"{error.GetType().Name}: {error.Message}");
        }
    }

    public IReadOnlyList<string> Errors => errors;

    /// <summary>Resizes the game's screen to this shape.</summary>
    public void Become(Shape shape)
    {
        if (Screen.Pixels == new Vector2(shape.Width, shape.Height)) return;
        Screen.Resize(shape.Width, shape.Height);
        for (var i = 0; i < FramesToSettle; i++) game.Frame();
    }

    public void Dispose() => game.Dispose();
}
