/*
 * Holds the GLSL text for effect marks and ribbons. Vertex serves all layers and places the
 * rectangle according to the mark's kind; Fragment joins the shared functions, the opening of
 * main, one layer's shapes and a common ending. The kinds come from EffectKind as constants, and
 * some are compared by range, so the order of that enum is part of the drawing. Results carry
 * colour already multiplied by cover, which the blending in EffectRenderer relies on.
 */
namespace Desktop;

/// <summary>Each effect is drawn on one flat rectangle. The shader paints the visible shape on it, such as a ring or a puff of smoke.</summary>
static class EffectShaders
{
    /// <summary>
    /// Writes one GLSL constant per kind, so a kind's name must not clash with a GLSL word or
    /// another name in the shaders. This field must stay above Vertex: static fields are set in the
    /// order of the text, and Vertex reads it.
    /// </summary>
    static readonly string names = string.Concat(Enum.GetValues<EffectKind>().Select(kind => $"const int {kind} = {(int)kind};\n"));

    /// <summary>
    /// Kinds from GroundLight on lie flat, those from Shot to LightShaft stretch from position to
    /// end, and the rest face the camera. Lane is tested first because it has its own placement;
    /// its end must differ from its position across the floor. It replaces the seed in more.z with
    /// its length in half widths: 12 long and size 2 gives 6. Flat marks are lifted by .02 and also
    /// drawn slightly nearer, so they don't flicker against the floor. With size 2, the fade near
    /// the floor ends at a height of .6.
    /// </summary>
    public static readonly string Vertex = names + """
        layout(location = 0) in float kindNumber;
        layout(location = 1) in vec3 position;
        layout(location = 2) in vec3 end;
        layout(location = 3) in vec2 sizeAndTurn;
        layout(location = 4) in vec4 paint;
        layout(location = 5) in vec3 numbers;       // cover, value, seed
        uniform mat4 view;
        uniform vec3 eye, right, up;
        out vec2 at;
        out float overFloor;
        flat out vec4 color;
        flat out vec4 more;
        flat out int kind;

        void main() {
            kind = int(kindNumber + .5);
            at = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2. - 1.;
            color = paint;
            more = vec4(numbers, sizeAndTurn.x);
            float size = sizeAndTurn.x, s = sin(radians(sizeAndTurn.y)), c = cos(radians(sizeAndTurn.y));
            vec3 corner;
            overFloor = 1.;
            if (kind == Lane) {
                vec3 way = end - position;
                corner = position + way * (at.y * .5 + .5) + normalize(vec3(way.z, 0, -way.x)) * size * at.x + vec3(0, .02, 0);
                more.z = length(way) / size;
            }
            else if (kind >= GroundLight)
                corner = position + vec3(at.x * c + at.y * s, .02, at.y * c - at.x * s) * vec3(size, 1, size);
            else if (kind >= Shot && kind <= LightShaft)
                corner = mix(position, end, at.y * .5 + .5) + normalize(cross(end - position, position - eye)) * size * at.x;
            else {
                corner = position + (right * (at.x * c + at.y * s) + up * (at.y * c - at.x * s)) * size;
                // Glows and smoke fade towards the floor, which would otherwise cut them off along a line.
                if (position.y >= 0.) overFloor = corner.y / size;
            }
            gl_Position = view * vec4(corner, 1);
            if (kind >= GroundLight) gl_Position.z -= .0004 * gl_Position.w;
        }
        """;

    /// <summary>Returns the fragment shader for one layer. One large shader for all layers would be slow without a graphics card.</summary>
    public static string Fragment(EffectLayer layer) => names + Common + layer switch
    {
        EffectLayer.Floor => Floor,
        EffectLayer.Wear => Wear,
        EffectLayer.FloorMarks => FloorMarks,
        EffectLayer.Air => Air,
        _ => Lights,
    } + "    result *= color.a * smoothstep(0., .3, overFloor);\n}";

