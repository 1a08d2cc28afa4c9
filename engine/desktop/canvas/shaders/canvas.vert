// One instance a quad, laid out as CanvasQuad.
layout(location = 0) in vec4 centerAndRight;
layout(location = 1) in vec4 upTurnKind;
layout(location = 2) in vec4 source;
layout(location = 3) in vec4 corners;
layout(location = 4) in vec4 part;
layout(location = 5) in vec4 clip;
layout(location = 6) in vec4 upperLeft;
layout(location = 7) in vec4 upperRight;
layout(location = 8) in vec4 lowerRight;
layout(location = 9) in vec4 lowerLeft;
layout(location = 10) in vec4 outlineColor;
layout(location = 11) in vec3 outlineBlurSpread;

out vec4 color;
out vec2 place;
out vec2 onPart;
out vec2 onTexture;
flat out float kind;
flat out vec3 hand;
flat out vec4 edge;
flat out vec2 halfSize;
flat out vec4 cornerSizes;
flat out vec4 outline;
flat out vec2 toCaster;

uniform vec2 window;

const float Glyph = 2, Shadow = 3;

// The clip distance to an edge of the visible part. An edge that is the quad's own clips nothing.
float inside(float distance, bool cuts)
{
    return cuts ? distance : 1;
}

void main()
{
    vec2 center = centerAndRight.xy, right = centerAndRight.zw, up = upTurnKind.xy;
    kind = upTurnKind.w;
    halfSize = max(vec2(length(right), length(up)), vec2(0.0001));

    // Room for the edge to fade. Letters get none, because other letters lie beside them on the sheet.
    float room = kind == Glyph ? 0 : outlineBlurSpread.y / 2 + 1;
    vec2 at = (vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2 - 1) * (1 + room / halfSize);
    vec2 pixel = center + right * at.x + up * at.y;
    gl_Position = vec4(pixel / window * 2 - 1, 0, 1);

    place = at * halfSize;
    onPart = at / 2 + 0.5;
    onTexture = mix(source.xw, source.zy, onPart);
    vec4 upper = mix(upperLeft, upperRight, onPart.x), lower = mix(lowerLeft, lowerRight, onPart.x);
    color = mix(lower, upper, onPart.y);

    gl_ClipDistance[0] = pixel.x - clip.x;
    gl_ClipDistance[1] = pixel.y - clip.y;
    gl_ClipDistance[2] = clip.z - pixel.x;
    gl_ClipDistance[3] = clip.w - pixel.y;
    gl_ClipDistance[4] = inside(onPart.x - part.x, part.x > 0);
    gl_ClipDistance[5] = inside(onPart.y - part.y, part.y > 0);
    gl_ClipDistance[6] = inside(part.z - onPart.x, part.z < 1);
    gl_ClipDistance[7] = inside(part.w - onPart.y, part.w < 1);

    float turn = upTurnKind.z;
    hand = vec3(sin(turn * 6.2831853), cos(turn * 6.2831853), turn);
    edge = vec4(outlineBlurSpread, 0);
    cornerSizes = corners;
    outline = outlineColor;
    toCaster = kind == Shadow ? vec2(dot(source.xy, right), dot(source.xy, up)) / halfSize : vec2(0);
}
