// The uniforms that all shaders of a view share. Colours are linear; the output is their square root.
layout(std140) uniform Scene
{
    mat4 toClip;
    mat4 toShadow;
    vec4 eye;
    vec4 right;         // w: width of a pixel in clip space
    vec4 up;            // w: height of a pixel
    vec4 forward;
    vec4 toSun;         // w: 1 if it casts shadows
    vec4 sun;           // w: size of a shadow map texel in metres
    vec4 above;
    vec4 below;
    vec4 zenith;        // this and the following sky colours are gamma-encoded
    vec4 horizon;       // w: maximum fog density
    vec4 ground;
    vec4 fog;           // x: start distance, y: 1 / (end - start), z: number of lights, w: cloud cover
    vec4 lightPlaces[8]; // w: 1 / range
    vec4 lightColors[8];
};

// How far beyond the horizon the picture of the sky reaches; 1 is the horizon.
const float SKY_REACH = 1.5;

vec3 toLight(vec3 color) { return color * color; }

// Tone mapping: leaves dark and middle tones alone and compresses brighter ones towards white.
vec3 toScreen(vec3 light)
{
    const float knee = 0.6;
    vec3 over = max(light - knee, 0.0) / (1.0 - knee);
    return sqrt(min(light, knee) + (1.0 - knee) * over / (1.0 + over));
}

// Noise of less than one step of the screen's colours, which hides the steps of soft gradients.
float grain(vec2 pixel) { return (fract(52.9829189 * fract(dot(pixel, vec2(0.06711056, 0.00583715)))) - 0.5) / 255.0; }

// Ambient light. The side towards the sun gets more, as if from bright walls, so that the sides of a body differ in the shade.
vec3 skyLight(vec3 facing) { return mix(below.rgb, above.rgb, facing.y * 0.5 + 0.5) * (1.0 + 0.25 * dot(facing, toSun.xyz)); }

// The light of the point lights on a surface.
vec3 lampLight(vec3 facing, vec3 world)
{
    vec3 light = vec3(0.0);
#ifdef LIGHTS
    for (int i = 0; i < int(fog.z); i++)
    {
        vec3 way = lightPlaces[i].xyz - world;
        float far = length(way);
        float fade = max(1.0 - far * lightPlaces[i].w, 0.0);
        light += lightColors[i].rgb * (fade * fade * max(dot(facing, way) / far * 0.75 + 0.25, 0.0));
    }
#endif
    return light;
}

// x: the sun's specular highlight; y: how much of the sky a surface reflects at this viewing angle.
vec2 glossOf(vec3 facing, vec3 view, vec4 finish)
{
    float head = dot(facing, view);
    float mirrored = max(1.0 - (1.0 - dot(view, toSun.xyz) + 2.0 * head * dot(facing, toSun.xyz)) * finish.x, 0.0);
    vec2 gloss = vec2(mirrored, 1.0 + head);
    gloss *= gloss;
    return gloss * gloss * finish.yz;
}

// How much of a thing at a distance the fog hides.
float fogAt(float distance) { return clamp((distance - fog.x) * fog.y, 0.0, 1.0) * horizon.w; }

// Rises from 0 to 1 at the edge of the shadow map, so that shadows end softly.
float beyondShadowMap(vec2 at)
{
    vec2 edge = abs(at * 2.0 - 1.0);
    return smoothstep(0.85, 0.95, max(edge.x, edge.y));
}
