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

// Leaves dark and middle tones alone and brings what is too bright for a screen gently to white.
vec3 toScreen(vec3 light)
{
    const float knee = 0.6;
    vec3 over = max(light - knee, 0.0) / (1.0 - knee);
    return sqrt(min(light, knee) + (1.0 - knee) * over / (1.0 + over));
}

// Less than one step of a screen's colours, which hides the steps.
float grain(vec2 pixel) { return (fract(52.9829189 * fract(dot(pixel, vec2(0.06711056, 0.00583715)))) - 0.5) / 255.0; }
