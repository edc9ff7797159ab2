namespace Robot;

/// <summary>How a level went, over all tries.</summary>
sealed class PlayedLevel
{
    /// <summary>The player's number. For <c>./test --career</c> it is also the seed of the game.</summary>
    public required int Player { get; init; }

    /// <summary>
    /// The number of the story level, raid or tower floor. For a mission from the "Calls" screen, this is the number of its difficulty.
    /// For the tutorial, and for each run that <see cref="CareerPlayer.GoOut"/> starts, this is 0.
    /// </summary>
    public required int Number { get; init; }
    public required string Name { get; init; }

    public required int Power { get; init; }

    /// <summary>The combat power that the level recommends.</summary>
    public required int Asked { get; init; }

    public int Deaths { get; set; }
    public float Seconds { get; set; }

    /// <summary>The health that the agent lost in all tries. 1 is its whole health.</summary>
    public float LivesLost { get; set; }

    /// <summary>The health lost to each kind of enemy. 1 is the agent's whole health.</summary>
    public Dictionary<string, float> Harm { get; } = [];

    public HashSet<WeaponCategory> Carried { get; } = [.. AtHome.Carried.Select(static weapon => weapon.GetCategory())];

    public List<(int Stage, string Weapons)> FellIn { get; } = [];

    // The loot of all tries, and of the chests that the player opened after them.

    public int Cash { get; set; }
    public int Scrap { get; set; }
    public int Weapons { get; set; }

    /// <summary>What was new after the level, such as popups, weapons and upgrades.</summary>
    public List<string> News { get; } = [];

    /// <summary>Describes the player's power, equipment and money after the rewards are spent.</summary>
    public string Belongings { get; set; } = "";

    public List<string> Faults { get; } = [];

    public void Hurt(float share, Actor? by)
    {
        LivesLost += share;
        var name = (by as Enemy)?.type.ToString() ?? "other things";
        Harm[name] = Harm.GetValueOrDefault(name) + share;
    }

    public void Add(LootElement loot)
    {
        if (loot.type == LootType.CASH) Cash += loot.amount;
        if (loot.type == LootType.WEAPON_SCRAP) Scrap += loot.amount;
        if (loot.type == LootType.WEAPON) Weapons++;
    }
}
