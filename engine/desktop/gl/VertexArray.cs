namespace Engine.Desktop;

/// <summary>Tells a shader where in the buffers its inputs lie.</summary>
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
    /// Reads an input from the bound array buffer, while this is bound: how many numbers of which type, whether whole numbers
    /// stand for 0 to 1, the bytes from one entry to the next and to the first, and whether it changes with each instance only.
    /// </summary>
    public static void Read(int input, int count, int type, int stride, nint offset, bool isFraction = false, bool isPerInstance = false)
    {
        Gl.EnableVertexAttribArray(input);
        Gl.VertexAttribPointer(input, count, type, (byte)(isFraction ? 1 : 0), stride, offset);
        if (isPerInstance)
            Gl.VertexAttribDivisor(input, 1);
    }

    /// <summary>Forgets it.</summary>
    public void Delete()
    {
        var id = Id;
        Gl.DeleteVertexArrays(1, &id);
    }
}
