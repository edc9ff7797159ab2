namespace Game.Tests.Online;

public sealed class CloudSaveTests : IDisposable
{
    readonly TwoComputers computers = new();

    public void Dispose() => computers.Dispose();

    [Fact]
    public void WhatIsPlayedOnOneComputerGoesOnOnTheOther()
    {
        using (var desk = computers.Start("desk"))
        {
            Play(desk, level: 7);
            Assert.True(TwoComputers.SignIn(desk));
            Assert.False(CloudController.IsDirtyOffline());
        }
        using (var laptop = computers.Start("laptop"))
        {
            Assert.True(TwoComputers.SignIn(laptop));
            TwoComputers.Play(laptop, static () => Scenes.IsLoaded(GameUtils.MenuSceneName));
            Assert.Equal(7, Account.GetLevel());
        }
    }

    /// <summary>Somebody who knows the game comes home.</summary>
    static void Play(GameProcess game, int level)
    {
        GameStorage.Save(new TutorialFlow.Data { step = TutorialStep.MAIN_COMPLETE });
        GameStorage.Save(new Account.Data { level = level });
        GameStorage.CheckFirstLaunch();
        Versioneer.Init();
        Scenes.Load(Quellmark.FirstScene);
        TwoComputers.Play(game, static () => Scenes.IsLoaded(GameUtils.MenuSceneName));
    }
}
