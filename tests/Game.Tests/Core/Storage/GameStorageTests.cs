/*
 * Checks how the game keeps its records: defaults at first launch, retries while the database is
 * locked, damaged records, and records held back until a stage ends. Most tests work on a
 * GameProcess through the static GameStorage, while the one about locking needs a real folder that
 * a second connection can open. The last two tests inspect the declared record types themselves by
 * reflection, so new records are covered as soon as they carry the StoredAs attribute.
 */
using System.Reflection;
using Microsoft.Data.Sqlite;

namespace Game.Tests;

public class GameStorageTests
{
    [Fact]
    public void The_first_launch_switches_vibrations_off()
    {
        using var game = new GameProcess();
        Assert.True(GameStorage.IsHapticOn());
        GameStorage.CheckFirstLaunch();
        // The second call must not undo the first: the launch still counts as the first one and
        // vibrations stay off.
        GameStorage.CheckFirstLaunch();
        Assert.Equal((true, false, false), (GameStorage.isFirstLaunch, GameStorage.IsHapticOn(), GameStorage.IsLeftHanded()));
        GameStorage.SetHaptic(2);
        Assert.False(GameStorage.IsHapticOn());
    }

    [Fact]
    public void AWarningIsShownWhileNothingCanBeSaved()
    {
        var folder = Directory.CreateTempSubdirectory("saves-").FullName;
        using (var game = Quellmark.Start(folder, seed: 1))
        {
            Scenes.Load(GameUtils.MenuSceneName);
            game.Run(1);
            var note = SceneReferences.UIDirector!.GetPopover<UnsavedPopover>()!;
            // Without pooling the connection lets go of the file when it is disposed, so the
            // folder can be deleted at the end.
            using (var other = new SqliteConnection($"Data Source={Path.Combine(folder, "save.db")};Pooling=False"))
            {
                other.Open();
                // An open transaction takes the write lock of the database, so the game's save
                // fails until this block ends.
                using var busy = other.BeginTransaction();
                CurrencyWallet.SetGems(77);
                CurrencyWallet.Save(raiseEvent: true);
                game.Run(0.1f);
                Assert.True(note.IsInteractable);
            }
            // With the lock gone, the game has two seconds to save again and hide the warning. The
            // gems must be on disk before the game is killed.
            game.Run(2);
            Assert.False(note.IsVisible);
            game.Kill();
        }
        using (var next = Quellmark.Start(folder)) Assert.Equal("""{"gems":77}""", GameStorage.GetString("CURRENCIES_STORAGE"));
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Four kinds of damage: JSON that is cut off, a null, no text, and a field of the wrong type.
    /// </summary>
    [Theory]
    [InlineData("{\"gems\":")]
    [InlineData("null")]
    [InlineData("")]
    [InlineData("{\"registeredElements\":5}")]
    public void A_damaged_record_is_put_aside_and_replaced_by_a_new_one(string text)
    {
        const string key = "VERSIONEER_VERSION_DATA_STORE";
        using var game = new GameProcess();
        GameStorage.SetString(key, text);
        Assert.ThrowsAny<Exception>(() => GameStorage.Load<Versioneer.Data>(key));
        Assert.Equal("", GameStorage.LoadOrNew<Versioneer.Data>(key).previousVersion);
        // LoadOrNew took the damaged text out of its key but remembers that the new record
        // replaces a damaged one.
        Assert.Equal((false, true), (GameStorage.HasKey(key), GameStorage.ReplacesDamaged(key)));
        Assert.True(game.Log.Has(LogLevel.Error, key));
        Assert.Null(GameStorage.LoadExisting<Versioneer.Data>(key).previousVersion);
    }

    [Fact]
    public void A_record_that_waits_for_the_end_of_the_stage_is_saved_then()
    {
        using var game = new GameProcess();
        GameStorage.IsStagePlayed = true;
        GameStorage.Save(new Marbles { count = 7 });
        Assert.False(GameStorage.HasKey(Marbles.Key));
        // The end of the stage writes the held record, which is why the next line finds 7.
        GameStorage.IsStagePlayed = false;
        Assert.Equal(7, GameStorage.LoadOrNew<Marbles>().count);

        // The player leaves this stage before its end.
        GameStorage.IsStagePlayed = true;
        GameStorage.Save(new Marbles { count = 8 });
        // Beginning a scene while the stage is still marked as played drops the held record.
        // Nothing is left to write when the mark is cleared, so the stored 7 survives.
        GameStorage.BeginScene();
        GameStorage.IsStagePlayed = false;
        Assert.Equal(7, GameStorage.LoadOrNew<Marbles>().count);
    }

    /// <summary>
    /// Lives in the test assembly, so StoredRecords, which searches the assembly of GameStorage,
    /// doesn't list it.
    /// </summary>
    [StoredAs(Key, WaitsForStageEnd = true)]
    sealed class Marbles
    {
        public const string Key = "MARBLES";

        public int count;
    }

    /// <summary>Every record that the game stores, wherever it is declared.</summary>
    public static TheoryData<Type> StoredRecords =>
        [.. typeof(GameStorage).Assembly.GetTypes().Where(type => type.IsDefined(typeof(StoredAsAttribute)))];

    [Theory]
    [MemberData(nameof(StoredRecords))]
    public void Stored_records_have_no_properties_and_declare_their_fields_nullable(Type record)
    {
        var nullability = new NullabilityInfoContext();
        var seen = new HashSet<Type>();
        Check(record);

        // Walks through all types reachable from the record. Arrays are replaced by their element
        // type, and generic arguments are visited before the assembly check, so List<T> leads to T
        // although the list itself is skipped. The set of seen types ends the walk when types
        // refer to each other.
        void Check(Type type)
        {
            if (type.GetElementType() is { } element) type = element;
            foreach (var inner in type.GetGenericArguments()) Check(inner);
            if (type.Assembly != record.Assembly || type.IsEnum || !seen.Add(type)) return;
            Assert.Empty(type.GetProperties(BindingFlags.Public | BindingFlags.Instance)
                .Select(property => $"{type.Name}.{property.Name} would be stored: make it a method."));
            foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Instance)
                .Where(field => !field.IsDefined(typeof(NonSerializedAttribute))))
            {
                // A field missing in the stored text stays null whatever its declaration says, so
                // reference types must admit it. Value types can't be null, or say so in their
                // type.
                Assert.True(field.FieldType.IsValueType || nullability.Create(field).ReadState == NullabilityState.Nullable,
                    $"{type.Name}.{field.Name} can be null after loading: declare it nullable.");
                Check(field.FieldType);
            }
        }
    }

    [Fact]
    public void Each_stored_record_has_a_key_of_its_own()
    {
        var keys = StoredRecords.Select(row => row.Data.GetCustomAttribute<StoredAsAttribute>()!.Key).ToList();
        // A key used twice would make the distinct list shorter than the full one.
        Assert.Equal(keys.Distinct(), keys);
    }
}
