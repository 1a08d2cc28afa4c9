out vec4 shade;
out vec2 onTexture;

void main()
{
    vec3 world, facing;
    stand(normal, world, facing);
    gl_Position = toClip * vec4(world, 1.0);
    shade = color * material[0];
    onTexture = uv;
}
