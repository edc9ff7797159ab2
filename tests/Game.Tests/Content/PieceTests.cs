/*
 * Checks the music by rules of length, melody and harmony. The theories receive names from Pieces,
 * and Read turns a name back into its Score. Tune picks and measures the melody, while the last
 * test examines the notes themselves.
 */
namespace Game.Tests.Content;

/// <summary>The pieces in `content/music`.</summary>
public sealed class PieceTests
{
    public static TheoryData<string> Pieces => [.. Music.All.Select(piece => piece.Name)];

    /// <summary>
    /// Worlds may share a piece, hence Distinct. Music.Home is appended afterwards, so a world that
    /// used it too would make it appear twice and fail the comparison.
    /// </summary>
    [Fact]
    public void All_pieces_are_used_and_all_used_pieces_exist() => Assert.Equal(
        Music.All.Select(piece => piece.Name).Order(),
        Enum.GetValues<WorldType>().Select(world => PlaceLook.Of(world).music).Distinct().Append(Music.Home).Order());

    [Theory, MemberData(nameof(Pieces))]
    public void A_piece_lasts_about_two_minutes_and_its_scale_contains_the_notes_of_the_reward_sounds(string name)
    {
        var piece = Read(name);
        Assert.InRange(piece.Seconds, 105, 135);
        // Music.Home must have no fight layer, and the other pieces must have one.
        Assert.Equal(name != Music.Home, piece.Fight != null);
        Assert.True(Tune.FitsRewards(piece));
    }

    [Theory, MemberData(nameof(Pieces))]
    public void Each_layer_has_a_melody_with_the_games_theme(string name)
    {
        var piece = Read(name);
        var tunes = (bool[])(piece.Fight == null ? [false] : [false, true]);
        Assert.All(tunes, isFight =>
        {
            var tune = Tune.Of(piece, isFight);
            Assert.True(tune != null, $"content/music/{name}.txt: The {(isFight ? "second" : "first")} layer lacks the game's theme.");
            // Steps is a percentage: 6 small steps among 10 changes of pitch give 60, which
            // passes. Music.Home has no lower limit.
            Assert.InRange(tune.Steps, name == Music.Home ? 0 : 40, 80);
        });
    }

    /// <summary>A note outside the chord must be short. It must also start between two beats, or lead to a note at most two semitones away.</summary>
    [Theory, MemberData(nameof(Pieces))]
    public void No_instrument_plays_a_wrong_note(string name)
    {
        var piece = Read(name);
        // Bars are joined in order, so a note at the end of a bar is followed by the first of the
        // next.
        var notes = Enumerable.Range(0, piece.Bars).SelectMany(bar => piece.NotesOf(bar).Select(note => (Bar: bar, Note: note)))
            .Where(static played => played.Note.Key != null);
        // Pairs each note with the next of its instrument, and the last with the first. Start
        // counts in bars: 0.25 is beat 1 here and is printed as beat 2. A quarter note there
        // passes if the next note is at most two semitones away, but not on beats 0 or 2. A short
        // note between beats still fails if it lies one semitone above a chord note and does not
        // lead on.
        Assert.Empty(from voice in notes.GroupBy(static played => played.Note.Instrument)
                     from pair in voice.Zip(voice.Skip(1).Append(voice.First()))
                     let note = pair.First.Note
                     let key = note.Key!.Value
                     where note.Chord is { } chord && !chord.Has(key)
                     let beat = note.Start * 4
                     let isOnBeat = MathF.Abs(beat - MathF.Round(beat)) < 0.01f
                     let isLong = note.Length > 0.24f
                     let passes = Math.Abs(pair.Second.Note.Key!.Value - key) <= 2 && note.Length < 0.26f && !(isLong && MathF.Round(beat) % 2 == 0)
                     where !passes && (isLong || isOnBeat || note.Chord!.Has(key - 1))
                     select $"bar {pair.First.Bar + 1}, beat {beat + 1:0.0}: {note.Instrument} does not fit the chord {note.Chord}");
    }

    static Score Read(string name) => Music.All.First(piece => piece.Name == name);
}
