namespace Engine;

/// <summary>The types that content can name: those of the engine and of every assembly that uses it.</summary>
static class ProgramTypes
{
    public static IEnumerable<Type> All => AppDomain.CurrentDomain.GetAssemblies().Where(IsOurs).SelectMany(assembly => assembly.GetTypes());

    static bool IsOurs(System.Reflection.Assembly assembly) => assembly == typeof(ProgramTypes).Assembly ||
        Array.Exists(assembly.GetReferencedAssemblies(), name => name.Name == typeof(ProgramTypes).Assembly.GetName().Name);
}
