/*
 * Carries a scene's light to the surface shader, which loops over a fixed number of small lights.
 * Declare writes that number into the shader text, Choose fills two arrays from Room with the
 * strongest lights, and Give sets the uniforms. Colours go through ToLight, because the shader
 * adds up squared colours.
 */
namespace Desktop;

/// <summary>The light and fog of a scene. <see cref="Give"/> passes them to the shader that draws surfaces.</summary>
readonly struct SceneLight
{
    const int MostLights = 8;

    /// <summary>
    /// So far below the floor, with a reach of 1, its strength in the shader is clamped to 0. The
    /// reach must not be 0, because the shader divides by its square.
    /// </summary>
    static readonly Vector4 unusedLight = new(0, -1000, 0, 1);
    static readonly Vector4[] none = [.. Enumerable.Repeat(unusedLight, MostLights)], dark = new Vector4[MostLights];

    public required Atmosphere Air { get; init; }

    /// <summary>The sun's shadow map, or null if there are no shadows.</summary>
    public RenderTarget? Shadows { get; init; }
    public Matrix4x4 SunView { get; init; }

    public Vector4[]? Lights { get; init; }
    public Vector4[]? LightColors { get; init; }

    public static string Declare(string shader) => shader.Replace("LIGHTS", $"{MostLights}");

    public void Give(ShaderProgram to)
    {
        to.Set("sunView", SunView);
        to.Set("sunDirection", Vector3.Normalize(Air.SunDirection));
        to.Set("sun", Air.Sun.ToLight(Air.SunStrength));
        to.Set("sky", Air.Sky.ToLight(Air.SkyStrength));
        to.Set("ground", Air.Ground.ToLight(Air.GroundStrength));
        to.Set("fogColor", Air.Fog.ToLight());
        to.Set("fogReach", Air.FogReach);
        // This is 1.3 pixels of the shadow map as a part of its width: about 0.00063 for 2048
        // pixels.
        to.Set("shadowStep", 1.3f / (Shadows?.Width ?? 1));
        to.Set("lights", Lights ?? none);
        to.Set("lightColors", LightColors ?? dark);
    }

    /// <summary>Chooses the lights that are brightest at a place.</summary>
    public static void Choose(ReadOnlySpan<SmallLight> from, Vector3 around, Vector4[] lights, Vector4[] colors)
    {
        var count = 0;
        Span<float> weights = stackalloc float[MostLights];
        foreach (var light in from)
        {
            var weight = light.Reach * light.Color.A / (1 + Vector3.Distance(light.Position, around));
            // Free slots are filled first, and then the weakest light gives way. Reach 6 and alpha
            // 1 at distance 2 weigh 6 / 3 = 2.
            var at = count < MostLights ? count++ : Weakest(weights);
            if (weight < weights[at]) continue;
            weights[at] = weight;
            lights[at] = new(light.Position, light.Reach);
            colors[at] = new(light.Color.ToLight(light.Color.A), 0);
        }
        // The arrays are reused, so the slots after count may still hold older lights.
        lights.AsSpan(count).Fill(unusedLight);
        colors.AsSpan(count).Clear();

        static int Weakest(ReadOnlySpan<float> weights)
        {
            var weakest = 0;
            for (var i = 1; i < weights.Length; i++)
                if (weights[i] < weights[weakest]) weakest = i;
            return weakest;
        }
    }

    public static Vector4[] Room() => new Vector4[MostLights];
}