    /// <summary>
    /// marked measures in metres, as more.w is the mark's size, so its borders stay equally wide on
    /// small and large marks: dark up to .05 from the rim, pale up to .19. Outside the rim,
    /// toBorder is negative and nothing is drawn. lit with more.x = 0 only adds light. soft is 1 in
    /// the middle, .56 halfway and 0 at the rim. differ shifts the noise by the seed, so marks of
    /// one kind don't look alike. The ending in Fragment scales colour and alpha together, which
    /// keeps them in step.
    /// </summary>
    const string Common = """
        in vec2 at;
        in float overFloor;
        flat in vec4 color;
        flat in vec4 more;
        flat in int kind;
        out vec4 result;

        float dice(vec2 p) { return fract(sin(dot(floor(p), vec2(12.9, 78.2))) * 43758.5); }
        float clouds(vec2 p) {
            vec2 f = fract(p);
            f = f * f * (3. - 2. * f);
            return mix(mix(dice(p), dice(p + vec2(1, 0)), f.x), mix(dice(p + vec2(0, 1)), dice(p + vec2(1, 1)), f.x), f.y);
        }
        float ring(float away, float radius, float width) { return clamp((width - abs(away - radius)) / fwidth(away) + .5, 0., 1.); }
        // Draws light. more.x says how much the light hides what is behind it, from 0 to 1.
        vec4 lit(vec3 light, float cover) { return vec4(light, cover * more.x); }
        // Paints over the background. A cover of 1 hides it completely.
        vec4 painted(vec3 paint, float cover) { return vec4(paint * cover, cover); }
        // Paints ground that will be hit. Its edge is pale and has a dark outline, because some players can't tell red ground from green ground.
        vec4 marked(vec3 c, float toBorder, float ground, float front) {
            float metres = toBorder * more.w, sharp = 1. / fwidth(metres);
            float inside = clamp((metres - .05) * sharp + .5, 0., 1.), edge = clamp((.19 - metres) * sharp + .5, 0., 1.);
            vec3 paint = mix(vec3(.07, .05, .13), mix(c, vec3(1, .95, .8), .6 * max(edge, front)), inside);
            return painted(paint, mix(clamp(metres * sharp + .5, 0., 1.), max(max(ground, edge), front * .8), inside));
        }

        void main() {
            vec3 c = color.rgb;
            float value = more.y, away = length(at), angle = atan(at.x, at.y);
            float soft = max(1. - away * away, 0.);
            soft *= soft;
            vec2 differ = vec2(more.z * 17., more.z * 31.);

        """;

    /// <summary>
    /// In each layer the last branch has no test, so a kind put into the wrong layer is drawn as
    /// that layer's last shape.
    /// </summary>
    const string Floor = """
            if (kind == GroundLight) result = lit(c * soft, soft);
            else result = painted(c, smoothstep(1., .15, away)); // contact shadow

        """;

    /// <summary>
    /// The noise in shore reaches at most .85 and counts by half. The puddle's rim therefore
    /// wanders between about .3 and .7 of its size and never touches the rectangle's edge. The
    /// glint's noise is stretched sideways to look like streaks.
    /// </summary>
    const string Wear = """
            if (kind == Puddle) {
                float shore = clouds(at * 2.2 + differ) * .65 + clouds(at * 5. + differ.yx) * .2;
                float glint = smoothstep(.5, .62, clouds(at * vec2(1.2, 5.) + differ));
                result = painted(c + glint * .13, smoothstep(.74, .7, away + shore * .5));
            }
            else { // stain
                float spots = clouds(at * 3. + differ) * .7 + clouds(at * 9.) * .3;
                result = painted(c, smoothstep(1., .5, away + spots * .5));
            }

        """;

    /// <summary>
    /// The filled share sits in different places: value for Danger and Lane, but more.x for Cone,
    /// whose value is half its opening in degrees. So 30 draws a cone 60 degrees wide, facing
    /// positive at.y like the tip of AgentRing. A cone's distance to its side is an angle times
    /// away, which makes it a length like 1 - away, so min can compare both. A lane counts in half
    /// widths, which keeps arrows in shape at any length. Aura splits the turn into 24 parts, as
    /// 3.8197 is 24 / 2π.
    /// </summary>
    const string FloorMarks = """
            if (kind == AgentRing) {
                vec2 nose = vec2(abs(at.x), at.y - .84);
                float line = max(ring(away, .76, .055), clamp((.15 - nose.y - nose.x * 1.25) * 30., 0., 1.) * step(0., nose.y));
                float floor_ = .16 * smoothstep(.1, .76, away) * step(away, .76), halo = smoothstep(.22, 0., abs(away - .76)) * .35;
                result = vec4(c * (line + floor_ + halo), line * .9 + floor_ * .4);
            }
            else if (kind == Danger) {
                float stripes = step(.5, fract((at.x + at.y) * 3.4));
                result = marked(c, 1. - away, .3 + .15 * stripes + .27 * step(away, value), ring(away, value, .012));
            }
            else if (kind == Cone) { // more.x is the filled share of the radius
                float toSide = (radians(value) - abs(angle)) * away;
                result = marked(c, min(1. - away, toSide), .14 + .2 * away + .27 * step(away, more.x), ring(away, more.x, .008));
            }
            else if (kind == Lane) {
                float laneLength = more.z, filled = value * laneLength, along = (at.y * .5 + .5) * laneLength, aside = abs(at.x);
                float arrow = step(.62, fract(along * .55 + aside * .5 - filled * .55)) * step(aside, .7);
                float front = clamp((.05 - abs(along - filled)) / fwidth(along) + .5, 0., 1.);
                result = marked(c, min(1. - aside, min(along, laneLength - along)), .24 + .2 * arrow + .2 * step(along, filled), front);
            }
            else if (kind == Aura) {
                float part = fract(angle * 3.8197 + .5);
                float sign_ = ring(away - .05 * abs(part - .58) * 2., .79, .02) * step(.3, part) * step(part, .86);
                float line = max(ring(away, .9, .03) * step(.16, part) + ring(away, .72, .012), sign_);
                float edge = value * ring(away, .95, .012);
                result = lit(mix(c, vec3(1, .95, .8), edge) * (max(line, edge) + .22 * smoothstep(.2, .95, away) * step(away, .93)), max(line, edge));
            }
            else if (kind == Wave) {
                float band = ring(away, .88, .045) + .4 * smoothstep(.3, 0., abs(away - .88)) * step(away, 1.);
                result = lit(c * band, band);
            }
            else result = painted(c, ring(away, .97, .02)); // circle

        """;

