// lit.vert and lit.frag for a software renderer. All that does not need a texture is worked out per vertex.
out vec3 inShade;
out vec3 fromSun;
out float depth;
#ifdef SHADOWED
out vec3 inShadowMap;
#endif
#ifdef TEXTURED
out vec2 onTexture;
#endif

void main()
{
    vec3 world, facing;
    stand(normal, world, facing);
    facing = normalize(facing);
    gl_Position = toClip * vec4(world, 1.0);
    vec3 fromEye = world - eye.xyz;
    vec3 surface = toLight(color.rgb * material[0].rgb);
    float toward = dot(facing, toSun.xyz);
    vec2 gloss = glossOf(facing, normalize(fromEye), material[2]);
    inShade = surface * (skyLight(facing) + lampLight(facing, world)) + above.rgb * gloss.y + material[1].rgb;
    fromSun = sun.rgb * max(toward, 0.0) * (surface + gloss.x);
    // Unlike the distance, the depth is interpolated correctly over large triangles.
    depth = dot(fromEye, forward.xyz);
#ifdef SHADOWED
    inShadowMap = (toShadow * vec4(world + facing * sun.w, 1.0)).xyz;
#endif
#ifdef TEXTURED
    onTexture = uv + vec2(0.0, material[2].w);
#endif
}
