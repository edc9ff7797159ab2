using System.Text;

namespace Game.Tests.Online;

/// <summary>
/// Lets two players use their computers in a random order. Each time a player makes progress, the test adds a word to the save, such as "Mara7".
/// These words are called deeds. The test fails if a player loses a deed by accident.
/// </summary>
sealed class RandomTrial : IDisposable
{
    /// <summary>The key of the saved record that holds the deeds. The game copies it to and from the cloud, but never changes it.</summary>
    const string DeedsKey = "INVENTORY_DISPLAY_DATA_STORE";

    const int ClockErrorHours = 40, MostComputers = 4;

    static readonly DateTime today = new(2027, 1, 20, 12, 0, 0, DateTimeKind.Utc);

    readonly string root = Directory.CreateTempSubdirectory("trials").FullName;
    readonly StringBuilder story = new();
    readonly Random random;
    readonly SyncedFolder folder;
    readonly List<Computer> computers;

    readonly List<string> allDeeds = [];

    readonly HashSet<string> givenUp = [];

    /// <summary>False while the players act at random. True while they act sensibly: for example, they sign in only with their own names.</summary>
    bool playersAreSensible;

    sealed class Computer(string name, string owner)
    {
        public string Name { get; } = name;
        public string Owner { get; } = owner;

        public GameProcess? game;
        public int starts;
        public HashSet<string> deeds = [];

        public readonly HashSet<string> keptInOtherAccount = [];

        public string nameToSignIn = owner;

        public ServiceCard? lastQuestion;

        public int stepsBeforeAnswer;

        /// <summary>
        /// Whether the other save will come, because the player has chosen it, or has too little progress to be asked. Until it is there, the
        /// player can go on. These deeds must get into the backup account too.
        /// </summary>
        public bool waitsForOtherSave;

        /// <summary>A backup of the saves, made by the player. Some backups include the shared folder.</summary>
        public Dictionary<string, byte[]>? backup;

        public HashSet<string> deedsInBackup = [];

        public bool IsOwn(string deed) => deed.StartsWith(Owner, StringComparison.Ordinal);
    }

    public RandomTrial(int seed)
    {
#pragma warning disable RS0030 // these random numbers belong to the test, not to a game
        random = new(seed);
#pragma warning restore RS0030
        folder = new(root, random);
        computers = [new("desk", "Mara"), new("attic", "Tom")];
        if (random.Next(4) > 0) computers.Add(new("laptop", random.Next(3) > 0 ? "Mara" : "Tom"));
        Say($"Trial {seed}");
    }

    public bool IsFaulty { get; private set; }

    public string Story => story.ToString();

    public void Dispose()
    {
        foreach (var computer in computers) End(computer, isKilled: true);
        TwoComputers.DeleteSaves(root);
    }

    void Say(string line) => story.AppendLine(line);

    void Fail(string fault)
    {
        Say($"FAULT {fault}");
        IsFaulty = true;
    }

    // ---- What the players do

    public void Play(int steps)
    {
        for (; steps > 0 && !IsFaulty; steps--)
        {
            var computer = computers[random.Next(computers.Count)];
            if (computer.stepsBeforeAnswer > 0) computer.stepsBeforeAnswer--;
            switch (random.Next(15))
            {
                case < 7 when computer.game == null:
                    Begin(computer);
                    Do(computer);
                    break;
                case < 3:
                    Do(computer);
                    break;
                case < 5:
                    SignIn(computer, random.Next(4) > 0 ? computer.Owner : computer.Owner == "Mara" ? "Tom" : "Mara");
                    break;
                case < 7:
                    End(computer, isKilled: random.Next(2) == 0);
                    break;
                case < 10:
                    Say($"The folder of {computer.Name} is copied");
                    folder.CopySome(computer.Name);
                    break;
                case 10:
                    var isFull = random.Next(2) == 0;
                    Say($"The disk of {computer.Name} is {(isFull ? "full" : "free")}");
                    folder.Fill(computer.Name, isFull);
                    break;
                case 11:
                    if (computer.game != null) Run(computer, random.Next(200));
                    break;
                case 12:
                    if (computer.backup != null) Restore(computer);
                    else if (computer.starts > 0) BackUp(computer);
                    break;
                case 13:
                    if (computers.Count < MostComputers && computer.starts > 0) CopySaves(computer);
                    break;
                default:
                    if (folder.Damage(computer.Name) is { } file) Say($"{file} is damaged on {computer.Name}");
                    break;
            }
        }
    }

