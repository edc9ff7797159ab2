/*
 * Shows the trio for a raid difficulty and swaps it for another when the choice changes. Show
 * sends the old trio off one side, builds a new one from the three names that Choose returns, and
 * slides it in from the other side. Choose depends only on the index and the raid data, so the
 * same difficulty brings the same faces.
 */
namespace Game;

/// <summary>The three enemies on the popup before a raid: a miniboss between two ordinary enemies.</summary>
public sealed class RaidGuards : Component
{
    const float PersonHeight = 480, DirectorHeight = 520, AsideShare = 0.25f, Feet = 92, TurnedIn = 16, SlideSeconds = 0.28f;

    const float BeyondEdge = 1700;

    const EnemyCategory People = EnemyCategory.Melee | EnemyCategory.Ranged | EnemyCategory.Heavy;

    Rect? trio;

    /// <param name="from">1 lets new enemies slide in from the right, -1 from the left; 0 shows them at once</param>
    public void Show(int difficultyIndex, int from)
    {
        if (trio is { } before)
        {
            // During a slide both trios exist; the old one is destroyed only when its way out
            // ends.
            if (from == 0) before.Object.DestroyNow();
            else before.AnchorTo(new(-from * BeyondEdge, Feet), SlideSeconds).With(Ease.InQuad).RealTime().Then(before.Object.Destroy);
        }
        trio = this.Rect.Child("Trio").Pin(Align.Bottom, 0, Feet);
        trio.Size = default;
        var (director, left, right) = Choose(difficultyIndex);
        var aside = AsideShare * this.Rect.Width;
        trio.Child().Pin(Align.Center, -aside).Person(left, "HandsFolded", PersonHeight, TurnedIn);
        trio.Child().Pin(Align.Center, aside).Person(right, "HandsOnHips", PersonHeight, -TurnedIn);
        trio.Child().Pin(Align.Center, 0, -40).Person(director, "Proud", DirectorHeight);
        trio.Object.Wake();
        if (from == 0) return;
        trio.AnchoredPosition = new(from * BeyondEdge, Feet);
        trio.AnchorTo(new(0, Feet), SlideSeconds).With(Ease.OutQuad).RealTime();
    }

    static (string Director, string Left, string Right) Choose(int difficultyIndex)
    {
        var level = RaidController.GetDifficulty(difficultyIndex).MaxLevel;
        var directors = MinibossLevels.GetKinds(level);
        // Without a common type the pistol man stands in, so the remainders below never divide by
        // zero.
        var people = EnemyMap.Loaded.GetTypes(People).Intersect(RaidController.GetAllowedEnemyTypes()).DefaultIfEmpty(EnemyType.Pistol).ToList();
        // Minibosses count from the end of the list: of three, index 0 takes the last, 1 the
        // middle, 3 the last again. Ordinary enemies go in pairs: of five, index 2 takes places 4
        // and 0.
        return ($"{directors[^(1 + difficultyIndex % directors.Count)]}", $"{people[difficultyIndex * 2 % people.Count]}",
            $"{people[(difficultyIndex * 2 + 1) % people.Count]}");
    }
}
