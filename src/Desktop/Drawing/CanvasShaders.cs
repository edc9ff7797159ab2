/*
 * Builds the GLSL text that draws each QuadShape as one quad. Vertex places the corners from the
 * inputs of one instance and hands those on unchanged to the pixels. Fragment joins four pieces:
 * Flat, then Common, which opens main and sets the colour c and the distance away, then the
 * shape's own text, which changes c, and last End, which applies the mask and closes main. The
 * shape texts are therefore only bodies, and can use all that Common declares. Both stages start
 * with Flat, so they agree on what linear means.
 */
namespace Desktop;

/// <summary>The shaders that draw quads. The struct <c>Packed</c> in <see cref="CanvasRenderer"/> explains their inputs.</summary>
static class CanvasShaders
{
    /// <summary>
    /// The corner comes from gl_VertexID alone: 0 to 3 give (0,0), (1,0), (0,1), (1,1), the order
    /// of a triangle strip. Lengths are in pixels with y growing downwards, and the last line turns
    /// pixel (0,0) into (-1,1). Letters get no extra room, because sheet follows the corners and a
    /// larger quad would stretch the glyph. Their gradient runs from more.x to more.w, as shares of
    /// the quad's height.
    /// </summary>
    public static string Vertex(QuadShape shape) => Flat(shape) + $"const bool isLetter = {(shape == QuadShape.Letter ? "true" : "false")};\n" + """
        layout(location = 0) in vec4 axes;
        layout(location = 1) in vec4 middleAndHalf;
        layout(location = 2) in vec4 numbers;
        layout(location = 3) in vec4 more;
        layout(location = 4) in vec4 onSheet;
        layout(location = 5) in vec4 mask;
        layout(location = 6) in float maskCorner;
        layout(location = 7) in vec4 top;
        layout(location = 8) in vec4 foot;
        layout(location = 9) in vec4 edge;
        uniform vec2 window;
        linear out vec2 at, sheet, pixel;    // at: the place, relative to the quad's middle
        linear out float down;               // 0 at the top, 1 at the foot
        flat out vec4 Numbers, More, Mask, Top, Foot, Edge;
        flat out vec2 half_;
        flat out float maskRound;

        void main() {
            vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
            half_ = middleAndHalf.zw;
            // room for soft edges
            float room = isLetter ? 0. : max(numbers.z, 1.);
            at = (corner * 2. - 1.) * (half_ + room);
            sheet = mix(onSheet.xy, onSheet.zw, corner);
            down = isLetter ? (corner.y - more.x) / max(more.w - more.x, .001) : at.y / max(half_.y, .5) * .5 + .5;
            pixel = middleAndHalf.xy + axes.xy * at.x + axes.zw * at.y;
            Numbers = numbers;
            More = more;
            Mask = mask;
            Top = top;
            Foot = foot;
            Edge = edge;
            maskRound = maskCorner;
            gl_Position = vec4(pixel / window * vec2(2, -2) + vec2(-1, 1), 0, 1);
        }
        """;

    /// <summary>Each shape has its own shader. Without a graphics card, several small shaders are faster than a large one.</summary>
    public static string Fragment(QuadShape shape) => Flat(shape) + Common + shape switch
    {
        QuadShape.Box => Box,
        QuadShape.Letter => Letter,
        QuadShape.Icon => Icon,
        QuadShape.Star => Star,
        QuadShape.Sign => Sign,
        QuadShape.Rays => Rays,
        QuadShape.Arc => Arc,
        QuadShape.Stripes => Stripes,
        QuadShape.Glow => Glow,
        _ => Shine,
    } + End;

    /// <summary>
    /// Without perspective, quads are drawn faster. Only rays need it: they turn and reach far beyond the window, and without a graphics card a
    /// part of them would flicker.
    /// </summary>
    static string Flat(QuadShape shape) => $"#define linear {(shape == QuadShape.Rays ? "smooth" : "noperspective")}\n";

