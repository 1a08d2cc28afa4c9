using System.Runtime.InteropServices;
using System.Text;

namespace Engine.Desktop;

/// <summary>Where the functions of <see cref="Gl"/> come from.</summary>
static unsafe class GlDriver
{
    /// <summary>Returns the address of a function, or 0. Benchmarks replace it before the first call to measure without a driver.</summary>
    public static Func<string, nint> Find { get; set; } = FindInSystem;

    static nint FindInSystem(string name)
    {
        var (library, finder) =
            OperatingSystem.IsWindows() ? ("opengl32.dll", "wglGetProcAddress")
            : OperatingSystem.IsMacOS() ? ("/System/Library/Frameworks/OpenGL.framework/OpenGL", null)
            : ("libGL.so.1", "glXGetProcAddressARB");
        var handle = NativeLibrary.Load(library);
        nint found = 0;
        if (finder is not null)
            fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0'))
                found = ((delegate* unmanaged<byte*, nint>)NativeLibrary.GetExport(handle, finder))(text);
        // The Windows loader does not know the oldest functions and returns small numbers for them.
        return found is > 3 or < -1 ? found
            : NativeLibrary.TryGetExport(handle, name, out found) ? found
            : 0;
    }
}
