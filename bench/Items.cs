using System.Diagnostics;

namespace Bench;

/// <summary>Measures how long it takes to read all the content, and to save a large inventory.</summary>
static class Items
{
    const int Weapons = 60;

    public static void Run()
    {
        Type[] kinds = [.. typeof(WeaponData).Assembly.GetTypes().Where(type => type.IsDefined(typeof(ContentOfAttribute), inherit: false))];
        // Only the first reading is measured, because players wait only for that one.
        var start = Stopwatch.GetTimestamp();
        ReadEverything(kinds);
        Measure.Report("reading all content", Stopwatch.GetElapsedTime(start).TotalMilliseconds, 150);

        using var game = Quellmark.Start();
        var inventory = new Inventory();
        for (var i = 0; i < Weapons; i++)
            inventory.AddItemWeapon(LootGenerator.CreateItemWeapon((Rarity)(i % 6), WeaponId.AKM, 1 + i), raise: false, save: false);
        var save = new Measure(() => { inventory.Save(); game.Frame(); }, rounds: 1000, warmUp: 300);
        Measure.Report($"saving {Weapons} weapons, median", save.Median, 1);
        Measure.Report($"saving {Weapons} weapons, p99", save.P99, 2);
    }

    static void ReadEverything(Type[] kinds)
    {
        if (ContentLibrary.Game.Check(kinds) is { Count: > 0 } faults) throw new ContentException(faults);
        _ = new CorvaneGameConfig();
        _ = GameTexts.Keys;
    }
}
