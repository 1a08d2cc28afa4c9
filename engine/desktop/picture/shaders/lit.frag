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

uniform vec4 material[3]; // colour, linear emission, (specular exponent, specular strength, sky reflection)
#ifdef SHADOWED
// The share of the sun that arrives, smooth over three pixels of the shadow map.
float sunThatArrives()
{
    vec3 at = inShadowMap;
    float pixel = 1.0 / textureSize(shadowMap, 0).x;
    vec2 place = at.xy / pixel;
    vec2 corner = floor(place + 0.5);
    vec2 part = place + 0.5 - corner;
    vec2 near = 3.0 - 2.0 * part;
    vec2 far = 1.0 + 2.0 * part;
    vec4 offsets = vec4((2.0 - part) / near - 1.5, part / far + 0.5) * pixel;
    corner *= pixel;
    float light = near.x * near.y * texture(shadowMap, vec3(corner + offsets.xy, at.z));
    light += far.x * near.y * texture(shadowMap, vec3(corner + offsets.zy, at.z));
    light += near.x * far.y * texture(shadowMap, vec3(corner + offsets.xw, at.z));
    light += far.x * far.y * texture(shadowMap, vec3(corner + offsets.zw, at.z));
    // Shadows end softly where the map does.
    vec2 edge = abs(at.xy * 2.0 - 1.0);
    return mix(light / 16.0, 1.0, smoothstep(0.85, 0.95, max(edge.x, edge.y)));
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
    // Bright walls around send some of the sun back, so that no two sides of a body look the same in the shade.
    vec3 light = mix(below.rgb, above.rgb, normal.y * 0.5 + 0.5) * (1.0 + 0.25 * toward) + sun.rgb * sunlight;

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
    result = vec4(mix(color, horizon.rgb, hidden) + grain(gl_FragCoord.xy), alpha);
}
