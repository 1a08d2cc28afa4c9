// Draws the mesh again, grown by some pixels and with only its back faces, which leaves an outline.
out vec4 shade;

void main()
{
    vec3 world, away;
    stand(outward, world, away);
    gl_Position = toClip * vec4(world, 1.0);
    vec2 aside = (toClip * vec4(away, 0.0)).xy / vec2(right.w, up.w);
    gl_Position.xy += normalize(aside + 0.00001) * material[1].x * vec2(right.w, up.w) * gl_Position.w;
    shade = material[0];
}
