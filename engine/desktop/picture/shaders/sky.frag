in vec3 direction;

out vec4 result;

uniform sampler2D mainTexture;

void main()
{
    vec3 way = normalize(direction);
    vec2 place = way.xz / max(way.y + 1.0, 0.0001) / SKY_REACH;
    result = vec4(texture(mainTexture, place * 0.5 + 0.5).rgb + grain(gl_FragCoord.xy), 1.0);
}
