/*
 * Damages saved records and config values, one per game, and checks that the game can still be
 * played as far as a level with an armed, living agent. PlayForAWhile first produces a healthy
 * save with many things in it. PlayAll then starts a game for each number, copies that save into
 * it, lets a callback damage one value and calls Play. Faults are gathered from all games and
 * reported together. The number also seeds the random choices, so the same number picks the same
 * damage as long as the save is the same.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using Newtonsoft.Json.Linq;

namespace Game.Tests;

public sealed class DamagedRecordTests
{
    [Fact]
    public void TheGameCanBePlayedWithADamagedRecord() => DamageFields(30);

    /// <summary>
    /// Runs only on request. The environment variable DAMAGED_FIELDS sets the number of games,
    /// otherwise it is 150.
    /// </summary>
    [Fact(Explicit = true)]
    public void NoneOfManyDamagedRecordsStopsTheGame() =>
        DamageFields(Environment.GetEnvironmentVariable("DAMAGED_FIELDS") is { } many ? int.Parse(many) : 150);

    static void DamageFields(int times)
    {
        var good = PlayForAWhile();
        // Only JSON objects with some content qualify, since "{}" has no value to damage. Sorting
        // the keys ties a number to the same record in each run.
        var records = good.Keys.Where(key => good[key] is string { Length: > 2 } text && text[0] == '{').Order().ToList();
        PlayAll(times, good, number =>
        {
            var chance = new Random(number);
            var key = records[chance.Next(records.Count)];
            var (text, place) = Damage((string)good[key], chance);
            GameStorage.SetString(key, text);
            return $"{key} {place}";
        });
    }

    [Fact]
    public void TheGameCanBePlayedWithADamagedGameConfig()
    {
        var fields = typeof(CorvaneGameConfig).GetFields(BindingFlags.Public | BindingFlags.Instance);
        PlayAll(fields.Length, PlayForAWhile(), number =>
        {
            var (field, balance, place, chance) = (fields[number], Corvane.gameConfig, "", new Random(number));
            // Numbers get one of two extremes. A text that holds JSON is damaged inside, and other
            // text becomes "?".
            object value = chance.Next(2) == 0 ? -1 : int.MaxValue;
            if (field.GetValue(balance) is string text) (value, place) = text is ['[' or '{', _, _, ..] ? Damage(text, chance) : ("?", "");
            field.SetValue(balance, Convert.ChangeType(value, field.FieldType, CultureInfo.InvariantCulture));
            return $"{field.Name} {(place.Length > 0 ? place : value)}";
        });
    }

    /// <summary>Plays several games, each with one damaged value.</summary>
    /// <param name="damage">gets the number of a game, damages a value of that game, and describes the damage</param>
    static void PlayAll(int times, Dictionary<string, object> good, Func<int, string> damage)
    {
        var faults = new ConcurrentBag<string>();
        // The games run side by side, so each makes its own GameProcess and the faults go into a
        // collection that many threads may add to.
        Parallel.For(0, times, number =>
        {
            using var game = Quellmark.Start(seed: 1);
            // The store keeps whole numbers, fractions and texts apart, so each value goes back
            // with the type it was read with.
            foreach (var (name, value) in good)
                if (value is int whole) game.Store.Set(name, whole);
                else if (value is float part) game.Store.Set(name, part);
                else game.Store.Set(name, (string)value);
            // Stays outside the try block, so an error in the damaging code fails the test and
            // isn't counted as a fault of the game. It comes before Play, which loads the first
            // scene.
            var place = damage(number);
            try
            {
                if (Play(game) is { } fault) faults.Add($"{place}: {fault}");
            }
            catch (Exception error)
            {
                // Turning the exception into text lets the other games finish. Only the first
                // stack line that mentions src/Game is kept, which keeps the report short.
                faults.Add($"{place}: {error.Message} {error.StackTrace?.Split('\n').FirstOrDefault(line => line.Contains("src/Game"))}");
            }
        });
        Assert.True(faults.IsEmpty, string.Join('\n', faults.Distinct().Order()));
    }

    /// <summary>Returns all saved records of a player with many things.</summary>
    static Dictionary<string, object> PlayForAWhile()
    {
        using var game = Quellmark.Start(seed: 1);
        // A healthy game must get through, or the later faults would say nothing about the damage.
        Assert.Null(Play(game));
        GameController.SetSavingDisabled(false);
        // One template serves all loot types: agent, weapon, gear and scrap are filled in
        // together, whichever of them a type needs.
        foreach (var type in Utils.GetEnumList<LootType>())
            LootElement.Claim(new()
            {
                type = type, amount = 7, agentId = AgentId.COWBOY, rarity = Rarity.RARE, scrapType = WeaponCategory.SNIPER,
                weapon = LootGenerator.CreateItemWeapon(Rarity.RARE, WeaponId.UZI, 3), gear = LootGenerator.CreateItemGear(Rarity.COMMON, GearId.CAP),
                wpIdentifier = new() { category = WeaponCategory.SNIPER, rarity = Rarity.RARE, type = 2 },
            });
        ItemController.Instance!.equipment.EquipGear(ItemController.Instance.inventory.GetGear()[0], raise: true);
        SceneReferences.LevelController!.StageCompleted();
        game.Run(6);
        Account.SaveStats();
        game.Frame();
        // A key doesn't tell its type, so text is tried first, then a fraction other than 0, then
        // a whole number. A stored fraction of 0 therefore becomes the whole number 0.
        return game.Store.Keys.ToDictionary(key => key,
            key => game.Store.GetText(key) ?? (game.Store.GetFloat(key) is var part and not 0 ? part : (object)game.Store.GetInt(key)));
    }

    static (string Text, string Place) Damage(string text, Random chance)
    {
        var record = (JContainer)JToken.Parse(text);
        // Properties are left out because only their values can be swapped for another value. In
        // {"gems":5} the one candidate is the 5, which might turn into "?" and be described as
        // "gems = ?".
        var values = record.Descendants().Where(value => value is not JProperty).ToList();
        var value = values[chance.Next(values.Count)];
        JToken[] nonsense = [JValue.CreateNull(), new JValue(-1), new JValue(0), new JValue(999999), new JValue(int.MaxValue), new JValue("?"),
            new JArray(), new JObject(), new JValue(true)];
        // The path is read before the replacement, since a value taken out of its record no longer
        // knows its place.
        var (place, other) = (value.Path, nonsense[chance.Next(nonsense.Length)]);
        value.Replace(other);
        return (record.ToString(), $"{place} = {other}");
    }

    /// <summary>Starts the game and a level. Returns the first fault, or null if the agent is ready to fight.</summary>
    static string? Play(GameProcess game)
    {
        Scenes.Load(GameUtils.FirstSceneName);
        game.Frame();
        game.Frame();
        // The start panel isn't shown to every player, so the button is pressed only if the panel
        // is active.
        if (Scenes.IsLoaded(GameUtils.FirstSceneName)
            && Scenes.Active.FindFirst<LoadingController>() is { firstStartPanel.Object.Active: true } first)
            first.OnPlayButton();
        if (!game.Until(() => !Scenes.IsLoaded(GameUtils.FirstSceneName) && !SceneLoader.IsShown, within: 20))
            return "the game never leaves the loading screen";
        // The loading scene can lead straight into a level; the menu is only gone through if it
        // was opened.
        if (Scenes.IsLoaded(GameUtils.MenuSceneName))
        {
            if (SceneReferences.UIDirector?.GetPanel<MenuViewer>() is not { IsVisible: true } menu) return "the menu does not open";
            menu.GetView<MenuViewStartGame>()!.OnStartButton();
            if (!game.Until(() => Scenes.IsLoaded(GameUtils.GameSceneName) && !SceneLoader.IsShown, within: 20)) return "the level does not open";
        }
        game.Run(1);
        if (SceneReferences.Player is not { alive: true } player) return "the level has no living agent";
        return player.weapons.Count > 0 && player.GetSelectedWeaponInfo() != null ? null : "the agent has no weapon";
    }
}
