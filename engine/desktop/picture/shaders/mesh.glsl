// Transforms a mesh's vertices to the world, by the matrix of their instance or by bones.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 color;
layout(location = 3) in vec2 uv;
layout(location = 4) in vec4 joints;
layout(location = 5) in vec4 weights;
layout(location = 6) in vec3 placeX;
layout(location = 7) in vec3 placeY;
layout(location = 8) in vec3 placeZ;
layout(location = 9) in vec3 place;
layout(location = 10) in vec3 outward;

uniform vec4 material[3];

#ifdef SKINNED
layout(std140) uniform Bones { vec4 bones[3 * MAX_BONES]; };

void stand(vec3 direction, out vec3 world, out vec3 turned)
{
    ivec4 at = ivec4(joints) * 3;
#ifdef SIMPLE
    // The joints are sorted by weight, and the last two seldom have any.
    float second = weights.y / (weights.x + weights.y);
    vec4 x = mix(bones[at.x], bones[at.y], second);
    vec4 y = mix(bones[at.x + 1], bones[at.y + 1], second);
    vec4 z = mix(bones[at.x + 2], bones[at.y + 2], second);
#else
    vec4 x = bones[at.x] * weights.x + bones[at.y] * weights.y + bones[at.z] * weights.z + bones[at.w] * weights.w;
    vec4 y = bones[at.x + 1] * weights.x + bones[at.y + 1] * weights.y + bones[at.z + 1] * weights.z + bones[at.w + 1] * weights.w;
    vec4 z = bones[at.x + 2] * weights.x + bones[at.y + 2] * weights.y + bones[at.z + 2] * weights.z + bones[at.w + 2] * weights.w;
#endif
    vec4 point = vec4(position, 1.0);
    world = vec3(dot(x, point), dot(y, point), dot(z, point));
    turned = vec3(dot(x.xyz, direction), dot(y.xyz, direction), dot(z.xyz, direction));
}
#else
void stand(vec3 direction, out vec3 world, out vec3 turned)
{
    world = position.x * placeX + position.y * placeY + position.z * placeZ + place;
    // Normals are transformed by the inverse transpose, because a stretched surface turns the other way.
    vec3 shrink = direction / vec3(dot(placeX, placeX), dot(placeY, placeY), dot(placeZ, placeZ));
    turned = shrink.x * placeX + shrink.y * placeY + shrink.z * placeZ;
}
#endif
