in vec3 direction;

out vec4 result;

void main()
{
    vec3 way = normalize(direction);
    vec3 color = skyColor(way.y);
    float near = max(dot(way, toSun.xyz), 0.0);
    float glow = near * near;
    glow *= glow;
    glow *= glow;
    color += sun.rgb * (glow * 0.08 + pow(near, 400.0) * 0.5);
    result = vec4(color, 1.0);
}
