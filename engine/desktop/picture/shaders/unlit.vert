layout(location = 0) in vec3 position;
layout(location = 2) in vec4 color;
layout(location = 3) in vec2 uv;
layout(location = 4) in vec4 joints;
layout(location = 5) in vec4 weights;
layout(location = 6) in vec3 placeX;
layout(location = 7) in vec3 placeY;
layout(location = 8) in vec3 placeZ;
layout(location = 9) in vec3 place;

#ifdef SKINNED
layout(std140) uniform Bones { vec4 bones[3 * MOST_BONES]; };
#endif

out vec4 shade;
out vec2 onTexture;

uniform vec4 material[3];

void main()
{
#ifdef SKINNED
    ivec4 at = ivec4(joints) * 3;
    vec4 point = vec4(position, 1.0);
    vec3 world = vec3(0.0);
    for (int i = 0; i < 4; i++)
        world += weights[i] * vec3(dot(bones[at[i]], point), dot(bones[at[i] + 1], point), dot(bones[at[i] + 2], point));
#else
    vec3 world = position.x * placeX + position.y * placeY + position.z * placeZ + place;
#endif
    gl_Position = toClip * vec4(world, 1.0);
    shade = color * material[0];
    onTexture = uv;
}
