namespace Game;

/// <summary>The way out. It opens when nobody is left in the stage; who goes in has completed it.</summary>
public sealed class StageFinish : Component, ITouchListener
{
    /// <summary>Where the player stands inside.</summary>
    public SceneObject playerPosition = null!;

    public StageGate gate = null!;

    Stage stage = null!;
    bool isOpen;

    public SceneObject GetPlayerPosition() => playerPosition;

    public void Setup(Stage ofStage) => stage = ofStage;

    public void Open()
    {
        if (isOpen) return;
        isOpen = true;
        gate.Open();
    }

    public void Entered(Collider other)
    {
        if (isOpen && (other.Body?.Object ?? other.Object).Get<Player>() != null) stage.FinishStage();
    }
}
