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

#ifdef SKINNED
layout(std140) uniform Bones { vec4 bones[3 * MOST_BONES]; };
#endif

out vec3 shade;
out vec3 facing;
out vec3 fromEye;
out vec3 inShadowMap;
#ifdef TEXTURED
out vec2 onTexture;
#endif

uniform vec4 material[3];

void main()
{
#ifdef SKINNED
    ivec4 at = ivec4(joints) * 3;
    vec4 x = bones[at.x] * weights.x + bones[at.y] * weights.y + bones[at.z] * weights.z + bones[at.w] * weights.w;
    vec4 y = bones[at.x + 1] * weights.x + bones[at.y + 1] * weights.y + bones[at.z + 1] * weights.z + bones[at.w + 1] * weights.w;
    vec4 z = bones[at.x + 2] * weights.x + bones[at.y + 2] * weights.y + bones[at.z + 2] * weights.z + bones[at.w + 2] * weights.w;
    vec4 point = vec4(position, 1.0);
    vec3 world = vec3(dot(x, point), dot(y, point), dot(z, point));
    facing = vec3(dot(x.xyz, normal), dot(y.xyz, normal), dot(z.xyz, normal));
#else
    vec3 world = position.x * placeX + position.y * placeY + position.z * placeZ + place;
    facing = normal.x * placeX + normal.y * placeY + normal.z * placeZ;
#endif
    gl_Position = toClip * vec4(world, 1.0);
    facing = normalize(facing);
    fromEye = world - eye.xyz;
    shade = toLight(color.rgb * material[0].rgb);
    // A little away from the surface, or it would lie in its own shadow.
    inShadowMap = (toShadow * vec4(world + facing * sun.w, 1.0)).xyz;
#ifdef TEXTURED
    onTexture = uv;
#endif
}
