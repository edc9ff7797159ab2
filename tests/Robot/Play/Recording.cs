namespace Robot;

/// <summary>What a player would hear, as a sound file that grows while the script plays on, at the speed at which he would hear it.</summary>
sealed class Recording
{
    readonly string path;
    readonly float seconds;
    readonly List<float> heard = [];

    public Recording(string path, float seconds)
    {
        (this.path, this.seconds) = (path, seconds);
        // The script runs faster than its sounds could be made behind it.
        Music.MakeSounds();
        Music.Present?.Quiet.Make();
        Music.Present?.Fight?.Make();
    }

    /// <summary>Called after every frame.</summary>
    /// <returns>whether it is complete, and saved</returns>
    public bool Watch(Session game)
    {
        if (game.HasEnded) return false;
        var part = new float[(int)MathF.Round(Time.RealDelta * AudioClip.SampleRate) * 2];
        Mixer.Current.Render(part);
        heard.AddRange(part);
        if (heard.Count < seconds * AudioClip.SampleRate * 2) return false;
        Save();
        return true;
    }

    /// <summary>As far as it got.</summary>
    public void Save()
    {
        using var file = File.Create(path);
        WaveFile.Write(file, heard.ToArray());
    }
}
