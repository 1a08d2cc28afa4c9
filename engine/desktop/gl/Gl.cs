/*
 * Offers the driver's OpenGL functions as raw function pointers, along with the constants they
 * take. The first use of a pointer fills all of them in one go: every initialiser passes its
 * field's name to Find, which puts "gl" in front and asks GlDriver.Find for the address. A single
 * missing function therefore makes the whole class unusable, with a TypeInitializationException
 * around the cause. A replacement for GlDriver.Find has to be set before that moment. IsSoftware
 * and MaxAnisotropy are queries built on the pointers, so they too need a current context.
 */
namespace Engine.Desktop;

/// <summary>
/// OpenGL 3.3 as the driver offers it, under its own names. Usable once a window is open, on the thread that opened it.
/// </summary>
static unsafe class Gl
{
    // An explicit static constructor delays the look-up of the functions until the first call, when there is a window.
    static Gl() { }

    /// <summary>
    /// The values are laid down by the OpenGL standard. Being constants, they are compiled into the
    /// callers, so using one does not start the look-up of the functions.
    /// </summary>
    public const int ColorBufferBit = 0x4000,
        DepthBufferBit = 0x100,
        DepthTest = 0xB71,
        CullFaces = 0xB44,
        Blend = 0xBE2,
        ScissorTest = 0xC11,
        PolygonOffsetFill = 0x8037,
        LessOrEqual = 0x203,
        Front = 0x404,
        Back = 0x405,
        Clockwise = 0x900,
        CounterClockwise = 0x901,
        Zero = 0,
        One = 1,
        SourceAlpha = 0x302,
        OneMinusSourceAlpha = 0x303,
        Triangles = 4,
        TriangleStrip = 5,
        UnsignedByte = 0x1401,
        UnsignedShort = 0x1403,
        Byte = 0x1400,
        UnsignedInt = 0x1405,
        Float = 0x1406,
        ArrayBuffer = 0x8892,
        ElementArrayBuffer = 0x8893,
        UniformBuffer = 0x8A11,
        StaticDraw = 0x88E4,
        StreamDraw = 0x88E0,
        VertexShader = 0x8B31,
        FragmentShader = 0x8B30,
        CompileStatus = 0x8B81,
        LinkStatus = 0x8B82,
        ClipDistance0 = 0x3000,
        Texture2D = 0xDE1,
        Texture0 = 0x84C0,
        TextureMinFilter = 0x2801,
        TextureMagFilter = 0x2800,
        TextureMaxAnisotropy = 0x84FE,
        MaxTextureMaxAnisotropy = 0x84FF,
        TextureWrapS = 0x2802,
        TextureWrapT = 0x2803,
        TextureCompareMode = 0x884C,
        CompareRefToTexture = 0x884E,
        Nearest = 0x2600,
        Linear = 0x2601,
        LinearMipmapNearest = 0x2701,
        LinearMipmapLinear = 0x2703,
        Repeat = 0x2901,
        ClampToEdge = 0x812F,
        Red = 0x1903,
        Rgba = 0x1908,
        R8 = 0x8229,
        Rgba8 = 0x8058,
        DepthComponent = 0x1902,
        DepthComponent16 = 0x81A5,
        DepthComponent24 = 0x81A6,
        UnpackAlignment = 0xCF5,
        PackAlignment = 0xD05,
        Framebuffer = 0x8D40,
        ReadFramebuffer = 0x8CA8,
        DrawFramebuffer = 0x8CA9,
        Renderbuffer = 0x8D41,
        ColorAttachment0 = 0x8CE0,
        DepthAttachment = 0x8D00,
        Renderer = 0x1F01,
        Extensions = 0x1F03,
        NumExtensions = 0x821D,
        MaxSamples = 0x8D57;