    /// <summary>
    /// Lets all computers share their progress. Then checks that computers with the same account have the same deeds, and that no deed is lost.
    /// </summary>
    public void ComeToRest()
    {
        playersAreSensible = true;
        foreach (var computer in computers)
        {
            folder.Fill(computer.Name, isFull: false);
            End(computer, isKilled: false);
        }
        // In the first two rounds, players may leave another player's account, and choose which of two saves to keep. In the last round, every
        // computer gets the kept save.
        Dictionary<Computer, string> accounts = [];
        for (var round = 0; round < 3; round++)
            foreach (var computer in computers)
            {
                folder.CopyAll();
                Begin(computer);
                SignIn(computer, computer.Owner);
                accounts[computer] = CloudController.GetUsername();
                UntilSent(computer);
                End(computer, isKilled: false);
            }
        foreach (var same in accounts.GroupBy(static one => one.Value, static one => one.Key))
            if (same.Any(computer => !computer.deeds.SetEquals(same.First().deeds)))
                Fail($"Account {same.Key} has different deeds: {string.Join(", ", same.Select(static one => $"{List(one.deeds)} on {one.Name}"))}");
        // A deed is not lost if any file in the shared folder still has it.
        var lost = allDeeds.Except(givenUp).Except(computers.SelectMany(static computer => computer.deeds)).Where(deed => !folder.Holds(deed));
        if (lost.Any()) Fail($"{List(lost)} is nowhere");
    }

    void Begin(Computer computer)
    {
        Say($"{computer.Name} starts");
        var clock = today.AddMinutes(allDeeds.Count).AddHours(playersAreSensible ? 0 : random.Next(-ClockErrorHours, ClockErrorHours));
        folder.SetClock(computer.Name, clock);
        computer.game = Quellmark.Start(Path.Combine(root, computer.Name), seed: HashCode.Combine(random.Next(), computer.starts++), clock);
        // A player is new on a new computer, and after choosing an account without a save.
        if (!GameStorage.HasKey(Account.KEY))
        {
            CloudFolder.Choose(folder.PathOf(computer.Name));
            GameStorage.Save(new TutorialFlow.Data { step = TutorialStep.MAIN_COMPLETE });
            // Below level 3, a save from the cloud replaces the local one without a question.
            GameStorage.Save(new Account.Data { level = random.Next(1, 5) });
            Write([]);
        }
        // A copied save still names the folder of the old computer.
        GameStorage.SetString(CloudFolder.ChosenKey, folder.PathOf(computer.Name));
        Scenes.Load(GameUtils.FirstSceneName);
        if (!playersAreSensible && random.Next(5) == 0) Run(computer, random.Next(60));
        else Until(computer, TwoComputers.IsHome);
    }

    void End(Computer computer, bool isKilled)
    {
        if (computer.game is not { } game) return;
        Say($"{computer.Name} {(isKilled ? "is killed" : "ends")}");
        // If the game could not save its last changes, wait until it has saved them.
        while (game.Store.Fault != null) game.Frame();
        foreach (var entry in game.Log.Entries.Where(static entry => entry.Level == LogLevel.Error))
            Say($"    {computer.Name} {entry.Text} {entry.Error?.Message}");
        if (isKilled) game.Kill();
        else game.Dispose();
        (computer.game, computer.stepsBeforeAnswer, computer.waitsForOtherSave) = (null, 0, false);
    }

    string SavesOf(Computer computer) => Directory.CreateDirectory(Path.Combine(root, computer.Name)).FullName;

