using System.Text;

namespace Engine.Desktop;

/// <summary>A linked shader program.</summary>
sealed unsafe class GpuProgram
{
    /// <summary>Compiles and links it. A name is for messages only.</summary>
    public GpuProgram(string name, string vertexSource, string fragmentSource)
    {
        Id = Gl.CreateProgram();
        var vertex = Compile(Gl.VertexShader, name, vertexSource);
        var fragment = Compile(Gl.FragmentShader, name, fragmentSource);
        Gl.AttachShader(Id, vertex);
        Gl.AttachShader(Id, fragment);
        Gl.LinkProgram(Id);
        Gl.DeleteShader(vertex);
        Gl.DeleteShader(fragment);
        int done;
        Gl.GetProgramiv(Id, Gl.LinkStatus, &done);
        if (done == 0)
            throw new InvalidOperationException($"The shader \"{name}\" could not be linked: {ReadLog(Gl.GetProgramInfoLog, Id)}");
    }

    public uint Id { get; }

    public void Use() => Gl.UseProgram(Id);

    /// <summary>The location of a uniform, or −1 if the shader has none of this name. OpenGL ignores values for −1.</summary>
    public int Find(string uniform)
    {
        fixed (byte* name = Encoding.ASCII.GetBytes(uniform + '\0'))
            return Gl.GetUniformLocation(Id, name);
    }

    /// <summary>Assigns a texture uniform its texture unit. One call is enough.</summary>
    public void SetUnit(string uniform, int unit)
    {
        Use();
        Gl.Uniform1i(Find(uniform), unit);
    }

    /// <summary>Assigns a uniform block its binding point. One call is enough.</summary>
    public void SetBlock(string block, int point)
    {
        fixed (byte* name = Encoding.ASCII.GetBytes(block + '\0'))
            if (Gl.GetUniformBlockIndex(Id, name) is var index and >= 0)
                Gl.UniformBlockBinding(Id, index, point);
    }

    static uint Compile(int kind, string name, string source)
    {
        var shader = Gl.CreateShader(kind);
        fixed (byte* text = Encoding.ASCII.GetBytes(source + '\0'))
            Gl.ShaderSource(shader, 1, &text, null);
        Gl.CompileShader(shader);
        int done;
        Gl.GetShaderiv(shader, Gl.CompileStatus, &done);
        return done != 0
            ? shader
            : throw new InvalidOperationException(
                $"The {(kind == Gl.VertexShader ? "vertex" : "fragment")} part of the shader \"{name}\" could not be compiled: {ReadLog(Gl.GetShaderInfoLog, shader)}"
            );
    }

    static string ReadLog(delegate* unmanaged<uint, int, int*, byte*, void> read, uint id)
    {
        const int MaxLength = 4000;
        var text = stackalloc byte[MaxLength];
        int length;
        read(id, MaxLength, &length, text);
        return Encoding.UTF8.GetString(text, length);
    }
}
