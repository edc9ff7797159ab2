/*
 * Runs a chain of passes, each of which fills a whole target with one triangle. If the air has
 * bloom, MakeShine picks out the bright places and blurs them into shine; then the grade pass
 * joins that with the scene. It draws straight into the final picture, or, for a scene narrower
 * than the window, into graded, which a last pass enlarges. The targets are kept between calls and
 * Sized fits them to the size needed. Draw leaves depth test, culling and blending switched off.
 */
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Turns the drawn scene into the final picture: adds a shine around bright places, and grades the colours.</summary>
sealed class Finish
{
    /// <summary>The shine is first drawn into a small picture of this height, in pixels. So it looks the same in every window.</summary>
    const int ShineHeight = 90;

    readonly GL gl;
    /// <summary>
    /// Has no inputs, as WholePicture makes its corners from gl_VertexID. OpenGL's core profile
    /// still needs a vertex array bound to draw.
    /// </summary>
    readonly uint array;
    readonly ShaderProgram bright, blur, grade, enlarge;
    RenderTarget shine, between, graded;

    public Finish(GL gl)
    {
        this.gl = gl;
        array = gl.GenVertexArray();
        bright = new(gl, WholePicture, Bright);
        blur = new(gl, WholePicture, Blur);
        grade = new(gl, WholePicture, Grade);
        enlarge = new(gl, WholePicture, Enlarge);
        // Draw binds the texture of shine even without bloom, so there must be one from the start,
        // however small.
        shine = RenderTarget.ForColor(gl, 1, 1);
        between = RenderTarget.ForColor(gl, 1, 1);
        graded = RenderTarget.ForColor(gl, 1, 1);
    }