    /// <summary>
    /// LightShaft has alpha 0, so it brightens but never hides. In MuzzleStar, value is the number
    /// of rays, at least 3; they reach to 1 and the gaps between them to .32. Smoke is paler
    /// towards positive at.y, and that side turns with the puff.
    /// </summary>
    const string Air = """
            if (kind == LightShaft) {
                float along = at.y * .5 + .5, wide = 1. - at.x * at.x;
                result = vec4(c * wide * wide * smoothstep(0., .35, along) * smoothstep(1., .6, along), 0);
            }
            else if (kind == MuzzleStar) {
                float ray = .5 + .5 * cos(angle * max(value, 3.));
                float star = clamp((mix(.32, 1., ray * ray * ray) - away) * 4., 0., 1.);
                result = lit(mix(c, vec3(1, 1, .9), clamp(1.15 - away * 3.1, 0., 1.)) * star, star);
            }
            else if (kind == Smoke) {
                float puff = clouds(at * 2.3 + differ);
                result = painted(c * (.78 + at.y * .18 + puff * .2), smoothstep(1., .35, away + puff * .45));
            }
            else { // halo
                float band = ring(away, .8, .05) + .35 * smoothstep(.25, 0., abs(away - .8)) * step(away, .98);
                result = lit(c * band, band);
            }

        """;

    /// <summary>
    /// Glow reaches 1.6 times its colour in the middle. A shot flies towards end: along is 0 at the
    /// tail and 1 at the tip, where it is rounded from .78 on. Its width is 0 at both ends, so .001
    /// prevents a division by zero. The white heart raises alpha to its own strength, so it stays
    /// white on a bright background.
    /// </summary>
    const string Lights = """
            if (kind == Glow) result = lit(c * soft + c * soft * soft * .6, soft);
            else if (kind == Shot) {
                float along = at.y * .5 + .5, head = clamp((along - .78) / .22, 0., 1.);
                float aside = abs(at.x) / (sqrt(along * sqrt(along) * max(1. - head * head, 0.)) + .001);
                float body = max(1. - aside * aside, 0.) * smoothstep(0., .5, along);
                float heart = smoothstep(.62, .25, aside) * smoothstep(.45, .85, along) * smoothstep(1., .93, along);
                result = vec4(mix(c * body * 1.1, vec3(1), heart * .8), max(min(body * 1.5, 1.) * more.x, heart));
            }
            else { // beam
                float wide = 1. - at.x * at.x, core = wide * wide * wide;
                result = lit(c * core + c * smoothstep(.72, 1., wide) * .6, core);
            }

        """;

    /// <summary>
    /// The corners arrive as finished world positions, so nothing is turned towards the camera
    /// here. Inputs 0 to 2 must match the pointers set in EffectRenderer's constructor.
    /// </summary>
    public const string RibbonVertex = """
        layout(location = 0) in vec3 position;
        layout(location = 1) in float side;
        layout(location = 2) in vec4 paint;
        uniform mat4 view;
        out float across;
        out vec4 color;
        void main() { across = side; color = paint; gl_Position = view * vec4(position, 1); }
        """;

    /// <summary>
    /// Alpha is only .6 of the cover, so a ribbon partly paints and partly shines: a cover of .5
    /// adds half its colour and takes away .3 of the background. It fades over the outer .4 on each
    /// side.
    /// </summary>
    public const string RibbonFragment = """
        in float across;
        in vec4 color;
        out vec4 result;
        void main() {
            float cover = color.a * smoothstep(1., .6, abs(across));
            result = vec4(color.rgb * cover, cover * .6);
        }
        """;
}
