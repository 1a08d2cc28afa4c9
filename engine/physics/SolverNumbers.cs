/*
 * Copies vectors and rotations component by component between System.Numerics and Jitter2, keeping
 * the order X, Y, Z, W and changing no sign, axis or unit on the way.
 */
using System.Numerics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>Converts between the engine's vector types and the solver's.</summary>
static class SolverNumbers
{
    public static JVector ForSolver(this Vector3 vector) => new(vector.X, vector.Y, vector.Z);

    public static JQuaternion ForSolver(this Quaternion rotation) => new(rotation.X, rotation.Y, rotation.Z, rotation.W);

    public static Vector3 ForGame(this JVector vector) => new(vector.X, vector.Y, vector.Z);

    public static Quaternion ForGame(this JQuaternion rotation) => new(rotation.X, rotation.Y, rotation.Z, rotation.W);
}
