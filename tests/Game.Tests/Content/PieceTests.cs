namespace Game.Tests.Content;

/// <summary>The pieces under `content/music`, as a musician would read them.</summary>
public sealed class PieceTests
{
    public static TheoryData<string> Pieces => [.. Music.All.Select(piece => piece.Name)];

    [Fact]
    public void Every_place_and_home_has_its_own() => Assert.Equal(
        Music.All.Select(piece => piece.Name).Order(),
        Enum.GetValues<WorldType>().Select(world => PlaceLook.Of(world).music).Distinct().Append(Music.Home).Order());

    [Theory, MemberData(nameof(Pieces))]
    public void A_piece_lasts_two_minutes_and_suits_every_reward(string name)
    {
        var piece = Read(name);
        Assert.InRange(piece.Seconds, 105, 135);
        Assert.Equal(name != Music.Home, piece.Fight != null);
        Assert.True(Tune.FitsRewards(piece));
    }

    /// <summary>Each layer has the game's theme. A tune that people hum moves mostly in steps; the music of home may leap.</summary>
    [Theory, MemberData(nameof(Pieces))]
    public void A_piece_can_be_whistled(string name)
    {
        var piece = Read(name);
        var tunes = (bool[])(piece.Fight == null ? [false] : [false, true]);
        Assert.All(tunes, isFight =>
        {
            var tune = Tune.Of(piece, isFight);
            Assert.True(tune != null, $"content/music/{name}.txt: No instrument {(isFight ? "below" : "above")} \"fight\" plays the game's theme.");
            Assert.InRange(tune.Steps, name == Music.Home ? 0 : 40, 80);
        });
    }

    /// <summary>
    /// A note that is on a beat, or as long as a beat, belongs to the chord. No other note lies a half tone above a note of the chord. There is one
    /// exception: a note no longer than a beat may pass to its neighbour, unless it fills a strong beat.
    /// </summary>
    [Theory, MemberData(nameof(Pieces))]
    public void No_instrument_plays_a_wrong_note(string name)
    {
        var piece = Read(name);
        var notes = Enumerable.Range(0, piece.Bars).SelectMany(bar => piece.NotesOf(bar).Select(note => (Bar: bar, Note: note)))
            .Where(static played => played.Note.Key != null);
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
                     select $"bar {pair.First.Bar + 1}, beat {beat + 1:0.0}: {note.Instrument} beside {note.Chord}");
    }

    static Score Read(string name) => Music.All.First(piece => piece.Name == name);
}
