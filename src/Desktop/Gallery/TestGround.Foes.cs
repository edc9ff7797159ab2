/*
 * Fills two sheets of the test ground: one brings enemies in, the other picks the traits they get.
 * The button handlers change the fields rank, level, number and traits, and Bring reads them when
 * an enemy is created. A click on a face goes through Call to Bring, which looks for a reachable
 * place near the player, sets the enemy up and hands it to the stage.
 */
using Game;

namespace Desktop;

// The buttons that add enemies to the test ground.
public sealed partial class TestGround
{
    enum Rank { Ordinary, Senior, Director }

    /// <summary>Metres between the agent and a new enemy.</summary>
    const float Nearest = 5, Farthest = 9;
    /// <summary>
    /// Limits the random places that Bring tries for one enemy, so a cramped stage can't hold up
    /// the game.
    /// </summary>
    const int Tries = 30;

    const float BarBelowAlarm = 0.4f;

    static readonly int[] levels = [1, 5, 10, 20, 40, 80, 150], numbers = [1, 3, 6];

    readonly List<AffixType> traits = [];
    Rank rank;
    int level = levels[0], number = numbers[0];

    /// <summary>
    /// The miniboss test comes first, so a kind that passed both tests would count as Director.
    /// </summary>
    static IEnumerable<EnemyType> KindsOf(Rank rank) => Enum.GetValues<EnemyType>().Where(kind => kind != EnemyType.None && rank == kind switch
    {
        _ when EnemySpot.IsMiniboss(kind) => Rank.Director,
        _ when EnemySpot.IsElite(kind) => Rank.Senior,
        _ => Rank.Ordinary,
    });

    void BuildFoes(Rect faces)
    {
        // The row of choices goes into the sheet around the grid, at index 0, so it stands before
        // the faces and survives when ShowFaces empties the grid.
        var choices = faces.Parent!.Row(gap: Gap);
        choices.Object.SiblingIndex = 0;
        AddChoice(choices, () => rank, Enum.GetValues<Rank>(), chosen =>
        {
            rank = chosen;
            ShowFaces(faces);
        }, static rank => $"{rank}");
        AddChoice(choices, () => level, levels, chosen => level = chosen, static level => $"Level {level}");
        AddChoice(choices, () => number, numbers, chosen => number = chosen, static number => number == 1 ? "1 enemy" : $"{number} enemies");
        choices.SignButton(Sign.Cross, SendAway, ButtonLook.Close, 120);
        ShowFaces(faces);
    }

    void ShowFaces(Rect faces)
    {
        faces.Object.DestroyChildrenImmediate();
        // An enemy that is no miniboss shows the face of its base type, but the click still calls
        // the exact kind.
        foreach (var kind in KindsOf(rank))
            faces.IconButton(Icon.OfFace((EnemySpot.IsMiniboss(kind) ? kind : EnemySpot.ToBaseType(kind)).ToString()), size: Cell).Calls(Call, kind);
    }

    void BuildTraits(Rect cells)
    {
        foreach (var trait in Enum.GetValues<AffixType>())
        {
            if (trait == AffixType.None) continue;
            var button = cells.EmptyButton(ButtonLook.Quiet, height: 120);
            button.Rect.Icon(Icon.Of(trait), 84);
            button.Rect.Label(TextLook.Small with { LeastSize = 36 }, EnemyStats.GetAffixName(trait));
            button.Calls(() =>
            {
                // Remove returns false if the trait wasn't chosen, so each click switches it on or
                // off.
                if (!traits.Remove(trait)) traits.Add(trait);
                button.Get<ButtonFace>()!.Look = traits.Contains(trait) ? ButtonLook.Pay : ButtonLook.Quiet;
            });
        }
    }

    /// <summary>Adds a button that shows the chosen value. Each click chooses the next value.</summary>
    static void AddChoice<T>(Rect row, Func<T> chosen, T[] all, Action<T> choose, Func<T, string> says)
    {
        var button = row.EmptyButton(ButtonLook.Plain, height: 120);
        var label = button.Rect.Label(TextLook.Small, says(chosen()));
        button.Calls(() =>
        {
            // The remainder wraps around: level 150 has index 6 of 7, and (6 + 1) % 7 = 0 leads
            // back to level 1.
            choose(all[(Array.IndexOf(all, chosen()) + 1) % all.Length]);
            label.Text = says(chosen());
        });
    }

    public void Call(EnemyType kind)
    {
        for (var i = 0; i < number; i++) Bring(kind);
    }

    /// <summary>
    /// Adds one enemy at the first place that works. If all tries fail, it adds none and reports
    /// nothing.
    /// </summary>
    void Bring(EnemyType kind)
    {
        var way = new WalkPath();
        for (var tried = 0; tried < Tries; tried++)
        {
            var aside = Vector3.Transform(Vector3.UnitZ, Rotations.Yaw(RandomSource.Range(0f, 360))) * RandomSource.Range(Nearest, Farthest);
            // The place must be walkable and have a path to the player, or the enemy could never
            // reach its target.
            if (!Navigation.Nearest(Player.Object.Position + aside, 1, out var place, radius: 0.5f)
                || !Navigation.FindPath(place, Player.Object.Position, way, radius: 0.35f)) continue;
            // The direction -aside turns the enemy towards the player.
            var enemy = EnemyTemplates.Get(kind).Create(Stage.Object, place, Rotations.Look(-aside));
            enemy.Setup(level, EnemyMap.Loaded.GetCategory(kind));
            if (enemy.IsMiniboss()) MakeMiniboss(enemy);
            else if (traits.Count > 0) (enemy.affixes = new()).Setup(enemy, traits);
            Stage.AddEnemy(enemy);
            enemy.SetAttackTarget(Player);
            return;
        }
    }

    void MakeMiniboss(Enemy enemy)
    {
        // The traits are copied, so later clicks on the trait buttons don't change this miniboss.
        enemy.Object.Add<Miniboss>().Setup(new() { type = enemy.type, affixes = [.. traits] });
        // The health bar at the top of the screen shows only one miniboss, so each miniboss also gets a bar of its own.
        enemy.Object.Add<Healthbar>().worldOffset = new(0, enemy.Get<EnemyAlarm>()!.height - BarBelowAlarm, 0);
    }

    static void SendAway()
    {
        // The dummies have exactly EndlessHealth as their maximum, so they are spared. ToList
        // makes a copy, because a death may change the stage's list during the loop.
        foreach (var enemy in Stage.enemies.Where(static enemy => enemy.maxHealth < EndlessHealth).ToList()) enemy.LostAllHealth();
    }
}
