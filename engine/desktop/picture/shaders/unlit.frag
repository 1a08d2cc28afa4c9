in vec4 shade;
in vec2 onTexture;

out vec4 result;

uniform sampler2D mainTexture;

void main()
{
    result = shade * texture(mainTexture, onTexture);
}
