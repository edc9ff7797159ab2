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

    /// <summary>Removes or resets the record's impossible values.</summary>
    /// <returns>false if a value was reset; removed entries of lists do not count</returns>
    public static bool Mend(object record)
    {
        var isSound = true;
        object? fresh = null;
        foreach (var field in fields.GetOrAdd(record.GetType(),
            static type => [.. type.GetFields(BindingFlags.Public | BindingFlags.Instance).Where(CanBeWrong)]))
        {
            var value = field.GetValue(record);
            if (value is IList list) MendList(list);
            else if (value is Enum ? !Enum.IsDefined(field.FieldType, value) : value is float number && !float.IsFinite(number))
            {
                isSound = false;
                field.SetValue(record, field.GetValue(fresh ??= Activator.CreateInstance(record.GetType())!));
            }
            else if (value != null && IsRecord(field.FieldType))
            {
                isSound &= Mend(value);
                if (field.FieldType.IsValueType) field.SetValue(record, value);
            }
        }
        return isSound;
    }

    static void MendList(IList list)
    {
        if (list is Array || list.GetType().GetGenericArguments() is not [var type]) return;
        for (var i = list.Count - 1; i >= 0; i--)
        {
            if (list[i] is not { } entry)
            {
                // In a loadout's list of weapon uuids, null is an empty slot and must stay.
                if (IsRecord(type)) list.RemoveAt(i);
            }
            else if (type.IsEnum ? !Enum.IsDefined(type, entry) : IsRecord(type) && !Mend(entry)) list.RemoveAt(i);
            else if (type.IsValueType) list[i] = entry;
        }
    }

    static bool CanBeWrong(FieldInfo field) => !field.IsInitOnly && !field.IsDefined(typeof(NonSerializedAttribute))
        && (field.FieldType.IsEnum || field.FieldType == typeof(float) || field.FieldType.IsAssignableTo(typeof(IList)) || IsRecord(field.FieldType));

    static bool IsRecord(Type type) => type.Assembly == typeof(RecordMender).Assembly && !type.IsEnum;
}
