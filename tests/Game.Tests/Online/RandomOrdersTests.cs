using System.Diagnostics;

namespace Game.Tests.Online;

/// <summary>
/// Two people play on two or three computers, in any order. The folder that they share is copied late, half and out of order, its disk is full for
/// a while, clocks are wrong, games are killed, and now and then a player signs in by the other's name.
/// </summary>
public sealed class RandomOrdersTests
{
    const int Steps = 40;

    [Fact(Explicit = true)]
    public void NoProgressIsReplacedUnlessItsOwnerSaysSo() => PlayAll(Environment.GetEnvironmentVariable("ORDERS") is { } many ? int.Parse(many) : 30);

    static void PlayAll(int orders)
    {
        var faults = new System.Collections.Concurrent.ConcurrentBag<string>();
        Parallel.For(0, orders, new() { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) }, seed =>
        {
            using var order = new RandomOrder(seed);
            try
            {
                order.Play(Steps);
                order.ComeToRest();
            }
            catch (Exception error) when (error is not OutOfMemoryException)
            {
                order.Say($"{error}");
                order.IsFaulty = true;
            }
            if (order.IsFaulty) faults.Add(order.Story);
        });
        Assert.True(faults.IsEmpty, $"{faults.Count} of {orders}\n{string.Join("\n\n", faults.OrderBy(static story => story.Length).Take(3))}");
    }
}

sealed class RandomOrder : IDisposable
{
    /// <summary>Hours by which a clock may be wrong.</summary>
    const int Wrong = 40;

    /// <summary>What a player has done here, in order: "Mara1 Mara2".</summary>
    const string Note = "INVENTORY_DISPLAY_DATA_STORE";

    /// <summary>A question that was read.</summary>
    const string Known = "known";

    static readonly DateTime today = new(2027, 1, 20, 12, 0, 0, DateTimeKind.Utc);

    readonly string root = Directory.CreateTempSubdirectory("orders").FullName;
    readonly Random random;
    readonly SyncedFolder folder;
    readonly List<Computer> computers;
    readonly System.Text.StringBuilder story = new();

    /// <summary>What its owner has put aside.</summary>
    readonly HashSet<string> givenUp = [];
    readonly List<string> done = [];
    bool isHonest;

    sealed class Computer(string name, string owner)
    {
        public string Name => name;
        public string Owner => owner;
        public GameProcess? game;

        /// <summary>A player who looks at another computer before an answer comes back so often.</summary>
        public int thinks;
        public HashSet<string> deeds = [];
        public string account = "";

        /// <summary>What stays in an account that was left here.</summary>
        public readonly HashSet<string> elsewhere = [];
        public int starts;
    }

    public RandomOrder(int seed)
    {
#pragma warning disable RS0030 // it is no part of a game
        random = new(seed);
#pragma warning restore RS0030
        folder = new(root, random);
        computers = [new("desk", "Mara"), new("attic", "Tom")];
        if (random.Next(4) > 0) computers.Add(new("laptop", random.Next(3) > 0 ? "Mara" : "Tom"));
        story.AppendLine($"Order {seed}");
    }

    public bool IsFaulty { get; set; }

    public string Story => story.ToString();

    public void Say(string line) => story.AppendLine(line);