    /// <summary>
    /// cover gives 1 half a pixel inside the edge, .5 on it and 0 half a pixel outside. framed
    /// draws its line inwards: with Numbers.y = 2 it is full at distance -1.5 and gone at -2.5. If
    /// the face is fully transparent, the line's colour is used everywhere, so that its soft inner
    /// side doesn't take on the face's colour. The meaning of Numbers.w and More.x depends on the
    /// shape.
    /// </summary>
    const string Common = """
        uniform sampler2D letters;
        uniform sampler2DArray icons;
        linear in vec2 at, sheet, pixel;
        linear in float down;
        flat in vec4 Numbers, More, Mask, Top, Foot, Edge;
        flat in vec2 half_;
        flat in float maskRound;
        out vec4 color;

        // box, star and sign_ return the distance to the edge, which is negative inside.
        float box(vec2 p, vec2 size, float corner) {
            vec2 q = abs(p) - size + corner;
            return length(max(q, 0.)) + min(max(q.x, q.y), 0.) - corner;
        }
        float star(vec2 p, float radius, float waist) {
            vec2 k1 = vec2(.809016994, -.587785252), k2 = vec2(-k1.x, k1.y);
            p.x = abs(p.x);
            p -= 2. * max(dot(k1, p), 0.) * k1;
            p -= 2. * max(dot(k2, p), 0.) * k2;
            p.x = abs(p.x);
            p.y -= radius;
            vec2 side = waist * vec2(-k1.y, k1.x) - vec2(0, 1);
            float along = clamp(dot(p, side) / dot(side, side), 0., radius);
            return length(p - side * along) * sign(p.y * side.x - p.x * side.y);
        }
        // corners: 1 draws a dot, 2 a bar, 3 to 6 a shape with that many corners, and 7 a sun.
        float sign_(vec2 p, float corners, float radius) {
            if (corners < 1.5) return length(p) - radius * .72;
            if (corners < 2.5) return box(vec2(p.x * .94 - p.y * .34, p.y * .94 + p.x * .34), vec2(radius * .42, radius * .92), radius * .24);
            if (corners < 3.5) p.y += radius * .16;
            float part = 3.14159265 / corners, tip = 3.14159265 / (corners > 6.5 ? 2.9 : 2.);
            float reach = radius * (corners > 6.5 ? .94 : corners < 3.5 ? .98 : .86);
            vec2 a = vec2(cos(part), sin(part)), e = vec2(cos(tip), sin(tip));
            float turn = mod(atan(p.x, p.y), 2. * part) - part;
            p = length(p) * vec2(cos(turn), abs(sin(turn)));
            p -= reach * a;
            p += e * clamp(-dot(p, e), 0., reach * a.y / e.y);
            return length(p) * sign(p.x) - radius * .1;
        }
        float cover(float distance) { return clamp(.5 - distance, 0., 1.); }
        vec4 framed(vec4 face, float distance) {
            float line = Numbers.y > 0. ? clamp(distance + Numbers.y + .5, 0., 1.) * Edge.a : 0.;
            return vec4(mix(face.rgb, Edge.rgb, face.a > 0. ? line : 1.), mix(face.a, 1., line));
        }

        void main() {
            vec4 c = mix(Top, Foot, clamp(down, 0., 1.));
            float away = length(at);

        """;

    /// <summary>
    /// Above 1, Numbers.z blurs the box: with 8, the cover is 1 at 8 pixels inside, .5 on the edge
    /// and 0 at 8 pixels outside. Vertex widens the quad by the same number, so the blur isn't cut
    /// off.
    /// </summary>
    const string Box = """
            float d = box(at, half_, Numbers.x);
            c = framed(c, d);
            c.a *= Numbers.z > 1. ? 1. - smoothstep(-Numbers.z, Numbers.z, d) : cover(d);

        """;

    /// <summary>
    /// The sheet holds distances, with the glyph's edge at .502. The factor turns a sample of 1
    /// into about GlyphField.Reach; Numbers.x then scales it to the size drawn. A larger Numbers.z
    /// moves the edge outwards and makes the letter bolder.
    /// </summary>
    static readonly string Letter = $"""
            const float reach = {GlyphField.Reach * 2 * 255 / 254f:0.000};
            c.a *= clamp((texture(letters, sheet).r - .502) * reach * Numbers.x + Numbers.z + .5, 0., 1.);

        """;

