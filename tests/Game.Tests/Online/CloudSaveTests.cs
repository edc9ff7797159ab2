/*
 * Checks that a save follows its player between computers through a shared folder, and that
 * progress isn't lost when connections break, saves conflict or old files are restored.
 * TwoComputers gives each named computer a saves folder of its own, so starting the same name
 * again continues that computer, while the accounts lie in Shared. Noted is a small piece of
 * progress that one computer writes and a test looks for later. CountingLine wraps the server's
 * provider to list the written records, cut the connection or run code during a transfer. The
 * game's state is static, so each test ends one game before it starts the next.
 */
using static Game.Tests.Online.TwoComputers;

namespace Game.Tests.Online;

public sealed class CloudSaveTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of this class for each test, so no test sees the folders of
    /// another.
    /// </summary>
    readonly TwoComputers computers = new();

    public void Dispose() => computers.Dispose();

    [Fact]
    public void AGameContinuesOnAnotherComputer()
    {
        using (var desk = computers.StartAtHome("desk", level: 7))
        {
            Assert.True(SignIn(desk));
            // Waits until nothing is left to send. Otherwise the laptop could sign in before level
            // 7 is in the cloud.
            Play(desk, static () => !CloudController.IsDirtyOffline());
        }
        using (var laptop = computers.Start("laptop"))
        {
            // The connection breaks during the first attempt to sign in.
            Scenes.Load(GameUtils.FirstSceneName);
            laptop.Frame();
            var first = Scenes.Active.FindFirst<LoadingController>()!;
            var line = new CountingLine(GameServer.Provider);
            // The first read cuts the line, so the sign-in breaks after it has begun and not
            // before.
            line.Reads = () => line.IsCut = true;
            GameServer.Provider = line;
            first.OnSocialLoginButton();
            SayName(laptop, static () => ServiceCard.Shown != null);
            Assert.False(first.playButton.Interactable);
            // The button is off during the attempt and comes back after the failure, so the player
            // can still go on without an account.
            Play(laptop, () => first.playButton.Interactable);
            Assert.True(first.firstStartPanel.Object.Active);
            // A broken attempt must leave no half-made connection to the account.
            Assert.False(CloudController.HaveAccountId());

            (line.Reads, line.IsCut) = (null, false);
            first.OnSocialLoginButton();
            SayName(laptop, static () => ServiceCard.Shown != null);
            Play(laptop, IsHome);
            Assert.Equal(7, Account.GetLevel());
            Noted = "from the laptop";
            Assert.True(Send(laptop));
        }
        // The desk has nothing unsent, so it takes the laptop's newer save without a question.
        using (computers.StartAtHome("desk")) Assert.Contains("from the laptop", Noted);
    }

    [Fact]
    public void WhatThePlayerChoseLastIsOnTheOtherComputer()
    {
        using (var tablet = computers.Start("tablet"))
        {
            tablet.EnterMenu();
            Assert.False(CloudController.IsDirtyOffline());     // the first kit comes from the game, not from the player
        }
        using (var desk = computers.StartAtHome("desk", level: 7))
        {
            ItemController.Instance!.inventory.UnlockSkin(SkinId.Vanguard_05, raise: true);
            SignIn(desk);
            SceneReferences.UIDirector!.EnterPanel<MenuAgentPanel>();
            var outfits = SceneReferences.UIDirector.GetPanel<MenuAgentPanel>()!.skinsCover;
            outfits.owner.OnSkinsButton();
            var outfit = outfits.skinsParent.Object.AllInChildren<AgentSkinCell>().Single(static cell => cell.Skin.id == SkinId.Vanguard_05);
            for (var tap = 0; tap < 2; tap++) outfits.OnSkinCellClicked(outfit);
            // Nothing here calls SetDirtyOffline: choosing an outfit has to mark the save as
            // unsent by itself.
            Assert.True(CloudController.IsDirtyOffline());
            // The outfit is sent before the loadout changes, and the loadout before the weapon is
            // locked, so the laptop has to receive the result of several uploads.
            Play(desk, static () => !CloudController.IsDirtyOffline());
            ItemController.Instance.equipment.SetActiveLoadout(1);
            Play(desk, static () => !CloudController.IsDirtyOffline());
            MenuItemPopup.Open(ItemController.Instance.inventory.GetWeapons()[0]);
            desk.Run(1);
            SceneReferences.UIDirector.GetPopup<MenuItemPopup>()!.OnLockButton();
            Play(desk, static () => !CloudController.IsDirtyOffline());
        }
        using var laptop = computers.StartWithSignIn("laptop");
        var kit = ItemController.Instance!.equipment;
        Assert.Equal((1, SkinId.Vanguard_05), (kit.ActiveLoadoutIndex(), kit.GetActiveAgent()!.selectedSkin));
        Assert.True(ItemController.Instance.inventory.GetWeapons()[0].locked);      // so the shredder takes it on no computer
    }

    [Theory]
    [InlineData(true, "desk")]
    [InlineData(false, "laptop")]
    public void WhenBothComputersHaveNewProgressThePlayerChooses(bool keepsLocal, string kept)
    {
        using (var desk = computers.StartAtHome("desk", level: 7)) SignIn(desk);
        using (var laptop = computers.StartAtHome("laptop", level: 1))
        {
            // The laptop's player is only level 1, so its save is replaced by the desk's without a
            // question. After that both computers share one account.
            SignIn(laptop);
            Play(laptop, IsHome);
            Noted = "laptop";
            Assert.True(Send(laptop));
        }
        using (var desk = computers.Start("desk"))
        {
            Noted = "desk";
            // The desk now has unsent progress while the cloud has the laptop's later upload. The
            // two together make the conflict.
            CloudController.SetDirtyOffline(true);
            Scenes.Load(GameUtils.FirstSceneName);
            Answer(desk, keepsLocal);
            // Either answer must end with nothing unsent: a kept local save is uploaded, and a
            // rejected one is replaced.
            Play(desk, static () => IsHome() && !CloudController.IsDirtyOffline());
            Assert.Contains(kept, Noted);
        }
        using var other = computers.Start("laptop");
        Scenes.Load(GameUtils.FirstSceneName);
        // The cloud now has the chosen save. If the laptop has a different save, the game asks again.
        if (keepsLocal) Answer(other, keepsLocal: false);
        Play(other, IsHome);
        Assert.Contains(kept, Noted);
    }

    [Fact]
    public void AReplacedSaveIsKeptInAnotherAccountAndCanBeRestored()
    {
        // Fixes the clock, because the name of the account for a replaced save contains the day.
        computers.StartsAt = new(2026, 12, 31, 12, 0, 0, DateTimeKind.Local);
        using (var desk = computers.StartAtHome("desk", level: 9)) SignIn(desk);
        using var laptop = computers.StartAtHome("laptop", level: 5);
        var line = new CountingLine(GameServer.Provider);
        GameServer.Provider = line;
        // The first round breaks the connection, the second repeats the same choice with a working
        // one.
        foreach (var isCut in (bool[])[true, false])
        {
            // If the connection breaks before the laptop's save is kept, nothing is replaced.
            var signIn = BeginSignIn(laptop);
            // The conflict is shown only after the cloud's save is known. Cutting the line from
            // here on hits the step that keeps the laptop's save.
            Play(laptop, static () => ServiceCard.Shown is DataConflictPopup);
            line.IsCut = isCut;
            Answer(laptop, keepsLocal: false);
            if (isCut) Assert.Throws<ServerException>(() => Wait(laptop, signIn));
            else Assert.True(Wait(laptop, signIn));
            Play(laptop, IsHome);
            // After the broken attempt the laptop still has level 5. Only when its save has been
            // stored elsewhere does level 9 replace it.
            Assert.Equal(isCut ? 5 : 9, Account.GetLevel());
            line.IsCut = false;
        }

        // The replaced save is now in an account of its own.
        PlatformSignIn.SignOut();
        var connected = BeginSignIn(laptop, "Mara-bck-2026-12-31");
        Answer(laptop, keepsLocal: false);
        // The backup's save is loaded, but the computer isn't connected to the backup's account,
        // so the result is false. The player has to sign in under the usual name again.
        Assert.False(Wait(laptop, connected));
        Play(laptop, static () => IsHome() && Account.GetLevel() == 5);
        connected = BeginSignIn(laptop);
        // This time the local save wins, so the restored level 5 takes the place of level 9 in the
        // player's own account.
        Answer(laptop, keepsLocal: true);
        Assert.True(Wait(laptop, connected));
        Assert.Equal(("Mara", 5), (CloudController.GetUsername(), Account.GetLevel()));
    }

    [Fact]
    public void AFirstEveningIsKeptWhenAnotherPlayerSignsIn()
    {
        computers.StartsAt = new(2026, 12, 31, 12, 0, 0, DateTimeKind.Local);
        using (var laptop = computers.StartAtHome("laptop", level: 9)) SignIn(laptop);
        using var desk = computers.StartAtHome("desk", level: 1);
        Noted = "first evening";
        // Below player level 3, the game does not ask which save to keep.
        Assert.True(SignIn(desk));
        // The unasked replacement is allowed only because the first evening is stored under
        // another name, which the rest of the test opens.
        Play(desk, static () => IsHome() && Account.GetLevel() == 9);

        // The player is told the name under which the first evening is kept.
        const string kept = "Mara-bck-2026-12-31";
        Play(desk, static () => Scenes.Active.FindFirst<SaveNoticePopup>() is { IsVisible: true } notice && notice.text.Text.Contains(kept));
        PlatformSignIn.SignOut();
        var connected = BeginSignIn(desk, kept);
        Answer(desk, keepsLocal: false);
        // False, as for any backup: its save is here, but no account is connected.
        Assert.False(Wait(desk, connected));
        Play(desk, static () => IsHome() && Account.GetLevel() == 1);
        // No account has this name yet, so there is nothing to choose between and the restored
        // save becomes its first one.
        Assert.True(Wait(desk, BeginSignIn(desk, "Anna")));
        Assert.Equal("Anna", CloudController.GetUsername());
        Assert.Contains("first evening", Noted);
    }

    [Fact]
    public void ANewComputerGoesOnFromABackup()
    {
        const string backup = "Mara-bck-2026-12-31";
        using (var desk = computers.StartAtHome("desk", level: 9))
        {
            // Makes the backup by hand. CreateBackupAccount returns the session with which the
            // desk's collected save is then stored.
            var session = Wait(desk, ServerController.CreateBackupAccount(backup));
            Wait(desk, ServerController.SaveData(CloudController.Implementation.CollectCloudSave(), new(), before: null, session));
        }
        using var laptop = computers.StartWithSignIn("laptop", backup);
        // The progress is there but no account ID, so later play can't overwrite the backup.
        Assert.Equal((9, false), (Account.GetLevel(), CloudController.HaveAccountId()));

        // If the player looks at the backup again and keeps the present save, no second backup is needed.
        var signIn = BeginSignIn(laptop, backup);
        Answer(laptop, keepsLocal: true);
        Assert.False(Wait(laptop, signIn));
        // The one file is the backup itself. Neither of the two sign-ins added another account.
        Assert.Single(Directory.GetFiles(Path.Combine(computers.Shared, "accounts")));
    }

    [Fact]
    public void TheGameAsksBeforeSwitchingToAnotherAccount()
    {
        using (var desk = computers.StartAtHome("desk", level: 9)) SignIn(desk);
        using var laptop = computers.StartAtHome("laptop", level: 5);
        // The laptop gets an account of its own, under a different name from the desk's.
        Assert.True(Wait(laptop, BeginSignIn(laptop, "Jo")));
        var account = CloudController.GetAccountId();

        // First the player declines and stays, then switches. The order matters because after a
        // switch there would be no old account to stay with.
        foreach (var stays in (bool[])[true, false])
        {
            PlatformSignIn.SignOut();
            var connected = BeginSignIn(laptop);
            // Keeping the local save here means staying with the present account, not uploading
            // its save to the other one.
            Answer(laptop, keepsLocal: stays);
            Assert.Equal(!stays, Wait(laptop, connected));
            Assert.Equal(stays, account == CloudController.GetAccountId());
            // After a refusal the account ID stays, but the player remains signed out, as SignOut
            // left it.
            Assert.Equal(!stays, CloudController.GetData().socialLoggedIn);
        }
        Play(laptop, static () => IsHome() && Account.GetLevel() == 9);
    }

    [Fact]
    public void WhatIsPlayedWhileAnotherPlayerSignsInIsKept()
    {
        using (var desk = computers.StartAtHome("desk", level: 9)) SignIn(desk);
        using (var laptop = computers.StartAtHome("laptop", level: 5))
        {
            Assert.True(Wait(laptop, BeginSignIn(laptop, "Jo")));
            PlatformSignIn.SignOut();
            var connected = BeginSignIn(laptop);
            // Waits for the question, so that the note below is written while the player still
            // hesitates.
            Play(laptop, static () => ServiceCard.Shown is DataConflictPopup);
            Noted = "before the answer";
            var line = new CountingLine(GameServer.Provider);
            GameServer.Provider = line;
            // Runs at the first write after the answer and changes the save in the middle of the
            // switch. It removes itself first, so that later writes don't repeat the change.
            line.Writes = () =>
            {
                line.Writes = null;
                Noted = "after the answer";
            };
            Answer(laptop, keepsLocal: false);
            Assert.True(Wait(laptop, connected));
        }
        // Opens the account that the laptop left. The later of the two notes must be there, so the
        // old account has to receive what changed during the switch as well.
        using var tablet = computers.StartWithSignIn("tablet", "Jo");
        Assert.Contains("after the answer", Noted);
    }

    [Fact]
    public void AnOlderGameCannotReadANewerSave()
    {
        // The desk runs a higher version than the laptop, which starts without a version of its
        // own below.
        using (var desk = computers.Start("desk", version: "9.0.0"))
        {
            Noted = "newer";
            SignIn(desk);
        }
        using var laptop = computers.StartAtHome("laptop", level: 1);
        Noted = "older";
        Assert.False(SignIn(laptop));
        Assert.True(UpdateVersionPopup.IsShown);
        // A refused sign-in leaves the local save alone and connects no account, so the player can
        // go on with the older game.
        Assert.Contains("older", Noted);
        Assert.False(CloudController.HaveAccountId());
    }

    [Fact]
    public void ADamagedLocalRecordIsReplacedByTheCloudsRecord()
    {
        using (var desk = computers.StartAtHome("desk", level: 7)) SignIn(desk);
        // Without the local copy, the damaged record can be repaired only from the cloud.
        using (var store = new DataFolder(computers.FolderOf("desk"))) File.Delete(Path.Combine(store.Path, "save.db.copy"));
        using (var desk = computers.Start("desk"))
        {
            // The JSON breaks off after the key, so the record can't be read and the game falls
            // back to level 1. Uploading that would destroy the good record in the cloud.
            GameStorage.SetString(Account.KEY, """{"level":""");
            Assert.Equal(1, Account.GetLevel());
            Noted = "still mine";
            Assert.False(Send(desk));       // the game restarts instead
            Play(desk, static () => Scenes.IsLoaded(GameUtils.MenuSceneName));
            Assert.Equal(7, Account.GetLevel());
            // Only the damaged record comes from the cloud. The note was never sent, so replacing
            // the whole save would have lost it.
            Assert.Contains("still mine", Noted);
        }
    }

    [Fact]
    public void ChangesThatCouldNotBeSentAreSentLater()
    {
        using var desk = computers.Start("desk");
        SignIn(desk);
        var line = new CountingLine(GameServer.Provider);
        GameServer.Provider = line;
        Noted = "1";
        Assert.True(Send(desk));
        // An upload has only the records whose content changed, followed by the metadata.
        Assert.Equal(["INVENTORY_DISPLAY_DATA_STORE", "metadata"], line.Written);

        line.Written.Clear();
        Noted = "2";
        // The note is back at the content that was last sent, so Send succeeds without writing
        // even the metadata.
        Noted = "1";
        Assert.True(Send(desk));
        Assert.Empty(line.Written);

        line.IsCut = true;
        Noted = "3";
        Assert.False(Send(desk));
        // A failed upload keeps the mark, and this is what makes the game try again later.
        Assert.True(CloudController.IsDirtyOffline());

        line.IsCut = false;
        // Changes the note while the previous one is being written. The upload must not clear the
        // mark for a change that it didn't contain.
        line.Writes = static () => Noted = "4";
        Assert.True(Wait(desk, CloudController.TrySaveToCloud()));
        Assert.True(CloudController.IsDirtyOffline());       // 4 came while 3 was being sent
        line.Writes = null;
        Assert.True(Send(desk));
        Assert.False(CloudController.IsDirtyOffline());
        // Two uploads with two writes each, the note and the metadata: one for 3 and one for 4.
        // The attempt over the cut line added nothing to the list.
        Assert.Equal(4, line.Written.Count);
    }

    [Fact]
    public void ATesterCanOpenAPlayersAccount()
    {
        string secret;
        using (var players = computers.StartAtHome("player's", level: 7))
        {
            SignIn(players);
            secret = CloudController.GetData().secret!;
        }
        using var testers = computers.StartAtHome("tester's", level: 2);
        // The secret is right, so the refusal in the next line comes from this switch alone.
        DisableIfReleaseBuild.IsDebug = false;
        Assert.False(Wait(testers, CloudController.InjectAccount(secret)));
        DisableIfReleaseBuild.IsDebug = true;
        Assert.False(Wait(testers, CloudController.InjectAccount(new('0', ServerController.SecretLength))));
        Assert.True(Wait(testers, CloudController.InjectAccount(secret)));
        Play(testers, static () => IsHome() && Account.GetLevel() == 7);
    }

    [Fact]
    public void TheGameRunsWithoutTheSharedFolderAndSendsChangesLater()
    {
        using (var desk = computers.StartAtHome("desk", level: 7)) SignIn(desk);
        // Renaming the folder makes it unreachable, as when a drive isn't connected.
        Directory.Move(computers.Shared, computers.Shared + " away");
        using (var desk = computers.StartAtHome("desk"))
        {
            Assert.False(ServerController.HasInternetConnection());
            Noted = "alone";
            Assert.False(Send(desk));
            // The game must not create an empty folder in the old place. It would look like a
            // cloud without accounts, and the move back below would fail because its target
            // exists.
            Assert.False(Directory.Exists(computers.Shared));

            Directory.Move(computers.Shared + " away", computers.Shared);
            // Nothing restarts here: the running game has to notice by itself that the folder has
            // returned.
            Play(desk, ServerController.HasInternetConnection);
            Assert.True(Send(desk));
        }
    }

    [Fact]
    public void AGameThatIsGivenASharedFolderKeepsItsProgress()
    {
        // Started directly on the desk's folder, without a shared one, so this progress exists
        // only locally.
        using (var alone = Quellmark.Start(computers.FolderOf("desk")))
        {
            Scenes.Load(GameUtils.FirstSceneName);
            alone.Frame();
            GameStorage.Save(new Account.Data { level = 2, xp = 400 });
            alone.Frame();
        }
        // This start chooses the shared folder before the first scene is loaded, as "./play --cloud FOLDER" does.
        using (computers.Start("desk")) Assert.Equal((2, 400), (Account.GetLevel(), GameStorage.Load<Account.Data>(Account.KEY).xp));
    }

    [Fact]
    public void ThePlayerStaysSignedInWhenTheSameFolderIsChosenAgain()
    {
        using (var desk = computers.StartAtHome("desk", level: 7)) SignIn(desk);
        var moved = computers.Shared + " moved";
        using (computers.Start("desk"))
        {
            // The separator at the end makes it a different text for the same folder. Choose must
            // compare the places, or the player would be signed out. Null means that there is
            // nothing to report.
            Assert.Null(CloudFolder.Choose(computers.Shared + Path.DirectorySeparatorChar));
            Assert.True(CloudController.HaveAccountId());

            Directory.Move(computers.Shared, moved);
            // A missing folder gives the key of a notice. The folder isn't created, and the
            // account is kept for when it comes back.
            Assert.Equal("notice_cloud_folder_away", CloudFolder.Choose(computers.Shared));
            Assert.False(Directory.Exists(computers.Shared));
            Assert.True(CloudController.HaveAccountId());

            // The path is new, but the player's account is in the folder, so the sign-in stays
            // valid.
            Assert.Null(CloudFolder.Choose(moved));
            Assert.True(CloudController.HaveAccountId());
        }
        using (var desk = computers.StartAtHome("desk"))
        {
            Noted = "in the moved folder";
            Assert.True(Send(desk));
            Assert.True(CloudController.GetData().socialLoggedIn);

            // This folder has no accounts, so the old account ID would lead nowhere and has to go.
            Assert.Null(CloudFolder.Choose(computers.Shared + " new"));
            Assert.False(CloudController.HaveAccountId());
        }
    }

    /// <summary>Another program may synchronise the shared folder. If two computers then upload at the same time, one upload can be lost.</summary>
    [Theory]
    [InlineData("laptop", false)]
    [InlineData("desk", false)]
    [InlineData("laptop", true)]
    public void WhenAnUploadIsLostThePlayerChoosesWhichSaveToKeep(string kept, bool areSavesCopied)
    {
        using (var desk = computers.StartAtHome("desk", level: 7)) SignIn(desk);
        var file = Directory.GetFiles(Path.Combine(computers.Shared, "accounts")).Single();
        // Either the laptop is a file copy of the desk, so that both begin with the same local
        // data, or it signs in to the same account by itself.
        if (areSavesCopied)
        {
            Directory.CreateDirectory(computers.FolderOf("laptop"));
            foreach (var saved in Directory.GetFiles(computers.FolderOf("desk"))) File.Copy(saved, saved.Replace("desk", "laptop"));
        }
        else
            using (var laptop = computers.StartAtHome("laptop", level: 1)) SignIn(laptop);
        // The state of the account from which both computers will upload.
        var before = File.ReadAllText(file);
        Dictionary<string, string> copies = [];
        foreach (var computer in (string[])["laptop", "desk"])
        {
            // Puts the account back before each computer plays, so neither sees the other's
            // upload. Each believes that its own is the next one.
            File.WriteAllText(file, before);
            using (var game = computers.StartAtHome(computer))
            {
                Noted = computer;
                Assert.True(Send(game));
            }
            copies[computer] = File.ReadAllText(file);
        }
        // Only one of the two uploads survives, as if the synchronising program had overwritten
        // the other.
        File.WriteAllText(file, copies[kept]);
        using (computers.StartAtHome(kept)) Assert.Contains(kept, Noted);
        // The computer whose upload was lost is asked at its first start. At the second start
        // nobody answers, so the choice must have been remembered.
        foreach (var isAsked in (bool[])[true, false])
        {
            using var other = computers.Start(kept == "desk" ? "laptop" : "desk");
            Scenes.Load(GameUtils.FirstSceneName);
            if (isAsked) Answer(other, keepsLocal: false);
            Play(other, static () => IsHome());
            Assert.Contains(kept, Noted);
        }
    }

    [Fact]
    public void AfterAnOldBackupIsRestoredNoProgressIsReplacedUnasked()
    {
        using (var desk = computers.StartAtHome("desk", level: 7)) SignIn(desk);
        // Copies the desk's local files now, before the two uploads below, which the restored desk
        // will know nothing about.
        var backup = Directory.GetFiles(computers.FolderOf("desk"), "save.db*").ToDictionary(static file => file, File.ReadAllBytes);
        using (var desk = computers.StartAtHome("desk"))
        {
            foreach (var note in (string[])["second", "third"])
            {
                Noted = note;
                Assert.True(Send(desk));
            }
        }
        using (var laptop = computers.StartAtHome("laptop", level: 1)) SignIn(laptop);

        // Only the desk goes back in time. The shared folder still has the third note, and the
        // laptop knows it too.
        foreach (var (file, content) in backup) File.WriteAllBytes(file, content);
        using (var desk = computers.Start("desk"))
        {
            Noted = "after the backup";
            CloudController.SetDirtyOffline(true);
            Scenes.Load(GameUtils.FirstSceneName);
            // The desk must be asked, since the cloud has uploads that its old files don't
            // mention.
            Answer(desk, keepsLocal: true);
            Play(desk, static () => IsHome() && !CloudController.IsDirtyOffline());
        }
        using var other = computers.Start("laptop");
        Scenes.Load(GameUtils.FirstSceneName);
        // The desk's choice replaced progress that the laptop has, so the laptop must be asked in
        // turn and not simply overwritten.
        Answer(other, keepsLocal: false);
        Play(other, static () => IsHome());
        Assert.Contains("after the backup", Noted);
    }

    /// <summary>Computers and shared folders are sometimes restored together, for example after a new installation.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void AfterTheSharedFolderIsRestoredTooNoProgressIsReplacedUnasked(int uploads)
    {
        using (var desk = computers.StartAtHome("desk", level: 7)) SignIn(desk);
        // Unlike the test above, this backup includes the accounts, so after the restoration the
        // desk and the cloud agree with each other and only the laptop remembers more.
        var backup = Directory.GetFiles(computers.FolderOf("desk"), "save.db*")
            .Concat(Directory.GetFiles(Path.Combine(computers.Shared, "accounts"))).ToDictionary(static file => file, File.ReadAllBytes);
        PlayOnDesk("before", 2);
        using (var laptop = computers.StartAtHome("laptop", level: 1)) SignIn(laptop);

        foreach (var (file, content) in backup) File.WriteAllBytes(file, content);
        // With 1, the restored desk sends fewer uploads than the two that were undone; with 4 it
        // sends more. The laptop must be asked in both cases, so comparing the number of uploads
        // isn't enough.
        PlayOnDesk("after the backup", uploads);
        using var other = computers.Start("laptop");
        Scenes.Load(GameUtils.FirstSceneName);
        Answer(other, keepsLocal: false);
        Play(other, static () => IsHome());
        Assert.Contains("after the backup", Noted);

        // Numbers each note, as in "before 0" and "before 1". Without a difference there would be
        // nothing to write, and the upload would not count.
        void PlayOnDesk(string note, int uploads)
        {
            using var desk = computers.StartAtHome("desk");
            for (var upload = 0; upload < uploads; upload++)
            {
                Noted = $"{note} {upload}";
                Assert.True(Send(desk));
            }
        }
    }

    [Fact]
    public void OnlyTheLastUploadsAreRemembered()
    {
        using var desk = computers.StartAtHome("desk", level: 7);
        SignIn(desk);
        // Fills the list with twice as many uploads as may be kept, numbered from 1 upwards.
        for (var number = 1; number <= 2 * CloudController.MostUploadersKnown; number++) CloudController.GetData().uploads![$"{number}"] = number;
        Noted = "last";
        Assert.True(Send(desk));
        Assert.Equal(CloudController.MostUploadersKnown, CloudController.GetData().uploads!.Count);
        // The new upload gets the highest known number plus one. With a limit of 10, the list
        // would hold numbers up to 20 and this upload would be 21, while only 10 entries remain.
        Assert.Equal(2 * CloudController.MostUploadersKnown + 1, CloudController.GetData().save.number);
    }

    [Fact]
    public void APlayerWhoseAccountIsGoneSignsInAnew()
    {
        using (var desk = computers.StartAtHome("desk", level: 7)) SignIn(desk);
        // The shared folder itself remains, but the accounts in it are gone.
        foreach (var folder in Directory.GetDirectories(computers.Shared)) Directory.Delete(folder, recursive: true);
        using (var desk = computers.StartAtHome("desk"))
        {
            // The game finds out at the start and signs the player out, so that a new sign-in can
            // create the account again from the local save.
            Assert.False(CloudController.GetData().socialLoggedIn);
            // A path that can't be used gives a notice, and the sign-in below still works with the
            // folder chosen before.
            Assert.Equal("notice_cloud_folder", CloudFolder.Choose(Path.Combine(computers.Shared, "in-use.lock", "no folder")));
            Assert.True(SignIn(desk));
            Assert.False(CloudController.IsDirtyOffline());
        }
        using var laptop = computers.StartAtHome("laptop", level: 1);
        SignIn(laptop);
        Play(laptop, static () => IsHome() && Account.GetLevel() == 7);
    }

    [Fact]
    public void ALostServerAnswerCausesNoConflict()
    {
        using (var desk = computers.StartAtHome("desk", level: 7))
        {
            SignIn(desk);
            // The upload arrives but its confirmation doesn't, so the desk has to take it for a
            // failure.
            GameServer.Provider = new CountingLine(GameServer.Provider) { LosesAnswers = true };
            Noted = "mine";
            Assert.False(Send(desk));
        }
        using (var desk = computers.StartAtHome("desk"))
        {
            // The cloud is now ahead of what the desk believes. Nobody answers a question here, so
            // the desk must recognise the upload as its own.
            Play(desk, static () => !CloudController.IsDirtyOffline());
            Assert.Contains("mine", Noted);
        }
    }

    [Fact]
    public void QuickChangesAreSentTogether()
    {
        using var desk = computers.Start("desk");
        // The additional Send clears away whatever the sign-in left over, so that the list below
        // has only the new changes.
        Assert.True(SignIn(desk) && Send(desk));
        var line = new CountingLine(GameServer.Provider);
        GameServer.Provider = line;
        for (var change = 0; change < 5; change++)
        {
            Noted = $"{change}";
            CloudController.SetDirtyOffline(true);
            desk.Run(0.5f);
        }
        // The five changes took 2.5 seconds, and none of them has been sent yet.
        Assert.Empty(line.Written);
        Play(desk, static () => !CloudController.IsDirtyOffline());
        // One upload for all five. Each record appears once, because only its latest content
        // counts.
        Assert.Equal([Note, "metadata"], line.Written);
    }

    [Fact]
    public void TheLastChangesAreSentWhenThePlayerLeavesTheGame()
    {
        using var desk = computers.StartAtHome("desk", level: 7);
        Assert.True(SignIn(desk) && Send(desk));
        var line = new CountingLine(GameServer.Provider);
        GameServer.Provider = line;
        Noted = "last";
        CloudController.SetDirtyOffline(true);
        // Quit only begins the end. The game needs further frames to finish its upload, so the
        // loop goes on until it has really ended.
        for (Application.Quit(); !desk.HasEnded; desk.Frame())
        {
#pragma warning disable RS0030 // the upload needs real time
            Thread.Sleep(TimeSpan.FromSeconds(GameProcess.UsualFrame));
#pragma warning restore RS0030
        }
        Assert.Contains(Note, line.Written);
        // The metadata comes after the records that it belongs to, also in this last upload.
        Assert.Equal("metadata", line.Written[^1]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void CraftsAndPurchasesAreSentImmediately(bool isBought)
    {
        using var desk = computers.StartAtHome("desk", level: 7);
        // The craft below uses one fragment. The amount is saved without an event and sent before
        // the counting begins.
        CurrencyWallet.SetGearFragments(9);
        CurrencyWallet.Save(raiseEvent: false);
        Assert.True(SignIn(desk) && Send(desk));
        var line = new CountingLine(GameServer.Provider);
        GameServer.Provider = line;
        // A known value, so that the check below can tell whether the upload set a new time.
        CloudController.GetData().playedTimestamp = 0;
        if (isBought)
        {
            InAppStore.Provider = new PlayMoneyStore { course = PlayMoneyStore.Course.Buys };
            Purchaser.BuyProduct(ProductIds.CashPack, static _ => { });
        }
        else
        {
            var batch = new WorkshopFulfiller();
            batch.Setup(Workshop.GetRecipeForId(RecipeId.GEAR_BODY)!);
            batch.Add(new() { type = LootType.GEAR_FRAGMENTS, amount = 1 });
            batch.Craft();
        }
        // No SetDirtyOffline is called: the purchase or the craft has to start the upload itself.
        Play(desk, () => line.Written.Contains("CURRENCIES_STORAGE"));
        Assert.NotEqual(0, CloudController.GetData().playedTimestamp);

        Play(desk, static () => !CloudController.IsDirtyOffline());
        // Emptied only after everything has been sent, so the currencies can appear in the list
        // again only through the payment with gems.
        line.Written.Clear();
        Assert.True(GemPayment.TryPay(SceneReferences.UIDirector!, 1, "test"));
        Play(desk, () => line.Written.Contains("CURRENCIES_STORAGE"));
    }

    /// <summary>
    /// The expected sums are fixed numbers because computers compare them with each other;
    /// string.GetHashCode would differ between two runs of .NET. A zero character ends the text, so
    /// "abc\0d" has the same sum as "abc".
    /// </summary>
    [Theory]
    [InlineData("", 371857150)]
    [InlineData("abc", 1099313834)]
    [InlineData("abc\0d", 1099313834)]
    public void TheChecksumIsTheSameOnEveryComputer(string text, int sum) => Assert.Equal(sum, CloudController.ComputeChecksum(text));
}
