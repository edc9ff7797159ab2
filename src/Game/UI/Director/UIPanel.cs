namespace Game;

/// <summary>A screen over the whole canvas; one is shown at a time.</summary>
public abstract class UIPanel : UIScreen;
