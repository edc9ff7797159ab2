namespace Game;

/// <summary>Makes an enemy the miniboss of its stage.</summary>
public sealed partial class Miniboss : Component
{
    MinibossConfig config = new();

    public MinibossConfig GetConfig() => config;

    public void Setup(MinibossConfig minibossConfig) => config = minibossConfig;
}
