/*
 * Holds the GLSL text for drawing surfaces, shadows, outlines and rims. The vertex shaders use
 * position, view, place and turn without declaring them, so the text from Inputs must come before
 * each of them. The surface pair splits the light in two: the vertex shader sends sunlit, which
 * the fragment shader multiplies by the shadow lookup, and always, which shadows leave alone.
 * Paints are squared before lighting, and the square root at the end undoes that. LIGHTS must
 * become a number before compiling, and a fragment shader with SEEN_THROUGH needs a vertex shader
 * that has it too.
 */
namespace Desktop;

/// <summary>The shaders of <see cref="MeshRenderer"/>: a pair for each pass.</summary>
static class MeshShaders
{
    /// <summary>Returns the beginning of every vertex shader in this class: the inputs, and functions that place and turn a mesh.</summary>
    /// <param name="isMerged">true for <see cref="MergedMeshes"/></param>
    public static string Inputs(bool isMerged) => """
        layout(location = 0) in vec3 position;
        layout(location = 1) in vec3 normal;
        layout(location = 2) in vec3 outlineNormal;
        layout(location = 3) in vec4 paint;         // alpha: its glow

        """ + (isMerged ? CopyInBuffer : CopyAsInputs) + """

        uniform mat4 view;

        vec3 place(vec3 p) { vec4 q = vec4(p, 1); return vec3(dot(rowX, q), dot(rowY, q), dot(rowZ, q)); }
        vec3 turn(vec3 n) { return normalize(vec3(dot(rowX.xyz, n), dot(rowY.xyz, n), dot(rowZ.xyz, n))); }

        """;

    /// <summary>
    /// The three rows are the copy's matrix: place takes the dot product of each with (p, 1), so
    /// the fourth number of a row is the shift. With rowX = (1, 0, 0, 5), x = 2 becomes 7. The
    /// names must match the macros of CopyInBuffer, because the same shader bodies follow either
    /// text.
    /// </summary>
    const string CopyAsInputs = """
        layout(location = 4) in vec4 rowX;
        layout(location = 5) in vec4 rowY;
        layout(location = 6) in vec4 rowZ;
        layout(location = 7) in vec4 tint;          // alpha: additional glow
        layout(location = 8) in vec4 flash;
        layout(location = 9) in vec4 rimColor;      // alpha: the width of the rim, or the opacity of a transparent mesh
        layout(location = 10) in float outline;
        """;

    /// <summary>
    /// Besides its mesh inputs, a vertex has only the number of its copy. The rest is fetched from
    /// a buffer with four texels per copy, so copy 3 begins at texel 12. Three texels hold the bits
    /// of the rows' floats, and the last holds three packed colours and the bits of outline. color4
    /// undoes the packing of colours in Packing: 0x800000FF gives red 1, no green or blue, and
    /// alpha 128 / 255, about 0.5. Whatever fills the buffer must keep this order.
    /// </summary>
    const string CopyInBuffer = """
        layout(location = 4) in uint copy;
        uniform usamplerBuffer copies;
        uvec4 part(int which) { return texelFetch(copies, int(copy) * 4 + which); }
        vec4 color4(uint c) { return vec4(c & 255u, c >> 8 & 255u, c >> 16 & 255u, c >> 24) / 255.; }
        #define rowX uintBitsToFloat(part(0))
        #define rowY uintBitsToFloat(part(1))
        #define rowZ uintBitsToFloat(part(2))
        #define tint color4(part(3).x)
        #define flash color4(part(3).y)
        #define rimColor color4(part(3).z)
        #define outline uintBitsToFloat(part(3).w)
        """;