    /// <param name="useTarget">makes OpenGL draw into the final picture</param>
    public void Draw(RenderTarget scene, Atmosphere air, int width, Action useTarget)
    {
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Disable(EnableCap.Blend);
        gl.BindVertexArray(array);
        // Pass and SetFilter work on the active texture unit, and only the grade program is told
        // its units. The others read unit 0, the value a sampler starts with.
        gl.ActiveTexture(TextureUnit.Texture0);
        // Without bloom, shine keeps an old picture, which the grade shader then ignores.
        if (air.Bloom > 0) MakeShine(scene);

        // A small scene is graded before it is enlarged, because it has fewer pixels then.
        var isCoarse = scene.Width < width;
        // A scene 960 wide in a window 1920 wide has a quarter of the pixels to grade.
        if (isCoarse) (graded = graded.Sized(scene.Width, scene.Height)).Use();
        else useTarget();
        grade.Use();
        grade.Set("scene", 0);
        grade.Set("shine", 1);
        grade.Set("bloom", air.Bloom);
        grade.Set("contrast", air.Contrast);
        grade.Set("tint", air.Tint);
        grade.Set("lift", air.Lift);
        gl.ActiveTexture(TextureUnit.Texture1);
        gl.BindTexture(TextureTarget.Texture2D, shine.Texture);
        // Unit 0 must be active again before the scene is bound, or the scene would replace the
        // shine, and later calls would change the wrong texture.
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, scene.Texture);
        // Smoothing is slow. This step only needs it if the scene has more pixels than the window.
        SetFilter(scene.Width <= width ? GLEnum.Nearest : GLEnum.Linear);
        // The corners get at = (0,0), (2,0) and (0,2), so the visible part runs from 0 to 1 both
        // ways.
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        // The filter is stored in the scene's texture. The bright pass reads between pixels, so it
        // needs smoothing again the next time.
        SetFilter(GLEnum.Linear);
        if (!isCoarse) return;
        useTarget();
        enlarge.Use();
        gl.BindTexture(TextureTarget.Texture2D, graded.Texture);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    /// <summary>
    /// Changes the texture bound to the active unit, so the scene must be bound there first.
    /// </summary>
    void SetFilter(GLEnum filter)
    {
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)filter);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)filter);
    }

    /// <summary>
    /// A scene of 1920 by 1080 gives 160 by 90. The width is at least 1 even for a very narrow
    /// scene; the scene's height must not be 0.
    /// </summary>
    void MakeShine(RenderTarget scene)
    {
        int height = ShineHeight, width = Math.Max(ShineHeight * scene.Width / scene.Height, 1);
        (shine, between) = (shine.Sized(width, height), between.Sized(width, height));
        // Bright reads at 1 and 3 steps to each side, so an eighth of a pixel spreads its 16
        // samples evenly over one pixel of the small picture.
        Pass(bright, scene, shine, new(0.125f / width, 0.125f / height));
        // Blurring sideways and then upright needs far fewer reads than both at once. The second
        // pass must end in shine, which Draw reads.
        Pass(blur, shine, between, new(1f / width, 0));
        Pass(blur, between, shine, new(0, 1f / height));
    }

    /// <summary>
    /// from and to must be different targets, because OpenGL can't reliably read a texture while
    /// drawing into it.
    /// </summary>
    void Pass(ShaderProgram program, RenderTarget from, RenderTarget to, Vector2 step)
    {
        to.Use();
        program.Use();
        program.Set("step", step);
        gl.BindTexture(TextureTarget.Texture2D, from.Texture);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    /// <summary>
    /// A vertex shader that covers the whole picture with one triangle. A flat picture needs no perspective, which would cost a division for each
    /// pixel.
    /// </summary>
    public const string WholePicture = """
        noperspective out vec2 at;
        void main() {
            at = vec2((gl_VertexID & 1) * 2, gl_VertexID & 2);
            gl_Position = vec4(at * 2. - 1., 1, 1);
        }
        """;

    /// <summary>
    /// Four samples are averaged before the test, so a single bright pixel hardly flickers. The
    /// strongest channel decides, so a pure red can shine as well as white: below .8 nothing
    /// passes, at .9 about a third, from 1.05 on everything.
    /// </summary>
    const string Bright = """
        uniform sampler2D scene;
        uniform vec2 step;
        noperspective in vec2 at;
        out vec4 color;
        vec3 part(vec2 at) {
            vec3 c = (texture(scene, at - step).rgb + texture(scene, at + vec2(step.x, -step.y)).rgb
                + texture(scene, at + vec2(-step.x, step.y)).rgb + texture(scene, at + step).rgb) * .25;
            return c * smoothstep(.8, 1.05, max(c.r, max(c.g, c.b)));
        }
        void main() {
            vec2 aside = step * 2.;
            color = vec4((part(at - aside) + part(at + vec2(aside.x, -aside.y)) + part(at + vec2(-aside.x, aside.y)) + part(at + aside)) * .25, 1);
        }
        """;

    /// <summary>
    /// The weights add up to 1, so the blur neither brightens nor darkens. The odd distances lie
    /// between two pixels, so a smoothed read takes in both: seven reads cover 13 pixels.
    /// </summary>
    const string Blur = """
        uniform sampler2D scene;
        uniform vec2 step;
        noperspective in vec2 at;
        out vec4 color;
        void main() {
            color = vec4(texture(scene, at).rgb * .186
                + (texture(scene, at + step * 1.42).rgb + texture(scene, at - step * 1.42).rgb) * .288
                + (texture(scene, at + step * 3.32).rgb + texture(scene, at - step * 3.32).rgb) * .103
                + (texture(scene, at + step * 5.23).rgb + texture(scene, at - step * 5.23).rgb) * .016, 1);
        }
        """;

    /// <summary>
    /// A plain copy; the smoothing comes from the filter set on the texture.
    /// </summary>
    const string Enlarge = """
        uniform sampler2D scene;
        noperspective in vec2 at;
        out vec4 color;
        void main() { color = texture(scene, at); }
        """;

    /// <summary>
    /// The order matters. The corners are darkened first, to .74 against 1.04 in the middle.
    /// Colours are then cut to 1, because the contrast curve falls again above it: 1.5 would become
    /// 0. lift acts mostly on dark places, with .64 of its strength at a grey of .2. The last step
    /// strengthens colours by a tenth, which can leave the range from 0 to 1, hence the final
    /// clamp.
    /// </summary>
    const string Grade = """
        uniform sampler2D scene, shine;
        uniform float bloom, contrast;
        uniform vec3 tint, lift;
        noperspective in vec2 at;
        out vec4 color;
        void main() {
            vec3 c = texture(scene, at).rgb;
            if (bloom > 0.) c += texture(shine, at).rgb * bloom;
            vec2 aside = at - .5;
            c = min(c * (1.04 - dot(aside, aside) * .6) * tint, 1.);
            float dark = 1. - dot(c, vec3(.3, .6, .1));
            c = min(c + lift * dark * dark, 1.);
            c = mix(c, c * c * (3. - 2. * c), contrast);
            color = vec4(clamp(mix(vec3(dot(c, vec3(.3, .6, .1))), c, 1.1), 0., 1.), 1);
        }
        """;
}
