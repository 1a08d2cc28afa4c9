using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Compiles code before its first use. The runtime compiles each method at its first call, which stalls the frame in which a hundred
/// of them run for the first time.
/// </summary>
public static class Precompiler
{
    const BindingFlags Declared =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    /// <summary>
    /// Compiles the engine, its physics library and the given assemblies on another thread. Generic types and methods are left out.
    /// </summary>
    public static Task Start(params Assembly[] assemblies) =>
        Task.Factory.StartNew(
            () =>
            {
                Assembly[] all = [.. assemblies, typeof(World).Assembly, typeof(Jitter2.World).Assembly];
                foreach (var type in all.SelectMany(assembly => assembly.GetTypes()))
                    Compile(type);
            },
            TaskCreationOptions.LongRunning
        );

    static void Compile(Type type)
    {
        MethodBase[] methods = [.. type.GetMethods(Declared), .. type.GetConstructors(Declared)];
        foreach (var method in methods)
            if (!method.ContainsGenericParameters && method.GetMethodBody() is not null)
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }
}
