namespace Engine;

/// <summary>All types that content files can name. They come from the engine and from every assembly that uses the engine.</summary>
static class ProgramTypes
{
    public static IEnumerable<Type> All => AppDomain.CurrentDomain.GetAssemblies().Where(IsOurs).SelectMany(assembly => assembly.GetTypes());

    static bool IsOurs(System.Reflection.Assembly assembly) => assembly == typeof(ProgramTypes).Assembly ||
        Array.Exists(assembly.GetReferencedAssemblies(), name => name.Name == typeof(ProgramTypes).Assembly.GetName().Name);
}
