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
    public void It_lasts_two_minutes_and_has_the_games_theme(string name)
    {
        var piece = Read(name);
        Assert.InRange(piece.Seconds, 105, 135);
        Assert.Equal(name != Music.Home, piece.Fight != null);

        // Fifth, seventh, root, third; home has it from its third up, as it was first written.
        var root = piece.NotesOf(0).First(note => note.Chord != null).Chord!.Key;
        int[][] theme = name == Music.Home ? [[4], [7], [9], [0]] : [[7], [10, 11], [0], [3, 4]];
        var voices = Enumerable.Range(0, piece.Bars).SelectMany(piece.NotesOf).Where(note => note.Key != null).GroupBy(note => note.Instrument);
        Assert.Contains(voices, voice =>
        {
            var tones = voice.Select(note => ((note.Key!.Value - root) % 12 + 12) % 12).ToList();
            return Enumerable.Range(0, tones.Count - 3).Any(at => theme.Index().All(step => step.Item.Contains(tones[at + step.Index])));
        });
    }

    /// <summary>What is heard on a beat, or for a beat, belongs to the chord; and nothing rubs against it a half tone above.</summary>
    [Theory, MemberData(nameof(Pieces))]
    public void Nobody_plays_a_wrong_note(string name)
    {
        var piece = Read(name);
        Assert.Empty(from bar in Enumerable.Range(0, piece.Bars)
                     from note in piece.NotesOf(bar)
                     let chord = note.Chord
                     let key = note.Key ?? 0
                     where note.Key != null && chord != null && !chord.Has(key)
                     let beats = note.Start * 4
                     where note.Length > 0.24f || MathF.Abs(beats - MathF.Round(beats)) < 0.01f || chord.Has(key - 1)
                     select $"bar {bar + 1}, beat {beats + 1:0.0}: {note.Instrument} beside {chord}");
    }

    static Score Read(string name) => Music.All.First(piece => piece.Name == name);
}
