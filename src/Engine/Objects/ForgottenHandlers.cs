/*
 * Searches the delegate fields of each state object of a process, and of the objects in its
 * readonly fields, for handlers that belong to destroyed components. Remove takes each such
 * handler out of the delegate and writes the rest back to the field. The reflection results are
 * cached per type, while the field values are read anew on each call.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>Finds destroyed components that still listen to events of static classes. Removes their handlers and logs a warning for each.</summary>
static class ForgottenHandlers
{
    const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly ConcurrentDictionary<Type, FieldInfo[]> events = new(), partsWithEvents = new();

    public static void Remove(GameProcess process)
    {
        foreach (var state in process.States.SelectMany(StateAndPartsWithEvents))
            foreach (var field in events.GetOrAdd(state.GetType(), FindEvents))
            {
                if (field.GetValue(state) is not Delegate handlers) continue;
                // The invocation list is a separate array, so handlers can be reassigned inside
                // the loop.
                foreach (var handler in handlers.GetInvocationList())
                {
                    if (Owner(handler) is not { IsDestroyed: true } owner) continue;
                    // Delegates are immutable: Remove returns a new one, or null when the last
                    // handler goes, which ends the loop below.
                    handlers = Delegate.Remove(handlers, handler)!;
                    field.SetValue(state, handlers);
                    // A nested state class is logged under the class around it, so
                    // ObjectPool.State would appear as ObjectPool.
                    var type = state.GetType().DeclaringType ?? state.GetType();
                    Log.Warning($"{owner.GetType().Name}.{handler.Method.Name} still listened to {type.Name}.{field.Name} when its scene ended.");
                    if (handlers == null) break;
                }
            }
    }

    /// <summary>
    /// Goes one level deep, and picks fields by their declared type, not by the type of the object
    /// in them.
    /// </summary>
    static IEnumerable<object> StateAndPartsWithEvents(object state) => partsWithEvents
        .GetOrAdd(state.GetType(),
            static type => [.. type.GetFields(Members).Where(field => field.IsInitOnly && FindEvents(field.FieldType).Length > 0)])
        .Select(field => field.GetValue(state)).OfType<object>().Prepend(state);

    static FieldInfo[] FindEvents(Type state) => [.. state.GetFields(Members).Where(field => typeof(Delegate).IsAssignableFrom(field.FieldType))];

    // A lambda may keep its component in a field of a closure.
    static Component? Owner(Delegate handler) => handler.Target as Component ?? handler.Target?.GetType()
        .GetFields(BindingFlags.Instance | BindingFlags.Public)
        .FirstOrDefault(field => field.Name.Contains("this", StringComparison.Ordinal) && typeof(Component).IsAssignableFrom(field.FieldType))
        ?.GetValue(handler.Target) as Component;
}
