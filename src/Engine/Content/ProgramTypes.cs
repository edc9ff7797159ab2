namespace Engine;

/// <summary>The types among which content finds what it names: those of the engine and of everything that is built on it.</summary>
static class ProgramTypes
{
    public static IEnumerable<Type> All => AppDomain.CurrentDomain.GetAssemblies().Where(IsOurs).SelectMany(assembly => assembly.GetTypes());

    static bool IsOurs(System.Reflection.Assembly assembly) => assembly == typeof(ProgramTypes).Assembly ||
        Array.Exists(assembly.GetReferencedAssemblies(), name => name.Name == typeof(ProgramTypes).Assembly.GetName().Name);
}
