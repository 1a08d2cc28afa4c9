// The whole sky and some of what lies below the horizon, as a disc around the zenith.
in vec2 place;

out vec4 result;

float random(ivec2 cell)
{
    uint bits = uint(cell.x) * 1597334677u ^ uint(cell.y) * 3812015801u;
    bits = (bits ^ (bits >> 15)) * 2246822519u;
    return float((bits ^ (bits >> 13)) & 0xFFFFFFu) / 16777215.0;
}

float noise(vec2 at)
{
    ivec2 cell = ivec2(floor(at));
    vec2 part = fract(at);
    part *= part * (3.0 - 2.0 * part);
    return mix(mix(random(cell), random(cell + ivec2(1, 0)), part.x), mix(random(cell + ivec2(0, 1)), random(cell + ivec2(1, 1)), part.x), part.y);
}

float cloud(vec2 at)
{
    float sum = 0.0;
    float share = 0.5;
    for (int i = 0; i < 6; i++)
    {
        sum += noise(at) * share;
        at = mat2(1.6, 1.2, -1.2, 1.6) * at + 7.3;
        share *= 0.5;
    }
    // Big shapes with clear edges, as a painter would set them.
    return smoothstep(1.0 - fog.w * 0.85, 1.14 - fog.w * 0.7, sum);
}

void main()
{
    vec2 flat_ = place * SKY_REACH;
    float square = dot(flat_, flat_);
    vec3 way = vec3(2.0 * flat_.x, 1.0 - square, 2.0 * flat_.y) / (1.0 + square);

    vec3 high = mix(horizon.rgb, zenith.rgb, pow(clamp(way.y, 0.0, 1.0), 0.6));
    vec3 color = mix(high, ground.rgb, 1.0 - smoothstep(-0.12, 0.0, way.y));

    float near = max(dot(way, toSun.xyz), 0.0);
    color += sun.rgb * (pow(near, 6.0) * 0.05 + pow(near, 60.0) * 0.12);

    if (way.y > 0.0)
    {
        vec2 at = way.xz / (way.y + 0.18) * 1.1;
        float here = cloud(at);
        float towardSun = cloud(at + normalize(toSun.xz + 0.0001) * 0.12);
        vec3 lit = mix(vec3(0.80, 0.85, 0.92), vec3(1.0, 0.99, 0.96), clamp(1.0 - towardSun * 0.8 + here * 0.25, 0.0, 1.0));
        color = mix(color, mix(horizon.rgb, lit, smoothstep(0.0, 0.25, way.y)), here * smoothstep(0.02, 0.2, way.y) * 0.9);
    }
    result = vec4(color + pow(near, 4000.0), 1.0);
}