    void BackUp(Computer computer)
    {
        End(computer, isKilled: random.Next(2) == 0);
        string[] shared = random.Next(2) == 0 ? folder.GetFiles(computer.Name) : [];
        Say($"{computer.Owner} makes a backup on {computer.Name}{(shared.Length > 0 ? ", with the shared folder" : "")}");
        computer.backup = Directory.GetFiles(SavesOf(computer), "save.db*").Concat(shared).ToDictionary(static file => file, File.ReadAllBytes);
        computer.deedsInBackup = computer.deeds;
    }

    void Restore(Computer computer)
    {
        End(computer, isKilled: random.Next(2) == 0);
        Say($"{computer.Owner} restores the backup of {computer.Name} with {List(computer.deedsInBackup)}");
        foreach (var file in Directory.GetFiles(SavesOf(computer), "save.db*")) File.Delete(file);
        foreach (var (file, content) in computer.backup!) File.WriteAllBytes(file, content);
        computer.deeds = computer.deedsInBackup;
        // The backup replaces these deeds with the player's consent, unless another file still has them. An old shared folder will replace the
        // newer one on all computers.
        var isFolderOld = computer.backup.Keys.Any(file => file.StartsWith(folder.PathOf(computer.Name), StringComparison.Ordinal));
        givenUp.UnionWith(allDeeds.Where(deed => (isFolderOld || !folder.Holds(deed)) && !computers.Exists(other => other.deeds.Contains(deed))));
        if (!isFolderOld) return;
        Begin(computer);
        PlayAndSend(computer);
        folder.CopyAll();
    }

    /// <summary>The signed-in player copies the saves to a new computer, and goes on playing on both.</summary>
    void CopySaves(Computer computer)
    {
        folder.Fill(computer.Name, isFull: false);
        if (computer.game == null) Begin(computer);
        SignIn(computer, computer.Owner);
        PlayAndSend(computer);
        End(computer, isKilled: random.Next(2) == 0);
        var copy = new Computer($"copy {computers.Count}", computer.Owner) { starts = 1, deeds = computer.deeds };
        copy.keptInOtherAccount.UnionWith(computer.keptInOtherAccount);
        Say($"{computer.Owner} copies the saves of {computer.Name} to {copy.Name}");
        foreach (var file in Directory.GetFiles(SavesOf(computer), "save.db*")) File.Copy(file, Path.Combine(SavesOf(copy), Path.GetFileName(file)));
        computers.Add(copy);
        folder.SetClock(copy.Name, today);
        folder.CopyAll();
        foreach (var one in (Computer[])[computer, copy])
        {
            Begin(one);
            PlayAndSend(one);
        }
    }

    void PlayAndSend(Computer computer)
    {
        const int framesToSend = 200;
        Do(computer);
        Run(computer, framesToSend);
    }

    void Do(Computer computer)
    {
        Run(computer, 1);
        if (!TwoComputers.IsHome() || computer.stepsBeforeAnswer > 0) return;
        var deed = $"{computer.Owner}{allDeeds.Count}";
        allDeeds.Add(deed);
        Say($"{computer.Owner} does {deed} on {computer.Name}");
        Write(computer.deeds = [.. computer.deeds, deed]);
        CloudController.SetDirtyOffline(true);
        Run(computer, random.Next(2) == 0 ? 1 : random.Next(1, 200));
    }

    void SignIn(Computer computer, string name)
    {
        Run(computer, 1);
        if (!TwoComputers.IsHome() || computer.stepsBeforeAnswer > 0) return;
        if (CloudController.GetData().socialLoggedIn)
        {
            if (playersAreSensible ? CloudController.GetUsername() == name : random.Next(3) > 0) return;
            PlatformSignIn.SignOut();
            CloudController.SetSocialLoggedIn(false);
        }
        computer.nameToSignIn = name;
        computer.waitsForOtherSave |= CloudController.Implementation.HasLittleLocalProgress();
        var connection = Connect();
        Until(computer, () => connection.IsCompleted);

        async Task Connect()
        {
            try
            {
                Say($"{computer.Owner} signs in on {computer.Name} as {name}: {await CloudController.TryConnectToPlatform()}");
            }
            catch (ServerException error)
            {
                Say($"{computer.Owner} can't sign in on {computer.Name}: {error.Message}");
            }
        }
    }

