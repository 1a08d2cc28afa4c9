namespace Engine;

/// <summary>Work that goes on beside the loop.</summary>
public interface IAsyncOperation
{
    /// <summary>True once the work has ended, whether or not it succeeded.</summary>
    bool IsDone { get; }
}
