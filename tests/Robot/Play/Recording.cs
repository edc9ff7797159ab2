namespace Robot;

/// <summary>Records the game's sound in a sound file, and lists all sounds in a text file.</summary>
sealed class Recording : IDisposable
{
    readonly string path;
    readonly FileStream file;
    readonly WaveFile wave;
    readonly SoundDiary diary = new();
    readonly float seconds;
    double heard;
    Score? music;

    public Recording(string path, float seconds)
    {
        this.path = path;
        this.seconds = seconds;
        file = File.Create(path);
        wave = new(file);
        // Without a window, the game runs very fast. Sounds made in the background would not be ready when they are needed.
        Music.MakeSounds();
    }

    /// <summary>Call this after each frame to record its sound. Returns true when the recording is complete and saved.</summary>
    public bool Watch(Session game)
    {
        if (game.HasEnded) return false;
        if (music != Music.Present) Await(music = Music.Present!);
        var part = new float[(int)MathF.Round(Time.RealDelta * AudioClip.SampleRate) * 2];
        Mixer.Current.Render(part);
        wave.Add(part);
        diary.Hear(part);
        heard += Time.RealDelta;
        if (heard < seconds) return false;
        Dispose();
        return true;
    }

    public void Note(string what) => diary.Note(what);

    public void Dispose()
    {
        wave.Dispose();
        file.Dispose();
        diary.Save(Path.ChangeExtension(path, ".heard.txt"));
    }

    void Await(Score piece)
    {
        foreach (var layer in new[] { piece.Quiet, piece.Fight }.OfType<AudioClip>())
        {
            layer.Make();
            // Another thread may still be making this layer of the music.
            SpinWait.SpinUntil(() => layer.MadeFrames == layer.Frames);
            diary.Learn(layer);
        }
    }
}
