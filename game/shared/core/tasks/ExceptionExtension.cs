/*
 * Links a failure to the task it came from, and lets callers get back to the underlying cause.
 */
namespace EngineCore.TaskSystem;

public class TaskException : Exception
{
    public TaskException(BaseTask task, string message)
        : base($"In task: {task.Name} msg: {message}") => Task = task;

    public TaskException(BaseTask task, Exception innerException)
        : base($"In task: {task.Name} msg: {innerException.Message}", innerException) => Task = task;

    /// <summary>
    /// Takes the message as it is, without the task name that the other two constructors put in
    /// front.
    /// </summary>
    public TaskException(BaseTask task, string message, Exception innerException)
        : base(message, innerException) => Task = task;

    public BaseTask Task { get; }
}

public class TaskOrderException : TaskException
{
    public TaskOrderException(BaseTask task, string message)
        : base(task, message) { }

    public TaskOrderException(BaseTask task, string message, Exception innerException)
        : base(task, message, innerException) { }
}

/// <summary>
/// GetBaseException goes to the innermost exception: a TaskException around another around an
/// IOException yields the IOException. One without an inner exception yields itself.
/// </summary>
public static class ExceptionExtension
{
    /// <summary>Unwraps the exception thrown by a failed task; other exceptions are returned unchanged.</summary>
    public static Exception? GetStartTaskException(this Exception? exception) =>
        exception is TaskException ? exception.GetBaseException() : exception;
}
