namespace Game;

/// <summary>Three enemies that guard a raid's chest: a miniboss between two ordinary enemies.</summary>
public sealed class RaidGuards : Component
{
    const float PersonHeight = 480, DirectorHeight = 520, AsideShare = 0.25f, Feet = 92, TurnedIn = 16, SlideSeconds = 0.28f;

    /// <summary>How far the guards slide to get beyond the card's edge.</summary>
    const float Away = 1700;

    /// <summary>Machines are left out: they have no arms to fold.</summary>
    const EnemyCategory People = EnemyCategory.Melee | EnemyCategory.Ranged | EnemyCategory.Heavy;

    Rect? trio;

    /// <param name="difficulty">the index of the difficulty</param>
    /// <param name="from">the side from which the new guards slide in: 1 for right, -1 for left; 0 shows them without sliding</param>
    public void Show(int difficulty, int from)
    {
        if (trio is { } before)
        {
            if (from == 0) before.Object.DestroyNow();
            else before.AnchorTo(new(-from * Away, Feet), SlideSeconds).With(Ease.InQuad).RealTime().Then(before.Object.Destroy);
        }
        trio = this.Rect.Child("Trio").Pin(Align.Bottom, 0, Feet);
        trio.Size = default;
        var (director, left, right) = Choose(difficulty);
        var aside = AsideShare * this.Rect.Width;
        trio.Child().Pin(Align.Center, -aside).Person(left, "HandsFolded", PersonHeight, TurnedIn);
        trio.Child().Pin(Align.Center, aside).Person(right, "HandsOnHips", PersonHeight, -TurnedIn);
        trio.Child().Pin(Align.Center, 0, -40).Person(director, "Proud", DirectorHeight);
        trio.Object.Wake();
        if (from == 0) return;
        trio.AnchoredPosition = new(from * Away, Feet);
        trio.AnchorTo(new(0, Feet), SlideSeconds).With(Ease.OutQuad).RealTime();
    }

    static (string Director, string Left, string Right) Choose(int difficulty)
    {
        var level = RaidController.GetDifficulty(difficulty).MaxLevel;
        var directors = MinibossLevels.GetKinds(level);
        var people = EnemyMap.Loaded.GetTypes(People).Intersect(RaidController.GetAllowedEnemyTypes()).DefaultIfEmpty(EnemyType.Pistol).ToList();
        return ($"{directors[^(1 + difficulty % directors.Count)]}", $"{people[difficulty * 2 % people.Count]}",
            $"{people[(difficulty * 2 + 1) % people.Count]}");
    }
}