    /// <summary>The vertex shader for surfaces. To save time, it computes the light for each vertex, not for each pixel.</summary>
    public const string SurfaceVertex = """
        uniform mat4 sunView;
        uniform vec3 eye, sunDirection, sun, sky, ground, fogColor;
        uniform vec2 fogReach;
        uniform vec4 lights[LIGHTS];                // place and reach
        uniform vec4 lightColors[LIGHTS];
        out vec3 sunlit, always, inSun;
        #ifdef SEEN_THROUGH
        out float solid;
        #endif

        void main() {
            #ifdef SEEN_THROUGH
            solid = rimColor.a;
            #endif
            vec3 at = place(position), facing = turn(normal), toEye = eye - at;
            float away = length(toEye);
            // The shadow map is read slightly above the surface. Otherwise, round edges would cast shadows on themselves.
            float turnedAway = 1. - max(dot(facing, sunDirection), 0.);
            inSun = (sunView * vec4(at + facing * (.04 + .12 * turnedAway), 1)).xyz * .5 + .5;

            vec3 color = mix(paint.rgb * tint.rgb, flash.rgb, flash.a);
            color *= color;
            vec3 near = vec3(0);
            for (int i = 0; i < LIGHTS; i++) {
                vec3 way = lights[i].xyz - at;
                float strength = max(1. - dot(way, way) / (lights[i].w * lights[i].w), 0.);
                near += lightColors[i].rgb * strength * strength * (.3 + .7 * max(dot(facing, normalize(way)), 0.));
            }
            near *= min(1., .55 / max(max(near.r, near.g), max(near.b, .01)));    // muzzle fire must not bleach faces

            // The more a paint glows, the less the light changes it.
            float glow = min(paint.a + tint.a + flash.a * .7, 1.);
            vec3 dull = color * (1. - glow);
            float edge = 1. - max(dot(facing, toEye / away), 0.);
            vec3 rim = (dull * .6 + .05) * vec3(.45, .6, 1.) * edge * edge * edge * edge;
            sunlit = dull * sun * smoothstep(-.08, .75, dot(facing, sunDirection)) + rim * .7;
            always = dull * (mix(ground, sky, facing.y * .5 + .5) + near) + color * glow * 1.25 + rim * .25;

            // Bright surfaces are dimmed, so that pale things do not turn white in the sun.
            float most = max(max(sunlit.r + always.r, sunlit.g + always.g), max(sunlit.b + always.b, .01));
            float dim = mix(min((.5 + .25 * min(most, 1.4)) / most, 1.), 1., glow);
            sunlit *= dim;
            always *= dim;

            // Fog also covers things below the floor. It gets thicker with depth, and hides everything from 4 metres down.
            // If fogReach.x is 500 or more, as it is for icons, there is no such fog.
            float sunk = fogReach.x < 500. ? clamp(-at.y * .25, 0., 1.) : 0.;
            float fog = max(clamp((away - fogReach.x) / (fogReach.y - fogReach.x), 0., 1.), sunk);
            sunlit *= 1. - fog;
            always = mix(always, fogColor, fog);
            gl_Position = view * vec4(at, 1);
        }
        """;

    /// <param name="shadowLooks">how often each pixel looks into the shadow map: 0, 1 or 4 times</param>
    public static string SurfaceFragment(int shadowLooks) => """
        uniform sampler2DShadow shadows;
        uniform float shadowStep;
        in vec3 sunlit, always, inSun;
        out vec4 color;
        #ifdef SEEN_THROUGH
        in float solid;
        #else
        const float solid = 1.;
        #endif

        float ask(float right, float up) { return texture(shadows, inSun + vec3(right, up, 0) * shadowStep); }

        void main() {
            float lit =
        """ + shadowLooks switch
        {
            0 => "1.;",
            1 => "ask(0., 0.);",
            _ => "(ask(-1., -.4) + ask(.4, -1.) + ask(1., .4) + ask(-.4, 1.)) * .25;",
        } + """
            color = vec4(sqrt(sunlit * lit + always), solid);
        }
        """;

    /// <summary>
    /// Here view must be the matrix that SurfaceVertex gets as sunView. Otherwise surfaces would
    /// look up their shadows in the wrong part of the map.
    /// </summary>
    public const string ShadowVertex = "void main() { gl_Position = view * vec4(place(position), 1); }";
    /// <summary>
    /// Empty because the depth is written without it, and a shadow map has no colours to fill.
    /// </summary>
    public const string ShadowFragment = "void main() { }";

    /// <summary>
    /// The mesh is widened after it is placed, and turn returns a direction of length 1, so a
    /// copy's scale does not change the line: width 0.02 and outline 1.5 move a vertex by 0.03. If
    /// outline is 0, all vertices land on one point, and such triangles cover no pixels.
    /// </summary>
    public const string OutlineVertex = """
        uniform float width;

        void main() {
            gl_Position = outline > 0. ? view * vec4(place(position) + turn(outlineNormal) * width * outline, 1) : vec4(0, 0, 0, 1);
        }
        """;

    /// <summary>
    /// The colour goes out as it is, without the square root that SurfaceFragment takes, because no
    /// light is added to it.
    /// </summary>
    public const string OutlineFragment = "out vec4 color; void main() { color = vec4(.07, .05, .13, 1); }";

    /// <summary>The vertex shader for bright rims. A rim is a wider copy of the figure, slightly behind it.</summary>
    public const string RimVertex = """
        uniform vec3 eye;
        flat out vec3 line;

        void main() {
            vec3 at = place(position) + turn(outlineNormal) * .046 * rimColor.a;
            line = rimColor.rgb;
            gl_Position = rimColor.a > 0. ? view * vec4(at + normalize(at - eye) * .26, 1) : vec4(0, 0, 0, 1);
        }
        """;

    /// <summary>
    /// Alpha is 1 because rimColor.a is the rim's width here, not an opacity. As line is flat, one
    /// corner gives the colour of the whole triangle.
    /// </summary>
    public const string RimFragment = "flat in vec3 line; out vec4 color; void main() { color = vec4(line, 1); }";
}
