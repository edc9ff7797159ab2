using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Game;

/// <summary>
/// Corrects impossible values in a loaded record, such as an unknown weapon. Wrong entries of lists are removed, other wrong values are reset.
/// </summary>
static class RecordMender
{
    static readonly ConcurrentDictionary<Type, FieldInfo[]> fields = new();

    /// <summary>Removes or resets the record's impossible values, and returns them for the log.</summary>
    public static List<string> Mend(object record)
    {
        List<string> corrected = [];
        Mend(record, corrected);
        return corrected;
    }

    /// <returns>false if the record can't be used without a value that was reset</returns>
    static bool Mend(object record, List<string> corrected)
    {
        var isSound = true;
        object? fresh = null;
        foreach (var field in fields.GetOrAdd(record.GetType(),
            static type => [.. type.GetFields(BindingFlags.Public | BindingFlags.Instance).Where(CanBeWrong)]))
        {
            var value = field.GetValue(record);
            if (value is Array array)
            {
                var entries = new ArrayList(array);
                var type = array.GetType().GetElementType()!;
                MendList(entries, type, corrected);
                field.SetValue(record, entries.ToArray(type));
            }
            else if (value is IList list && list.GetType().GetGenericArguments() is [var type]) MendList(list, type, corrected);
            else if (value is int number && field.GetCustomAttribute<AtMostAttribute>() is { } limit)
            {
                if (number <= limit.Most) continue;
                corrected.Add($"{record.GetType().Name}.{field.Name} {value}");
                field.SetValue(record, limit.Most);
            }
            else if (IsWrong(value))
            {
                isSound &= field.IsDefined(typeof(CanBeResetAttribute));
                corrected.Add($"{record.GetType().Name}.{field.Name} {value}");
                field.SetValue(record, field.GetValue(fresh ??= Activator.CreateInstance(record.GetType())!));
            }
            else if (value != null && IsRecord(field.FieldType))
            {
                isSound &= Mend(value, corrected);
                if (field.FieldType.IsValueType) field.SetValue(record, value);
            }
        }
        return isSound;
    }

    static void MendList(IList list, Type type, List<string> corrected)
    {
        for (var i = list.Count - 1; i >= 0; i--)
        {
            var entry = list[i];
            // In a loadout's list of weapon uuids, null is an empty slot and must stay.
            if (entry == null && !IsRecord(type)) continue;
            if (entry == null || type.IsEnum && !Enum.IsDefined(type, entry))
            {
                corrected.Add($"{type.Name} {entry ?? "null"}");
                list.RemoveAt(i);
            }
            else if (IsRecord(type) && !Mend(entry, corrected)) list.RemoveAt(i);
            else if (type.IsValueType) list[i] = entry;
        }
    }

    static bool CanBeWrong(FieldInfo field) => !field.IsInitOnly && !field.IsDefined(typeof(NonSerializedAttribute))
        && (field.FieldType.IsEnum || field.FieldType == typeof(float) || field.FieldType.IsAssignableTo(typeof(IList)) || IsRecord(field.FieldType)
            || field.IsDefined(typeof(AtMostAttribute))
            || field.FieldType == typeof(int) && field.DeclaringType!.IsDefined(typeof(AmountsAttribute)));

    static bool IsWrong(object? value) => value switch
    {
        Enum => !Enum.IsDefined(value.GetType(), value),
        float number => !float.IsFinite(number),
        int amount => amount < 0,
        _ => false,
    };

    static bool IsRecord(Type type) => type.Assembly == typeof(RecordMender).Assembly && !type.IsEnum;
}

/// <summary>If this value is unknown, only the value is reset. Without this attribute, a list loses the whole entry that has the value.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class CanBeResetAttribute : Attribute;

/// <summary>The highest possible value. A damaged record may have a value of billions, and loops that count up to it would take minutes.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class AtMostAttribute(int most) : Attribute
{
    public int Most => most;
}

/// <summary>The numbers of this record are amounts, so none of them can be below 0.</summary>
[AttributeUsage(AttributeTargets.Struct)]
sealed class AmountsAttribute : Attribute;
