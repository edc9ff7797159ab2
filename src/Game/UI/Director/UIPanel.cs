namespace Game;

/// <summary>A screen over the whole canvas. Only one panel is shown at a time.</summary>
public abstract class UIPanel : UIScreen;
