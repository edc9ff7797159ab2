namespace Game;

/// <summary>
/// A page of the menu. <see cref="MenuViewer"/> finds each page by its <see cref="KnownInAttribute"/>, which also sets the order of the pages.
/// </summary>
public abstract class MenuView : Component
{
    public abstract MenuTile.MenuTileType Tile { get; }

    /// <summary>
    /// How far the agent's feet are below the top of the page, and how tall the agent is. 1 is the height of the page.
    /// </summary>
    public virtual (float Feet, float Height) Agent => (0.58f, 0.36f);

    /// <summary>Called once, before the menu is shown.</summary>
    public virtual void Setup() => FitToCanvas();

    /// <summary>Called when the player comes to this page, and when the menu is shown again.</summary>
    public virtual void OnEntered() { }

    public virtual void OnExited() { }

    /// <summary>Leads back to where the player came from. Returns false if the back button should lead home.</summary>
    public virtual bool GoBack() => false;

    public void FitToCanvas() => this.Rect.Sized(Screen.Width, Screen.Height);
}
