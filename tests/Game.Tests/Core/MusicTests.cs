/*
 * Checks that the music on the main camera follows the volume setting and can fade to silence, and
 * that a wounded player lowers a filter frequency of the master mixer.
 */
namespace Game.Tests;

public sealed class MusicTests
{
    [Theory]
    [InlineData(GameUtils.MenuSceneName)]
    [InlineData(GameUtils.GameSceneName)]
    public void MusicSoundsAsLoudAsThePlayerWants(string scene)
    {
        using var game = Quellmark.Start(seed: 1);
        Scenes.Load(scene);
        // If no playing source turns up, music is null and the next assertion reports it.
        var music = game.Until(() => Camera.Main?.Get<AudioSource>() is { IsPlaying: true }) ? Camera.Main!.Get<AudioSource>()! : null;
        Assert.NotNull(music);
        AudioManager.Instance!.SetMusicVolume(0.4f);
        Assert.Equal(0.4f, music.Volume);
        AudioManager.Instance.FadeOutMusic(0.5f);
        // Runs 0.1 seconds longer than the fade.
        game.Run(0.6f);
        Assert.Equal(0, music.Volume);
    }

    [Fact]
    public void LowHealthMufflesTheSound()
    {
        using var game = new PlayerGame();
        game.Player.health = game.Player.maxHealth / 2;
        game.Run(0.1f);
        Assert.Equal(16000, GameMixer.Master.Get(GameMixer.HealthMuffleFreq), 100f);
    }
}
