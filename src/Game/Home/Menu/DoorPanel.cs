/*
 * Gives menu screens a shared way in and out. Showing one brings up the header, muffles the music
 * and plays the opening sound; hiding it restores the music, plays the closing sound and clears
 * the roof stage. Subclasses must name an opening sound, and may replace the closing sound, the
 * exit action and OnClosed.
 */
namespace Game;

/// <summary>A screen that opens from the menu, such as the workshop.</summary>
public abstract class DoorPanel : UIPanel
{
    public Button exitButton = null!;

    protected static MenuSounds Sounds => SceneReferences.MenuSounds;

    protected abstract SoundEffect? OpenSound { get; }

    protected virtual SoundEffect? CloseSound => Sounds.backButton;

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        director.EnterHeader<HeaderMenuAll>(UIDirector.HeaderSide.CENTER, popover: true, withAnimation: true);
        Sounds.MuffleMusic();
        OpenSound?.Play();
    }

    public override void ShowAnimation(bool withAnimation) => base.ShowAnimation(withAnimation: false);

    public override void HideAnimation(bool withAnimation)
    {
        // This method is also called for screens that are already closed.
        var wasOpen = Object.ActiveInTree;
        // The open state has to be read before this call, because hiding can deactivate the
        // object.
        base.HideAnimation(withAnimation: false);
        if (!wasOpen) return;
        Sounds.UnmuffleMusic();
        CloseSound?.Play();
        SceneReferences.RoofStage?.Clear();
        OnClosed();
    }

    protected virtual void OnClosed() { }

    public virtual void OnExitButton() => director.EnterPanel<MenuViewer>();
}
