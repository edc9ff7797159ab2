/*
 * Creates one CloudImplementation and shares it as the controller's Implementation.
 */
namespace Game;

public static partial class CloudController
{
    public static ICloudImplementation Implementation { get; } = new CloudImplementation();
}
