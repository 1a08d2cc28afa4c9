in vec3 shade;
in vec3 facing;
in vec3 fromEye;
#ifdef SHADOWED
in vec3 inShadowMap;
uniform sampler2DShadow shadowMap;
#endif
#ifdef TEXTURED
in vec2 onTexture;
uniform sampler2D mainTexture;
#endif

out vec4 result;

uniform vec4 material[3]; // colour, glow as light, (how small a highlight is, how strong, how much sky is mirrored)
#ifdef SHADOWED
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
#endif

void main()
{
    vec3 normal = normalize(facing);
    float near = inversesqrt(dot(fromEye, fromEye));
    vec3 view = fromEye * near;
    vec3 surface = shade;
    float alpha = material[0].a;
#ifdef TEXTURED
    vec4 texel = texture(mainTexture, onTexture);
    surface *= toLight(texel.rgb);
    alpha *= texel.a;
#endif

    float toward = dot(normal, toSun.xyz);
    float sunlight = max(toward, 0.0);
#ifdef SHADOWED
    sunlight *= sunThatArrives();
#endif
    vec3 light = mix(below.rgb, above.rgb, normal.y * 0.5 + 0.5) + sun.rgb * sunlight;

    // A soft highlight where the sun is mirrored, and the sky in what is seen from aside.
    float head = dot(normal, view);
    float mirrored = max(1.0 - (1.0 - dot(view, toSun.xyz) + 2.0 * head * toward) * material[2].x, 0.0);
    mirrored *= mirrored;
    float edge = 1.0 + head;
    edge *= edge;
    vec3 gloss = sun.rgb * (mirrored * mirrored * sunlight * material[2].y) + above.rgb * (edge * edge * material[2].z);

#ifdef LIGHTS
    for (int i = 0; i < int(fog.z); i++)
    {
        vec3 way = lightPlaces[i].xyz - eye.xyz - fromEye;
        float far = length(way);
        float fade = max(1.0 - far * lightPlaces[i].w, 0.0);
        light += lightColors[i].rgb * (fade * fade * max(dot(normal, way) / far * 0.75 + 0.25, 0.0));
    }
#endif

    vec3 color = toScreen(surface * light + gloss + material[1].rgb);
    float hidden = clamp((1.0 / near - fog.x) * fog.y, 0.0, 1.0) * horizon.w;
    result = vec4(mix(color, horizon.rgb, hidden), alpha);
}
