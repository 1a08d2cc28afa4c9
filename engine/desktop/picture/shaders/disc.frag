in vec4 shade;
in vec2 onTexture;

out vec4 result;

uniform vec4 material[3]; // colour, (size, half the angle that is drawn)
uniform sampler2D mainTexture;

void main()
{
    vec2 at = (onTexture - 0.5) / max(material[1].x, 0.001);
    result = shade * texture(mainTexture, at + 0.5);
    if (dot(at, at) > 0.25 || abs(atan(at.x, -at.y)) > material[1].y)
        discard;
}
