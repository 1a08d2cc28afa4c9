// What every shader of a view knows of it. Colours here are light, which adds up; a screen shows its square root.
layout(std140) uniform Scene
{
    mat4 toClip;
    mat4 toShadow;
    vec4 eye;
    vec4 right;         // w: width of a pixel, where the picture is 2 wide
    vec4 up;            // w: height of a pixel
    vec4 forward;
    vec4 toSun;         // w: 1 if it casts shadows
    vec4 sun;           // w: metres of one pixel of the shadow map
    vec4 above;
    vec4 below;
    vec4 zenith;        // from here on as on a screen
    vec4 horizon;       // w: how much of a thing fog may hide
    vec4 ground;
    vec4 fog;           // x: where it begins, y: one over the way from there to its end, z: number of lights, w: how much of the sky clouds cover
    vec4 lightPlaces[8]; // w: one over the range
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