    /// <summary>
    /// The y factor is negative because at.y grows downwards. More.w picks the picture, and More.y
    /// fades it to a bluish grey. With More.z = 0 the quad's colour tints the picture; with 1 only
    /// the picture's outline is left, filled with that colour.
    /// </summary>
    const string Icon = """
            vec4 picture = texture(icons, vec3(at / half_ * vec2(.5, -.5) + .5, More.w));
            float grey = dot(picture.rgb, vec3(.3, .6, .1));
            picture.rgb = mix(picture.rgb, grey * vec3(.62, .67, .8), More.y);
            c = vec4(mix(picture.rgb * c.rgb, c.rgb, More.z), picture.a * c.a);

        """;

    /// <summary>
    /// star points towards positive y, so y is turned over. Subtracting a tenth of the size rounds
    /// the tips and moves them outwards: with a half width of 50 they end at 43 + 5 = 48, still
    /// inside the quad.
    /// </summary>
    const string Star = """
            float d = star(vec2(at.x, -at.y), half_.x * .86, .52) - half_.x * .1;
            c = framed(c, d);
            c.a *= cover(d);

        """;

    /// <summary>
    /// Numbers.w chooses the sign. The radius comes from half_.x alone, so a quad lower than it is
    /// wide would cut the sign off.
    /// </summary>
    const string Sign = """
            float d = sign_(vec2(at.x, -at.y), Numbers.w, half_.x);
            c = framed(c, d);
            c.a *= cover(d);

        """;

    /// <summary>
    /// ray rises and falls between 0 and 1 once per ray. Numbers.w should be whole, or the spacing
    /// is uneven at the left, where atan jumps. More.x is the lit share of the turn. The softness
    /// shrinks outwards, from .9 in the middle to about .07 at 100 pixels, because the rays get
    /// wider there.
    /// </summary>
    const string Rays = """
            float ray = abs(fract(atan(at.y, at.x) / 6.2831853 * Numbers.w) - .5) * 2.;
            float soft = .9 / (1. + away * .12);
            c.a *= smoothstep(1. - More.x - soft, 1. - More.x + soft, ray) * pow(max(1. - away / half_.x, 0.), 1.3);

        """;

    /// <summary>
    /// turn starts at 0 at the top and runs clockwise, with .25 at the right. The end's softness is
    /// measured in pixels along the arc. A full arc skips it, as it would leave a notch at the top,
    /// and step hides an empty arc, which would otherwise leave a faint line there.
    /// </summary>
    const string Arc = """
            float thick = min(Numbers.w, half_.x), d = abs(away - half_.x + thick * .5) - thick * .5;
            float turn = fract(atan(at.x, -at.y) / 6.2831853 + 1.);
            // The arc's end is as smooth as its rim.
            c.a *= cover(d) * (More.x >= 1. ? 1. : clamp((More.x - turn) * 6.2831853 * away + .5, 0., 1.) * step(.0001, More.x));

        """;

    /// <summary>
    /// Stripes and gaps are equally wide, since the edge lies at a quarter of Numbers.w. That
    /// period is measured along x + y: 16 gives stripes that repeat every 11.3 pixels straight
    /// across.
    /// </summary>
    const string Stripes = """
            float stripe = abs(fract((at.x + at.y) / Numbers.w) - .5) * Numbers.w;
            c.a *= cover(box(at, half_, Numbers.x)) * clamp(stripe - Numbers.w * .25 + .5, 0., 1.);

        """;

    /// <summary>
    /// The curve is level at both ends, so neither the middle nor the rim shows a crease.
    /// </summary>
    const string Glow = """
            float near = max(1. - away / half_.x, 0.);
            c.a *= near * near * (3. - 2. * near);

        """;

    /// <summary>
    /// More.x moves a slanted band from left to right. It starts and ends 1.4 half widths from the
    /// middle, which is outside a box at least 2.25 times as wide as high; in a narrower one, part
    /// of the band shows at both ends.
    /// </summary>
    const string Shine = """
            float way = mix(-half_.x * 1.4, half_.x * 1.4, More.x), band = abs(at.x + at.y * .4 - way) / (half_.y * .5);
            c.a *= cover(box(at, half_, Numbers.x)) * smoothstep(1., .2, band);

        """;

    /// <summary>
    /// The mask is compared with pixel, not at, so it stays upright when the quad is turned.
    /// Mask.xy is its middle and Mask.zw its half size, so a quad without limits still needs a
    /// large mask. The colour isn't multiplied by its alpha here.
    /// </summary>
    const string End = """
            c.a *= cover(box(pixel - Mask.xy, Mask.zw, maskRound));
            color = c;
        }
        """;
}