    // ---- Frames of the game, and the players' answers to its questions

    void Until(Computer computer, Func<bool> holds)
    {
        if (!TwoComputers.TakeSteps(() => Run(computer, 1), () => holds() || computer.stepsBeforeAnswer > 0)) Fail($"{computer.Name} waits in vain");
    }

    void UntilSent(Computer computer) => Until(computer, static () => !CloudController.IsDirtyOffline() || !CloudController.HaveAccountId());

    void Run(Computer computer, int frames)
    {
        for (; frames > 0; frames--)
        {
            computer.game!.Frame();
            if (ServiceCard.Shown is { } card)
            {
                Answer(computer, card);
                computer.game.Frame();
            }
            var now = Read(GameStorage.GetString(DeedsKey));
            if (now.SetEquals(computer.deeds)) continue;
            Say($"    {computer.Name} has {List(now)}");
            var lost = computer.deeds.Except(now).Where(computer.IsOwn).Except(givenUp).Except(computer.keptInOtherAccount)
                .Where(deed => !computer.waitsForOtherSave || !folder.Holds(deed));
            if (lost.Any()) Fail($"{computer.Name} has lost {List(lost)}");
            (computer.deeds, computer.waitsForOtherSave) = (now, false);
        }
    }

    void Answer(Computer computer, ServiceCard card)
    {
        if (card is SignInCard signIn)
        {
            signIn.nameInput.Text = computer.nameToSignIn;
            signIn.OnSignInButton();
        }
        if (card is not DataConflictPopup question) return;
        if (computer.lastQuestion != card)
        {
            computer.lastQuestion = card;
            computer.stepsBeforeAnswer = playersAreSensible || random.Next(3) > 0 ? 0 : random.Next(1, 4);
        }
        if (computer.stepsBeforeAnswer == 0) Answer(computer, question);
    }

    void Answer(Computer computer, DataConflictPopup question)
    {
        var leavesAccount = !question.otherNameButton.Object.Active;
        if (!leavesAccount && computer.Owner != question.player && (playersAreSensible || random.Next(2) == 0))
        {
            Say($"    {computer.Owner} answers: I am not {question.player}");
            question.OnButtonOtherName();
            return;
        }
        var (here, there) = (computer.deeds, Read(question.other.Find(static entry => entry.key == DeedsKey).data ?? ""));
        var keepsLocal = playersAreSensible ? !leavesAccount && CountOwn(here) > 0 && Rank(here).CompareTo(Rank(there)) >= 0 : random.Next(2) == 0;
        var (kept, aside) = keepsLocal ? (here, there) : (there, here);
        Say($"    {computer.Owner} keeps {List(kept)}, not {List(aside)}");
        if (!leavesAccount || CloudController.GetUsername() != computer.Owner) givenUp.UnionWith(aside.Except(kept).Where(computer.IsOwn));
        else if (!keepsLocal) computer.keptInOtherAccount.UnionWith(here);
        computer.waitsForOtherSave = !keepsLocal;
        if (keepsLocal) question.OnButtonKeepLocal();
        else question.OnButtonUseCloud();

        // On all computers, the player prefers the same one of two saves.
        (int, string) Rank(HashSet<string> deeds) => (CountOwn(deeds), List(deeds));

        int CountOwn(HashSet<string> deeds) => deeds.Except(givenUp).Count(computer.IsOwn);
    }

    static void Write(IEnumerable<string> deeds) => GameStorage.SetString(DeedsKey, $$"""{"text":"{{string.Join(' ', deeds)}}"}""");

    static HashSet<string> Read(string record) =>
        [.. record.Split('"').ElementAtOrDefault(3)?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? []];

    static string List(IEnumerable<string> deeds) => $"[{string.Join(' ', deeds)}]";
}
