in vec4 color;
in vec2 place;
in vec2 onPart;
in vec2 onTexture;
flat in float kind;
flat in vec3 hand;
flat in vec4 edge;
flat in vec2 halfSize;
flat in vec4 cornerSizes;
flat in vec4 outline;
flat in vec2 toCaster;

out vec4 result;

uniform sampler2D glyphs;
uniform vec4 _Color;

#ifdef TEXTURED
uniform sampler2D mainTexture;
#endif

#ifdef GRADIENT
uniform vec4 _ColorFrom;
uniform vec4 _ColorTo;
#endif

#ifdef HOLE
uniform vec4 _AimRadius;
uniform vec4 _SizeX;
uniform vec4 _SizeY;
#endif

const float Textured = 1, Glyph = 2, Shadow = 3;

// Pixels from a point to the shape's edge, negative inside. Corners are rounded if positive and cut if negative.
float distanceAt(vec2 at)
{
    float corner = at.y > 0 ? at.x > 0 ? cornerSizes.y : cornerSizes.x : at.x > 0 ? cornerSizes.z : cornerSizes.w;
    float radius = max(corner, 0);
    vec2 beyond = abs(at) - halfSize + radius;
    float distance = min(max(beyond.x, beyond.y), 0) + length(max(beyond, 0)) - radius;
    float cut = (abs(at.x) + abs(at.y) - halfSize.x - halfSize.y - corner) * 0.70711;
    return corner < 0 ? max(distance, cut) : distance;
}

// Premultiplies a colour with its alpha.
vec4 multiplied(vec4 straight)
{
    return vec4(straight.rgb * straight.a, straight.a);
}

void main()
{
    float outlineWidth = edge.x, blur = edge.y, spread = edge.z;
    float letter = texture(glyphs, onTexture).r;
    float distance = kind == Glyph ? (0.5 - letter) * spread - outlineWidth : distanceAt(place);

    vec4 straight = clamp(color, 0, 1) * _Color;
#ifdef GRADIENT
    straight *= mix(_ColorTo, _ColorFrom, clamp(onPart.y, 0, 1));
#endif
    vec4 light = multiplied(straight);
#ifdef TEXTURED
    vec4 texel = texture(mainTexture, onTexture);
#ifndef RENDERED
    // Render textures are premultiplied already.
    texel = multiplied(texel);
#endif
    if (kind == Textured)
        light *= texel;
#endif
    if (outlineWidth > 0 && kind < Glyph)
    {
        // Through a transparent outline one sees the shape's own colour, not what lies behind the shape.
        vec4 line = multiplied(outline);
        light = mix(line + light * (1 - line.a), light, clamp(0.5 - distance - outlineWidth, 0, 1));
    }

    float covered = clamp(0.5 - distance / max(1, blur), 0, 1);
    if (blur > 1)
        covered = covered * covered * (3 - 2 * covered);
    // The shadow is left out behind the shape that casts it, which may be transparent.
    if (kind == Shadow)
        covered *= clamp(0.5 + distanceAt(place - toCaster), 0, 1);
    // A radial fill: right of the vertical and before the clock's hand. Beyond half a turn, one of the two is enough.
    bool isRight = place.x >= 0, isBefore = place.x * hand.y <= place.y * hand.x;
    if (hand.z < 1 && !(hand.z > 0.5 ? isRight || isBefore : isRight && isBefore))
        covered = 0;
#ifdef HOLE
    // Inside the hole it gets darker towards the rim. The radius has the unit of _SizeX and _SizeY.
    float toRim = length((onPart - 0.5) * vec2(_SizeX.x, _SizeY.x)) / max(_AimRadius.x, 0.0001);
    covered *= toRim < 1 ? pow(toRim, 16) * 0.75 : clamp(0.75 + (toRim - 1) * 40, 0, 1);
#endif
    result = light * covered;
    // Noise of less than one step of the screen's colours, which keeps soft gradients from showing bands.
    result.rgb += (fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) - 0.5) / 255 * result.a;
}
