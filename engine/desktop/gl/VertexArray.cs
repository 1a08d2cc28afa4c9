namespace Engine.Desktop;

/// <summary>A vertex array object, which describes the layout of vertex attributes.</summary>
sealed unsafe class VertexArray
{
    public VertexArray()
    {
        uint id;
        Gl.GenVertexArrays(1, &id);
        Id = id;
    }

    public uint Id { get; }

    public void Bind() => Gl.BindVertexArray(Id);

    /// <summary>
    /// Declares a vertex attribute in the bound array buffer: its component count, type, normalisation, stride, offset and whether it is
    /// per instance.
    /// </summary>
    public static void Read(int input, int count, int type, int stride, nint offset, bool isFraction = false, bool isPerInstance = false)
    {
        Gl.EnableVertexAttribArray(input);
        Gl.VertexAttribPointer(input, count, type, (byte)(isFraction ? 1 : 0), stride, offset);
        if (isPerInstance)
            Gl.VertexAttribDivisor(input, 1);
    }

    /// <summary>Deletes the vertex array.</summary>
    public void Delete()
    {
        var id = Id;
        Gl.DeleteVertexArrays(1, &id);
    }
}
