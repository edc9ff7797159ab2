namespace Game;

public sealed partial class Player
{
    /// <summary>The player that a collider belongs to, if it does.</summary>
    public static Player? Of(Collider collider) => (collider.Body?.Object ?? collider.Object).Get<Player>();
}