    public void Dispose()
    {
        foreach (var computer in computers) End(computer, isKilled: true);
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

    public void Play(int steps)
    {
        for (var step = 0; step < steps && !IsFaulty; step++)
        {
            var computer = computers[random.Next(computers.Count)];
            if (computer.thinks > 0)
            {
                computer.thinks--;
                Run(computer, 1);
            }
            switch (random.Next(12))
            {
                case < 3 when computer.game != null:
                    Do(computer);
                    break;
                case < 5 when computer.game != null:
                    SignIn(computer, random.Next(4) == 0 ? Other(computer.Owner) : computer.Owner);
                    break;
                case < 7 when computer.game != null:
                    End(computer, isKilled: random.Next(2) == 0);
                    break;
                case < 7:
                    Begin(computer);
                    Do(computer);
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

    /// <summary>Every player is back at the own computer, and signed in.</summary>
    public void ComeToRest()
    {
        isHonest = true;
        foreach (var computer in computers)
        {
            folder.Fill(computer.Name, isFull: false);
            End(computer, isKilled: false);
        }
        for (var round = 0; round < 2; round++)
            foreach (var computer in computers)
            {
                Say($"-- {computer.Name} comes to rest");
                folder.CopyAll();
                Begin(computer);
                SignIn(computer, computer.Owner);
                computer.account = CloudController.GetUsername();
                var watch = Stopwatch.StartNew();
                while (CloudController.IsDirtyOffline() && watch.Elapsed.TotalSeconds < 5) Run(computer, 1);
                End(computer, isKilled: false);
            }
        foreach (var (one, other) in from one in computers from other in computers where one.account == other.account select (one, other))
            if (!one.deeds.SetEquals(other.deeds)) Fail($"{one.Name} has {Write(one.deeds)}, {other.Name} {Write(other.deeds)}");
        var lost = done.Except(givenUp).Except(computers.SelectMany(static computer => computer.deeds)).ToList();
        if (lost.Count > 0) Fail($"{Write(lost)} is nowhere");
    }

    static string Other(string player) => player == "Mara" ? "Tom" : "Mara";

    static string Write(IEnumerable<string> deeds) => $"[{string.Join(' ', deeds)}]";

    void Fail(string fault)
    {
        Say($"FAULT {fault}");
        IsFaulty = true;
    }

    void Begin(Computer computer)
    {
        if (computer.game != null) return;
        Say($"{computer.Name} starts");
        var clock = today.AddMinutes(done.Count).AddHours(isHonest ? 0 : random.Next(-Wrong, Wrong));
        computer.game = Quellmark.Start(Path.Combine(root, computer.Name), computer.starts++ + computer.Name.Sum(static letter => letter) * 1000, clock);
        if (!CloudFolder.IsShared)
        {
            CloudFolder.Choose(folder.PathOf(computer.Name));
            GameStorage.Save(new TutorialFlow.Data { step = TutorialStep.MAIN_COMPLETE });
            GameStorage.Save(new Account.Data { level = 4 });
            GameStorage.SetString(Note, """{"text":""}""");
        }
        Scenes.Load(Quellmark.FirstScene);
        if (!isHonest && random.Next(5) == 0) Run(computer, random.Next(60));
        else Until(computer, TwoComputers.IsHome);
    }

    void End(Computer computer, bool isKilled)
    {
        if (computer.game is not { } game) return;
        Say($"{computer.Name} {(isKilled ? "is killed" : "ends")}");
        // What the disk has refused is tried again half a second later.
        while (game.Store.Fault != null) game.Frame();
        if (isKilled) game.Kill();
        else game.Dispose();
        (computer.game, computer.thinks) = (null, 0);
    }

    void Do(Computer computer)
    {
        Run(computer, 1);
        if (computer.thinks > 0) return;
        var deed = $"{computer.Owner}{done.Count}";
        done.Add(deed);
        computer.deeds = [.. Read(), deed];
        Say($"{computer.Name}: {deed}.");
        GameStorage.SetString(Note, $$"""{"text":"{{string.Join(' ', computer.deeds)}}"}""");
        CloudController.SetDirtyOffline(true);
        Run(computer, random.Next(2) == 0 ? 1 : random.Next(200));
    }

    void SignIn(Computer computer, string name)
    {
        Run(computer, 1);
        if (!TwoComputers.IsHome() || computer.thinks > 0) return;
        if (CloudController.GetData().socialLoggedIn)
        {
            if (isHonest ? CloudController.GetUsername() == computer.Owner : random.Next(3) > 0) return;
            PlatformSignIn.SignOut();
            CloudController.SetSocialLoggedIn(false);
        }
        Say($"{computer.Owner} signs in on {computer.Name} as {name}");
        signsInAs = name;
        var connection = Connect();
        Until(computer, () => connection.IsCompleted);
        Say($"    {(connection.IsCompleted ? connection.Result : "has a question")}");

        static async Task<string> Connect()
        {
            try
            {
                return $"{await CloudController.TryConnectToPlatform()}";
            }
            catch (ServerException error)
            {
                return error.Message;
            }
        }
    }

    string signsInAs = "";

    void Until(Computer computer, Func<bool> holds)
    {
        var watch = Stopwatch.StartNew();
        do Run(computer, 1);
        while (!holds() && computer.thinks == 0 && watch.Elapsed.TotalSeconds < 30);
        if (!holds() && computer.thinks == 0) Fail($"{computer.Name} does not go on");
    }

    static HashSet<string> Read() => Read(GameStorage.GetString(Note));

    static HashSet<string> Read(string record) => [.. record.Split('"').ElementAtOrDefault(3)?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? []];

    void Run(Computer computer, int frames)
    {
        for (; frames > 0; frames--)
        {
            computer.game!.Frame();
            if (ServiceCard.Shown is { } card && Answers(computer, card))
            {
                Answer(computer, card);
                computer.game.Frame();
            }
            var now = Read();
            foreach (var lost in computer.deeds.Except(now))
                if (lost.StartsWith(computer.Owner, StringComparison.Ordinal) && !givenUp.Contains(lost) && !computer.elsewhere.Contains(lost)) Fail($"{computer.Name} has lost {lost}");
            if (!now.SetEquals(computer.deeds)) Say($"    {computer.Name} has {Write(now)}");
            computer.deeds = now;
        }
    }

    bool Answers(Computer computer, ServiceCard card)
    {
        if (card is not DataConflictPopup question || isHonest || question.Object.Name == Known) return computer.thinks == 0;
        question.Object.Name = Known;
        computer.thinks = random.Next(3) == 0 ? random.Next(1, 4) : 0;
        return computer.thinks == 0;
    }

    void Answer(Computer computer, ServiceCard card)
    {
        if (card is SignInCard signIn)
        {
            signIn.nameInput.Text = signsInAs;
            signIn.OnSignInButton();
        }
        if (card is not DataConflictPopup question) return;
        var (here, there) = (Read(), Read(question.other.Find(static entry => entry.key == Note).data ?? ""));
        if (question.otherNameButton.Object.Active && computer.Owner != question.player && (isHonest || random.Next(2) == 0))
        {
            Say($"    {computer.Owner} is not {question.player}");
            question.OnButtonOtherName();
            return;
        }
        var leaves = !question.otherNameButton.Object.Active;
        var keepsLocal = isHonest ? !leaves && Count(here) >= Count(there) : random.Next(2) == 0;
        Say($"    {computer.Owner} keeps {Write(keepsLocal ? here : there)}, not {Write(keepsLocal ? there : here)}");
        // What was played under the other's name stays there, and belongs to that account.
        if (leaves && CloudController.GetUsername() == computer.Owner) computer.elsewhere.UnionWith(keepsLocal ? [] : here);
        else givenUp.UnionWith((keepsLocal ? there.Except(here) : here.Except(there)).Where(deed => deed.StartsWith(computer.Owner, StringComparison.Ordinal)));
        if (keepsLocal) question.OnButtonKeepLocal();
        else question.OnButtonUseCloud();

        int Count(HashSet<string> side) => side.Count(deed => deed.StartsWith(computer.Owner, StringComparison.Ordinal) && !givenUp.Contains(deed));
    }
}
