using System.Reflection;

namespace Engine;

/// <summary>
/// Marks a static class whose public methods are recipes: each builds a tree of objects.
/// A record in `content/templates` names its recipe, for example <c>"recipe": "Bullet"</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RecipesAttribute : Attribute
{
    static readonly Lazy<Dictionary<string, Func<SceneObject>>> all = new(() =>
        (from type in ProgramTypes.All
         where type.IsDefined(typeof(RecipesAttribute))
         from recipe in type.GetMethods(BindingFlags.Public | BindingFlags.Static)
         where recipe.ReturnType == typeof(SceneObject) && recipe.GetParameters().Length == 0
         select recipe).ToDictionary(recipe => recipe.Name, recipe => recipe.CreateDelegate<Func<SceneObject>>()));

    internal static Func<SceneObject>? Find(string name) => all.Value.GetValueOrDefault(name);
}