    /// <summary>
    /// The field's name is the look-up key, so renaming a field breaks it at run time. The compiler
    /// cannot check a signature against the driver either: int stands for enums and sizes, uint for
    /// object names, byte for booleans and nint for byte sizes and offsets.
    /// </summary>
    public static readonly delegate* unmanaged<int, void> Enable = (delegate* unmanaged<int, void>)Find(nameof(Enable));
    public static readonly delegate* unmanaged<int, void> Disable = (delegate* unmanaged<int, void>)Find(nameof(Disable));
    /// <summary>
    /// Obeys the scissor box and the depth mask, but not the viewport. With DepthMask at 0,
    /// clearing DepthBufferBit leaves the depth as it was.
    /// </summary>
    public static readonly delegate* unmanaged<int, void> Clear = (delegate* unmanaged<int, void>)Find(nameof(Clear));
    public static readonly delegate* unmanaged<float, float, float, float, void> ClearColor = (delegate* unmanaged<
        float,
        float,
        float,
        float,
        void>)Find(nameof(ClearColor));
    /// <summary>
    /// Takes x, y, width and height in pixels, counted from the lower left corner, as does Scissor.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, int, void> Viewport = (delegate* unmanaged<int, int, int, int, void>)Find(
        nameof(Viewport)
    );
    /// <summary>
    /// Has an effect only while ScissorTest is enabled.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, int, void> Scissor = (delegate* unmanaged<int, int, int, int, void>)Find(
        nameof(Scissor)
    );
    public static readonly delegate* unmanaged<int, void> DepthFunc = (delegate* unmanaged<int, void>)Find(nameof(DepthFunc));
    public static readonly delegate* unmanaged<byte, void> DepthMask = (delegate* unmanaged<byte, void>)Find(nameof(DepthMask));
    /// <summary>
    /// Chooses which side to drop, and matters only while CullFaces is enabled. That constant has a
    /// name of its own because a class cannot have two members called CullFace.
    /// </summary>
    public static readonly delegate* unmanaged<int, void> CullFace = (delegate* unmanaged<int, void>)Find(nameof(CullFace));
    public static readonly delegate* unmanaged<int, void> FrontFace = (delegate* unmanaged<int, void>)Find(nameof(FrontFace));
    /// <summary>
    /// The order is source colour, target colour, source alpha, target alpha. With SourceAlpha and
    /// OneMinusSourceAlpha, a colour of alpha 0.25 counts a quarter and the one beneath it three
    /// quarters.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, int, void> BlendFuncSeparate = (delegate* unmanaged<
        int,
        int,
        int,
        int,
        void>)Find(nameof(BlendFuncSeparate));
    /// <summary>
    /// Takes a factor for the slope of the surface and a number of smallest depth steps, in that
    /// order. Works on filled triangles while PolygonOffsetFill is enabled.
    /// </summary>
    public static readonly delegate* unmanaged<float, float, void> PolygonOffset = (delegate* unmanaged<float, float, void>)Find(
        nameof(PolygonOffset)
    );
    public static readonly delegate* unmanaged<void> Flush = (delegate* unmanaged<void>)Find(nameof(Flush));
    /// <summary>
    /// Rows of pixels are taken to start at multiples of 4 bytes unless told otherwise. A
    /// one-byte-per-pixel image 5 wide would be read as 8 bytes a row, so tightly packed rows need
    /// UnpackAlignment or PackAlignment set to 1.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, void> PixelStorei = (delegate* unmanaged<int, int, void>)Find(nameof(PixelStorei));
    /// <summary>
    /// Takes x, y, width, height, format and type, and writes the bottom row first. Without a pixel
    /// buffer bound, it waits until the drawing before it is done.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, int, int, int, void*, void> ReadPixels = (delegate* unmanaged<
        int,
        int,
        int,
        int,
        int,
        int,
        void*,
        void>)Find(nameof(ReadPixels));
    /// <summary>
    /// The text ends in a zero byte and belongs to the driver, so callers copy it and must not free
    /// it.
    /// </summary>
    public static readonly delegate* unmanaged<int, sbyte*> GetString = (delegate* unmanaged<int, sbyte*>)Find(nameof(GetString));
    public static readonly delegate* unmanaged<int, int*, void> GetIntegerv = (delegate* unmanaged<int, int*, void>)Find(
        nameof(GetIntegerv)
    );

    /// <summary>
    /// A core profile no longer gives the extensions as one string. They are read one at a time,
    /// with an index from 0 to NumExtensions - 1.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, sbyte*> GetStringi = (delegate* unmanaged<int, int, sbyte*>)Find(
        nameof(GetStringi)
    );

    /// <summary>
    /// Writes as many names as the first argument says, so the pointer needs room for them. The
    /// name 0 is not handed out; it means no object, and the delete functions pass over it.
    /// </summary>
    public static readonly delegate* unmanaged<int, uint*, void> GenBuffers = (delegate* unmanaged<int, uint*, void>)Find(
        nameof(GenBuffers)
    );
    public static readonly delegate* unmanaged<int, uint*, void> DeleteBuffers = (delegate* unmanaged<int, uint*, void>)Find(
        nameof(DeleteBuffers)
    );
    /// <summary>
    /// A binding to ElementArrayBuffer is stored in the bound vertex array, one to ArrayBuffer is
    /// not. Binding an index buffer while the wrong vertex array is bound changes that array.
    /// </summary>
    public static readonly delegate* unmanaged<int, uint, void> BindBuffer = (delegate* unmanaged<int, uint, void>)Find(nameof(BindBuffer));
    /// <summary>
    /// Takes the size in bytes and makes new storage, dropping the old. A null pointer leaves the
    /// contents undefined, to be filled by BufferSubData.
    /// </summary>
    public static readonly delegate* unmanaged<int, nint, void*, int, void> BufferData = (delegate* unmanaged<
        int,
        nint,
        void*,
        int,
        void>)Find(nameof(BufferData));
    /// <summary>
    /// Takes the offset before the size, both in bytes. The range must lie within the storage that
    /// BufferData made, which does not grow.
    /// </summary>
    public static readonly delegate* unmanaged<int, nint, nint, void*, void> BufferSubData = (delegate* unmanaged<
        int,
        nint,
        nint,
        void*,
        void>)Find(nameof(BufferSubData));
    /// <summary>
    /// Ties part of a buffer to a numbered binding point, the same number that UniformBlockBinding
    /// gives a block. For uniform buffers the offset must be a multiple of the driver's alignment.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, uint, nint, nint, void> BindBufferRange = (delegate* unmanaged<
        int,
        int,
        uint,
        nint,
        nint,
        void>)Find(nameof(BindBufferRange));

    public static readonly delegate* unmanaged<int, uint*, void> GenVertexArrays = (delegate* unmanaged<int, uint*, void>)Find(
        nameof(GenVertexArrays)
    );
    public static readonly delegate* unmanaged<int, uint*, void> DeleteVertexArrays = (delegate* unmanaged<int, uint*, void>)Find(
        nameof(DeleteVertexArrays)
    );
    /// <summary>
    /// A core profile draws nothing without a vertex array bound, even if the shader takes no
    /// attributes.
    /// </summary>
    public static readonly delegate* unmanaged<uint, void> BindVertexArray = (delegate* unmanaged<uint, void>)Find(nameof(BindVertexArray));
    public static readonly delegate* unmanaged<int, void> EnableVertexAttribArray = (delegate* unmanaged<int, void>)Find(
        nameof(EnableVertexAttribArray)
    );
    /// <summary>
    /// Takes index, components, type, normalised, stride and offset, and remembers the buffer bound
    /// to ArrayBuffer at the time of the call, so that has to be bound first. With normalised at 1,
    /// an unsigned byte of 255 reaches the shader as 1.0.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, byte, int, nint, void> VertexAttribPointer = (delegate* unmanaged<
        int,
        int,
        int,
        byte,
        int,
        nint,
        void>)Find(nameof(VertexAttribPointer));
    /// <summary>
    /// A divisor of 0 advances the attribute with each vertex, 1 with each instance.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, void> VertexAttribDivisor = (delegate* unmanaged<int, int, void>)Find(
        nameof(VertexAttribDivisor)
    );

    public static readonly delegate* unmanaged<int, uint> CreateShader = (delegate* unmanaged<int, uint>)Find(nameof(CreateShader));
    /// <summary>
    /// The driver copies the text, so the memory may go after the call. With null for the lengths,
    /// the strings must end in a zero byte.
    /// </summary>
    public static readonly delegate* unmanaged<uint, int, byte**, int*, void> ShaderSource = (delegate* unmanaged<
        uint,
        int,
        byte**,
        int*,
        void>)Find(nameof(ShaderSource));
    /// <summary>
    /// Reports no failure itself. The outcome is read through GetShaderiv with CompileStatus, and
    /// the reason through GetShaderInfoLog; LinkProgram works likewise with LinkStatus.
    /// </summary>
    public static readonly delegate* unmanaged<uint, void> CompileShader = (delegate* unmanaged<uint, void>)Find(nameof(CompileShader));
    public static readonly delegate* unmanaged<uint, int, int*, void> GetShaderiv = (delegate* unmanaged<uint, int, int*, void>)Find(
        nameof(GetShaderiv)
    );
    public static readonly delegate* unmanaged<uint, int, int*, byte*, void> GetShaderInfoLog = (delegate* unmanaged<
        uint,
        int,
        int*,
        byte*,
        void>)Find(nameof(GetShaderInfoLog));
    /// <summary>
    /// A shader that is still attached to a program is merely marked, and goes once no program
    /// holds it.
    /// </summary>
    public static readonly delegate* unmanaged<uint, void> DeleteShader = (delegate* unmanaged<uint, void>)Find(nameof(DeleteShader));
    public static readonly delegate* unmanaged<uint> CreateProgram = (delegate* unmanaged<uint>)Find(nameof(CreateProgram));
    public static readonly delegate* unmanaged<uint, uint, void> AttachShader = (delegate* unmanaged<uint, uint, void>)Find(
        nameof(AttachShader)
    );
    public static readonly delegate* unmanaged<uint, void> LinkProgram = (delegate* unmanaged<uint, void>)Find(nameof(LinkProgram));
    public static readonly delegate* unmanaged<uint, int, int*, void> GetProgramiv = (delegate* unmanaged<uint, int, int*, void>)Find(
        nameof(GetProgramiv)
    );
    public static readonly delegate* unmanaged<uint, int, int*, byte*, void> GetProgramInfoLog = (delegate* unmanaged<
        uint,
        int,
        int*,
        byte*,
        void>)Find(nameof(GetProgramInfoLog));
    public static readonly delegate* unmanaged<uint, void> UseProgram = (delegate* unmanaged<uint, void>)Find(nameof(UseProgram));
    /// <summary>
    /// Ask after linking, since linking assigns the locations. A name that is absent or was
    /// optimised away gives -1, which the Uniform functions silently ignore.
    /// </summary>
    public static readonly delegate* unmanaged<uint, byte*, int> GetUniformLocation = (delegate* unmanaged<uint, byte*, int>)Find(
        nameof(GetUniformLocation)
    );
    /// <summary>
    /// An unknown block gives 0xFFFFFFFF, which is -1 in this signature. Unlike a location of -1,
    /// it is an error to pass it on to UniformBlockBinding.
    /// </summary>
    public static readonly delegate* unmanaged<uint, byte*, int> GetUniformBlockIndex = (delegate* unmanaged<uint, byte*, int>)Find(
        nameof(GetUniformBlockIndex)
    );
    public static readonly delegate* unmanaged<uint, int, int, void> UniformBlockBinding = (delegate* unmanaged<uint, int, int, void>)Find(
        nameof(UniformBlockBinding)
    );
    /// <summary>
    /// Sets a value in the program in use, so UseProgram comes first. A sampler takes the number of
    /// its texture unit, such as 2, not Texture0 + 2.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, void> Uniform1i = (delegate* unmanaged<int, int, void>)Find(nameof(Uniform1i));
    public static readonly delegate* unmanaged<int, float, float, void> Uniform2f = (delegate* unmanaged<int, float, float, void>)Find(
        nameof(Uniform2f)
    );
    /// <summary>
    /// The second argument counts vectors, not floats: 3 reads 12 floats.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, float*, void> Uniform4fv = (delegate* unmanaged<int, int, float*, void>)Find(
        nameof(Uniform4fv)
    );

    public static readonly delegate* unmanaged<int, uint*, void> GenTextures = (delegate* unmanaged<int, uint*, void>)Find(
        nameof(GenTextures)
    );
    public static readonly delegate* unmanaged<int, uint*, void> DeleteTextures = (delegate* unmanaged<int, uint*, void>)Find(
        nameof(DeleteTextures)
    );
    /// <summary>
    /// Takes Texture0 plus the unit, so unit 2 is 0x84C2. Later calls of BindTexture apply to that
    /// unit.
    /// </summary>
    public static readonly delegate* unmanaged<int, void> ActiveTexture = (delegate* unmanaged<int, void>)Find(nameof(ActiveTexture));
    public static readonly delegate* unmanaged<int, uint, void> BindTexture = (delegate* unmanaged<int, uint, void>)Find(
        nameof(BindTexture)
    );
    /// <summary>
    /// Takes target, level, internal format, width, height, border, format, type and pixels. The
    /// border must be 0, and null pixels reserve the storage without filling it.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void> TexImage2D = (delegate* unmanaged<
        int,
        int,
        int,
        int,
        int,
        int,
        int,
        int,
        void*,
        void>)Find(nameof(TexImage2D));
    /// <summary>
    /// The arguments differ from TexImage2D in the middle: after the level come x, y, width and
    /// height, and there is no internal format or border.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void> TexSubImage2D = (delegate* unmanaged<
        int,
        int,
        int,
        int,
        int,
        int,
        int,
        int,
        void*,
        void>)Find(nameof(TexSubImage2D));
    /// <summary>
    /// The default TextureMinFilter uses mipmaps. A texture with just its first level is incomplete
    /// until the filter is set to Nearest or Linear.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, void> TexParameteri = (delegate* unmanaged<int, int, int, void>)Find(
        nameof(TexParameteri)
    );
    public static readonly delegate* unmanaged<int, void> GenerateMipmap = (delegate* unmanaged<int, void>)Find(nameof(GenerateMipmap));

    public static readonly delegate* unmanaged<int, uint*, void> GenFramebuffers = (delegate* unmanaged<int, uint*, void>)Find(
        nameof(GenFramebuffers)
    );
    public static readonly delegate* unmanaged<int, uint*, void> DeleteFramebuffers = (delegate* unmanaged<int, uint*, void>)Find(
        nameof(DeleteFramebuffers)
    );
    /// <summary>
    /// Framebuffer binds for both reading and drawing; ReadFramebuffer and DrawFramebuffer bind one
    /// side, as a blit between two needs. The name 0 is the window's own.
    /// </summary>
    public static readonly delegate* unmanaged<int, uint, void> BindFramebuffer = (delegate* unmanaged<int, uint, void>)Find(
        nameof(BindFramebuffer)
    );
    public static readonly delegate* unmanaged<int, int, int, uint, int, void> FramebufferTexture2D = (delegate* unmanaged<
        int,
        int,
        int,
        uint,
        int,
        void>)Find(nameof(FramebufferTexture2D));
    public static readonly delegate* unmanaged<int, int, int, uint, void> FramebufferRenderbuffer = (delegate* unmanaged<
        int,
        int,
        int,
        uint,
        void>)Find(nameof(FramebufferRenderbuffer));
    /// <summary>
    /// Takes two opposite corners of the source and of the target rather than sizes, then the
    /// buffer bits and the filter. Depth can be copied with Nearest only. Copying from a
    /// multisampled framebuffer to a plain one resolves the samples.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void> BlitFramebuffer =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void>)Find(nameof(BlitFramebuffer));
    /// <summary>
    /// Zero doubles as "none" here and for ReadBuffer, as a framebuffer with depth alone needs.
    /// </summary>
    public static readonly delegate* unmanaged<int, void> DrawBuffer = (delegate* unmanaged<int, void>)Find(nameof(DrawBuffer));
    public static readonly delegate* unmanaged<int, void> ReadBuffer = (delegate* unmanaged<int, void>)Find(nameof(ReadBuffer));
    public static readonly delegate* unmanaged<int, uint*, void> GenRenderbuffers = (delegate* unmanaged<int, uint*, void>)Find(
        nameof(GenRenderbuffers)
    );
    public static readonly delegate* unmanaged<int, uint*, void> DeleteRenderbuffers = (delegate* unmanaged<int, uint*, void>)Find(
        nameof(DeleteRenderbuffers)
    );
    public static readonly delegate* unmanaged<int, uint, void> BindRenderbuffer = (delegate* unmanaged<int, uint, void>)Find(
        nameof(BindRenderbuffer)
    );
    /// <summary>
    /// Takes target, samples, format, width and height. The driver refuses more samples than
    /// MaxSamples.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, int, int, void> RenderbufferStorageMultisample = (delegate* unmanaged<
        int,
        int,
        int,
        int,
        int,
        void>)Find(nameof(RenderbufferStorageMultisample));

    public static readonly delegate* unmanaged<int, int, int, void> DrawArrays = (delegate* unmanaged<int, int, int, void>)Find(
        nameof(DrawArrays)
    );
    public static readonly delegate* unmanaged<int, int, int, int, void> DrawArraysInstanced = (delegate* unmanaged<
        int,
        int,
        int,
        int,
        void>)Find(nameof(DrawArraysInstanced));
    /// <summary>
    /// The nint is an offset in bytes into the bound index buffer, not an index: starting at the
    /// sixth UnsignedShort index after the first means 12.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, nint, int, void> DrawElementsInstanced = (delegate* unmanaged<
        int,
        int,
        int,
        nint,
        int,
        void>)Find(nameof(DrawElementsInstanced));

    /// <summary>True if the processor draws in place of a graphics card.</summary>
    public static bool IsSoftware =>
        Array.Exists(["llvmpipe", "softpipe", "Software", "Basic Render"], new string(GetString(Renderer)).Contains);

    /// <summary>The most samples that anisotropic filtering can take; 1 if the driver lacks it.</summary>
    public static int MaxAnisotropy
    {
        // Goes through the driver's extension list anew on each read, so a caller that needs the
        // value often should keep it. The comparison leaves out the prefix, so the EXT and the ARB
        // form of the extension both match.
        get
        {
            int count;
            GetIntegerv(NumExtensions, &count);
            for (var i = 0; i < count; i++)
                if (new string(GetStringi(Extensions, i)).EndsWith("_texture_filter_anisotropic", StringComparison.Ordinal))
                {
                    int most;
                    // Asked only once the extension is found, because a driver without it answers
                    // with an error and leaves the variable unwritten.
                    GetIntegerv(MaxTextureMaxAnisotropy, &most);
                    return most;
                }
            return 1;
        }
    }

    /// <summary>
    /// Turns "Clear" into "glClear". An address of 0 is refused here, at start-up, since calling
    /// through it later would crash the process without naming the function.
    /// </summary>
    static nint Find(string name) =>
        GlDriver.Find("gl" + name) is var found and not 0
            ? found
            : throw new EntryPointNotFoundException($"The graphics driver has no gl{name}. OpenGL 3.3 is needed.");
}
