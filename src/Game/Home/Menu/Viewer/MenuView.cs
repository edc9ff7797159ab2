namespace Game;

/// <summary>A page of the menu. Its <see cref="KnownInAttribute"/> sets its place among the pages.</summary>
public abstract class MenuView : Component
{
    public abstract MenuTile.MenuTileType Tile { get; }

    /// <summary>The feet's distance from the top, and the agent's height, as shares of the page's height.</summary>
    public virtual (float Feet, float Height) Agent => (0.58f, 0.36f);

    /// <summary>Called once.</summary>
    public virtual void Setup() => FitToCanvas();

    /// <summary>Also called when the menu is shown again.</summary>
    public virtual void OnEntered() { }

    public virtual void OnExited() { }

    /// <returns>false if the back button should lead home</returns>
    public virtual bool GoBack() => false;

    public void FitToCanvas() => this.Rect.Sized(Screen.Width, Screen.Height);
}
