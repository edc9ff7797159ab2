using System.Diagnostics;
using System.Text;

namespace Game.Tests.Online;

/// <summary>
/// Two players and their computers. Each thing that a player does is a deed with a name, such as "Mara7". The name is written into the save, so that
/// a lost deed is noticed.
/// </summary>
sealed class RandomOrder : IDisposable
{
    /// <summary>The record that holds the deeds. The game itself never writes to it.</summary>
    const string Deeds = "INVENTORY_DISPLAY_DATA_STORE";

    /// <summary>Hours by which a clock may be wrong.</summary>
    const int Wrong = 40;

    static readonly DateTime today = new(2027, 1, 20, 12, 0, 0, DateTimeKind.Utc);

    readonly string root = Directory.CreateTempSubdirectory("orders").FullName;
    readonly StringBuilder story = new();
    readonly Random random;
    readonly SyncedFolder folder;
    readonly List<Computer> computers;

    readonly List<string> done = [];

    /// <summary>Deeds that a player lost by choosing another save.</summary>
    readonly HashSet<string> givenUp = [];

    /// <summary>If true, players sign in only with their own names, and keep the save with more of their own deeds.</summary>
    bool isHonest;

    sealed class Computer(string name, string owner)
    {
        public string Name { get; } = name;
        public string Owner { get; } = owner;

        /// <summary>Null while the computer is off.</summary>
        public GameProcess? game;
        public int starts;
        public HashSet<string> deeds = [];

        public readonly HashSet<string> elsewhere = [];

        /// <summary>The name that the owner gives when asked.</summary>
        public string saysName = owner;

        /// <summary>The last question that the owner has read.</summary>
        public ServiceCard? question;

        /// <summary>The owner answers the open question after this many more steps on this computer.</summary>
        public int waits;

        public bool IsOwn(string deed) => deed.StartsWith(Owner, StringComparison.Ordinal);
    }

    public RandomOrder(int seed)
    {
#pragma warning disable RS0030 // these random numbers belong to the test, not to a game
        random = new(seed);
#pragma warning restore RS0030
        folder = new(root, random);
        computers = [new("desk", "Mara"), new("attic", "Tom")];
        if (random.Next(4) > 0) computers.Add(new("laptop", random.Next(3) > 0 ? "Mara" : "Tom"));
        Say($"Order {seed}");
    }

    public bool IsFaulty { get; private set; }

    public string Story => story.ToString();

    public void Dispose()
    {
        foreach (var computer in computers) End(computer, isKilled: true);
        // A game that has ended may still finish writing a file.
        SpinWait.SpinUntil(TryDelete, TimeSpan.FromSeconds(10));
    }

    bool TryDelete()
    {
        try
        {
            Directory.Delete(root, recursive: true);
            return true;
        }
        catch (IOException)
        {
            return !Directory.Exists(root);
        }
    }

    void Say(string line) => story.AppendLine(line);

    void Fail(string fault)
    {
        Say($"FAULT {fault}");
        IsFaulty = true;
    }

    // ---- What happens

