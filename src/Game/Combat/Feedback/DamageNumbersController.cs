/*
 * Passes numbers and texts on as events, together with the object they belong to; without a
 * subscriber a call does nothing.
 */
namespace Game;

/// <summary>Tells the player what every hit did.</summary>
public sealed partial class DamageNumbersController : Component
{
    public event Action<SceneObject, HitInfo, Actor>? OnNumberAsked;
    public event Action<SceneObject, string>? OnTextAsked;

    public void ShowDamageNumbers(SceneObject place, HitInfo hit, Actor actor, bool withHeadshot) => OnNumberAsked?.Invoke(place, hit, actor);

    public void SpawnText(SceneObject place, string text) => OnTextAsked?.Invoke(place, text);
}
