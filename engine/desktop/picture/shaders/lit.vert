// The centre of a pixel on a triangle's edge can lie outside the triangle, where the colours of its corners add up to a wrong one.
// Normals do without "centroid", which would leave dots on narrow bevels.
centroid out vec3 shade;
out vec3 facing;
out vec3 fromEye;
#ifdef SHADOWED
out vec3 inShadowMap;
#endif
#ifdef TEXTURED
out vec2 onTexture;
#endif

void main()
{
    vec3 world;
    stand(normal, world, facing);
    facing = normalize(facing);
    gl_Position = toClip * vec4(world, 1.0);
    fromEye = world - eye.xyz;
    shade = toLight(color.rgb * material[0].rgb);
#ifdef SHADOWED
    // A little away from the surface, or it would lie in its own shadow.
    inShadowMap = (toShadow * vec4(world + facing * sun.w, 1.0)).xyz;
#endif
#ifdef TEXTURED
    onTexture = uv + vec2(0.0, material[2].w);
#endif
}