    public void Play(int steps)
    {
        for (; steps > 0 && !IsFaulty; steps--)
        {
            var computer = computers[random.Next(computers.Count)];
            if (computer.waits > 0) computer.waits--;
            switch (random.Next(12))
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
                default:
                    if (computer.game != null) Run(computer, random.Next(200));
                    break;
            }
        }
    }

    /// <summary>
    /// Copies all files to all computers, and starts each game again. Then all computers of an account must have the same deeds.
    /// </summary>
    public void ComeToRest()
    {
        isHonest = true;
        foreach (var computer in computers)
        {
            folder.Fill(computer.Name, isFull: false);
            End(computer, isKilled: false);
        }
        // The first round settles all conflicts. The second brings the result to every computer.
        Dictionary<Computer, string> accounts = [];
        for (var round = 0; round < 2; round++)
            foreach (var computer in computers)
            {
                folder.CopyAll();
                Begin(computer);
                SignIn(computer, computer.Owner);
                accounts[computer] = CloudController.GetUsername();
                Until(computer, static () => !CloudController.IsDirtyOffline() || !CloudController.HaveAccountId());
                End(computer, isKilled: false);
            }
        foreach (var same in accounts.GroupBy(static one => one.Value, static one => one.Key))
            if (same.Any(computer => !computer.deeds.SetEquals(same.First().deeds)))
                Fail($"{same.Key} finds {string.Join(", ", same.Select(static computer => $"{List(computer.deeds)} on {computer.Name}"))}");
        // A deed is not lost while it stands in any file of the shared folder, such as a conflict copy.
        var lost = done.Except(givenUp).Except(computers.SelectMany(static computer => computer.deeds)).Where(deed => !folder.Holds(deed));
        if (lost.Any()) Fail($"{List(lost)} is nowhere");
    }

    void Begin(Computer computer)
    {
        Say($"{computer.Name} starts");
        var clock = today.AddMinutes(done.Count).AddHours(isHonest ? 0 : random.Next(-Wrong, Wrong));
        computer.game = Quellmark.Start(Path.Combine(root, computer.Name), seed: HashCode.Combine(random.Next(), computer.starts++), clock);
        if (computer.starts == 1)
        {
            CloudFolder.Choose(folder.PathOf(computer.Name));
            GameStorage.Save(new TutorialFlow.Data { step = TutorialStep.MAIN_COMPLETE });
            GameStorage.Save(new Account.Data { level = 4 });
            Write([]);
        }
        Scenes.Load(Quellmark.FirstScene);
        if (!isHonest && random.Next(5) == 0) Run(computer, random.Next(60));
        else Until(computer, TwoComputers.IsHome);
    }

    void End(Computer computer, bool isKilled)
    {
        if (computer.game is not { } game) return;
        Say($"{computer.Name} {(isKilled ? "is killed" : "ends")}");
        // The game repeats a failed save after half a second.
        while (game.Store.Fault != null) game.Frame();
        foreach (var entry in game.Log.Entries.Where(static entry => entry.Level == LogLevel.Error))
            Say($"    {computer.Name} {entry.Text} {entry.Error?.Message}");
        if (isKilled) game.Kill();
        else game.Dispose();
        (computer.game, computer.waits) = (null, 0);
    }

    void Do(Computer computer)
    {
        Run(computer, 1);
        if (!TwoComputers.IsHome() || computer.waits > 0) return;
        var deed = $"{computer.Owner}{done.Count}";
        done.Add(deed);
        Say($"{computer.Name}: {deed}");
        Write(computer.deeds = [.. computer.deeds, deed]);
        CloudController.SetDirtyOffline(true);
        Run(computer, random.Next(2) == 0 ? 1 : random.Next(1, 200));
    }

    void SignIn(Computer computer, string name)
    {
        Run(computer, 1);
        if (!TwoComputers.IsHome() || computer.waits > 0) return;
        if (CloudController.GetData().socialLoggedIn)
        {
            if (isHonest ? CloudController.GetUsername() == name : random.Next(3) > 0) return;
            PlatformSignIn.SignOut();
            CloudController.SetSocialLoggedIn(false);
        }
        computer.saysName = name;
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

    // ---- The game goes on

    /// <summary>Plays until the condition holds, or until the player leaves a question open.</summary>
    void Until(Computer computer, Func<bool> holds)
    {
        var watch = Stopwatch.StartNew();
        do Run(computer, 1);
        while (!holds() && computer.waits == 0 && watch.Elapsed.TotalSeconds < 30);
        if (!holds() && computer.waits == 0) Fail($"{computer.Name} still waits after 30 seconds");
    }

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
            var now = Read(GameStorage.GetString(Deeds));
            if (now.SetEquals(computer.deeds)) continue;
            Say($"    {computer.Name} has {List(now)}");
            var lost = computer.deeds.Except(now).Where(computer.IsOwn).Except(givenUp).Except(computer.elsewhere);
            if (lost.Any()) Fail($"{computer.Name} has lost {List(lost)}");
            computer.deeds = now;
        }
    }

    void Answer(Computer computer, ServiceCard card)
    {
        if (card is SignInCard signIn)
        {
            signIn.nameInput.Text = computer.saysName;
            signIn.OnSignInButton();
        }
        if (card is not DataConflictPopup question) return;
        if (computer.question != card)
        {
            computer.question = card;
            computer.waits = isHonest || random.Next(3) > 0 ? 0 : random.Next(1, 4);
        }
        if (computer.waits == 0) Answer(computer, question);
    }

    void Answer(Computer computer, DataConflictPopup question)
    {
        var leavesAccount = !question.otherNameButton.Object.Active;
        if (!leavesAccount && computer.Owner != question.player && (isHonest || random.Next(2) == 0))
        {
            Say($"    {computer.Owner} is not {question.player}");
            question.OnButtonOtherName();
            return;
        }
        var (here, there) = (computer.deeds, Read(question.other.Find(static entry => entry.key == Deeds).data ?? ""));
        var keepsLocal = isHonest ? !leavesAccount && CountOwn(here) >= CountOwn(there) : random.Next(2) == 0;
        var (kept, aside) = keepsLocal ? (here, there) : (there, here);
        Say($"    {computer.Owner} keeps {List(kept)}, not {List(aside)}");
        // The account that the player leaves keeps its deeds.
        if (!leavesAccount || CloudController.GetUsername() != computer.Owner) givenUp.UnionWith(aside.Except(kept).Where(computer.IsOwn));
        else if (!keepsLocal) computer.elsewhere.UnionWith(here);
        if (keepsLocal) question.OnButtonKeepLocal();
        else question.OnButtonUseCloud();

        int CountOwn(HashSet<string> deeds) => deeds.Except(givenUp).Count(computer.IsOwn);
    }

    static void Write(IEnumerable<string> deeds) => GameStorage.SetString(Deeds, $$"""{"text":"{{string.Join(' ', deeds)}}"}""");

    static HashSet<string> Read(string record) =>
        [.. record.Split('"').ElementAtOrDefault(3)?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? []];

    static string List(IEnumerable<string> deeds) => $"[{string.Join(' ', deeds)}]";
}
