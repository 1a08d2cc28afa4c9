in vec3 inShade;
in vec3 fromSun;
in float depth;
#ifdef SHADOWED
in vec3 inShadowMap;
uniform sampler2DShadow shadowMap;
#endif
#ifdef TEXTURED
in vec2 onTexture;
uniform sampler2D mainTexture;
#endif

out vec4 result;

uniform vec4 material[3];

void main()
{
    float arrives = 1.0;
#ifdef SHADOWED
    arrives = mix(texture(shadowMap, inShadowMap), 1.0, beyondShadowMap(inShadowMap.xy));
#endif
    vec3 light = inShade + fromSun * arrives;
    float alpha = material[0].a;
#ifdef TEXTURED
    vec4 texel = texture(mainTexture, onTexture);
    light *= toLight(texel.rgb);
    alpha *= texel.a;
#endif
    result = vec4(mix(toScreen(light), horizon.rgb, fogAt(depth)), alpha);
}
