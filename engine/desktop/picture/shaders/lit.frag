centroid in vec3 shade;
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

uniform vec4 material[3]; // colour, linear emission, (specular exponent, specular strength, sky reflection, how far the texture has drifted)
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
    return mix(light / 16.0, 1.0, beyondShadowMap(at.xy));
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

    float sunlight = max(dot(normal, toSun.xyz), 0.0);
#ifdef SHADOWED
    sunlight *= sunThatArrives();
#endif
    vec3 light = skyLight(normal) + sun.rgb * sunlight + lampLight(normal, eye.xyz + fromEye);
    vec2 gloss = glossOf(normal, view, material[2]);
    vec3 color = toScreen(surface * light + sun.rgb * (gloss.x * sunlight) + above.rgb * gloss.y + material[1].rgb);
    result = vec4(mix(color, horizon.rgb, fogAt(1.0 / near)) + grain(gl_FragCoord.xy), alpha);
}
