in vec3 shade;
in vec3 facing;
in vec3 fromEye;
in vec3 inShadowMap;
#ifdef TEXTURED
in vec2 onTexture;
uniform sampler2D mainTexture;
#endif

out vec4 result;

uniform vec4 material[3]; // colour, emission, (roughness, metal)
uniform sampler2DShadow shadowMap;

float sunThatArrives()
{
    vec2 step = vec2(0.75 / textureSize(shadowMap, 0).x);
    vec3 at = inShadowMap;
    float light = texture(shadowMap, at + vec3(-step.x, -step.y * 0.5, 0.0));
    light += texture(shadowMap, at + vec3(step.x * 0.5, -step.y, 0.0));
    light += texture(shadowMap, at + vec3(step.x, step.y * 0.5, 0.0));
    light += texture(shadowMap, at + vec3(-step.x * 0.5, step.y, 0.0));
    // Shadows end softly where the map does.
    vec2 edge = abs(at.xy * 2.0 - 1.0);
    return mix(light * 0.25, 1.0, smoothstep(0.85, 0.95, max(edge.x, edge.y)));
}

void main()
{
    vec3 normal = normalize(facing);
    float distance = length(fromEye);
    vec3 view = fromEye / distance;
    vec3 surface = shade;
    float alpha = material[0].a;
#ifdef TEXTURED
    vec4 texel = texture(mainTexture, onTexture);
    surface *= toLight(texel.rgb);
    alpha *= texel.a;
#endif

    float toward = dot(normal, toSun.xyz);
    float sunlight = max(toward, 0.0);
    if (toSun.w > 0.0)
        sunlight *= sunThatArrives();

    vec3 light = mix(below.rgb, above.rgb, normal.y * 0.5 + 0.5) + sun.rgb * sunlight;

    // A soft highlight of the sun, and the sky in what is seen from aside.
    float smoothness = 1.0 - material[2].x;
    float sharpness = exp2(1.0 + 9.0 * smoothness);
    float highlight = pow(max(dot(normal, normalize(toSun.xyz - view)), 0.0), sharpness) * sunlight * smoothness * (0.3 + sharpness * 0.01);
    float edge = 1.0 + dot(normal, view);
    edge *= edge;
    vec3 gloss = sun.rgb * highlight + above.rgb * (edge * edge * smoothness);

    for (int i = 0; i < int(fog.z); i++)
    {
        vec3 way = lightPlaces[i].xyz - eye.xyz - fromEye;
        float far = length(way);
        float fade = max(1.0 - far * lightPlaces[i].w, 0.0);
        light += lightColors[i].rgb * (fade * fade * max(dot(normal, way) / far * 0.75 + 0.25, 0.0));
    }

    vec3 color = toScreen(surface * light + gloss + material[1].rgb * material[1].rgb);
    float hidden = clamp((distance - fog.x) * fog.y, 0.0, 1.0) * horizon.w;
    result = vec4(mix(color, horizon.rgb, hidden), alpha);
}
