namespace Game;

/// <summary>
/// How the agent is seen in front of the menu's scenes: the eye never tilts, its lens is shifted, so that walls stay upright.
/// </summary>
public static class PortraitView
{
    const float Pitch = 7.5f, EyeHeight = 1.15f, FieldOfView = 26.4f, AgentHeight = 2.1f;

    /// <summary>Moves the camera so that the agent stands where the screen leaves room.</summary>
    /// <param name="agent">where the agent's feet are in the scene</param>
    /// <param name="feet">how far below the window's top they are seen, 0 to 1</param>
    /// <param name="height">how much of the window's height the agent fills</param>
    /// <param name="side">how far right of the middle, as a share of the width</param>
    public static void Look(Camera camera, Vector3 agent, float feet, float height, float side = 0)
    {
        var away = AgentHeight / height / (2 * MathF.Tan(float.DegreesToRadians(FieldOfView / 2)));
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Pitch));
        camera.FieldOfView = FieldOfView;
        camera.Object.Position = agent with { Y = EyeHeight } + new Vector3(0, sin, -cos) * away;
        camera.Object.EulerAngles = new(Pitch, 0, 0);
        camera.LensShift = default;
        camera.LensShift = new(side, 1 - feet - camera.WorldToViewport(agent).Y);
    }
}
