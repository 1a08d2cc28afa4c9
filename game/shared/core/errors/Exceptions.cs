/*
 * Base classes for exceptions with a formatted message or a typed context, and the exceptions of
 * error handling and setup. Constructors without values keep the message as it is, and those with
 * values pass it through string.Format.
 */
namespace Core.ErrorHandling;

public abstract class FormatException : Exception
{
    /// <summary>
    /// The compiler prefers this overload when no values are given, so braces in the message stay
    /// literal text.
    /// </summary>
    protected FormatException(string message)
        : base(message) { }

    protected FormatException(string message, params object?[] values)
        : base(string.Format(message, values)) { }

    /// <summary>
    /// The inner exception comes first because one given after the message would be taken for a
    /// format value.
    /// </summary>
    protected FormatException(Exception? innerException, string message)
        : base(message, innerException) { }

    /// <summary>
    /// The message needs a value for each placeholder: "{1}" with a single value makes
    /// string.Format throw its own exception instead of creating this one.
    /// </summary>
    protected FormatException(Exception? innerException, string message, params object?[] values)
        : base(string.Format(message, values), innerException) { }
}

public abstract class ContextException<T> : FormatException
{
    protected ContextException(T context, string message)
        : base(message) => Context = context;

    protected ContextException(T context, string message, params object?[] values)
        : base(message, values) => Context = context;

    protected ContextException(T context, Exception? innerException, string message)
        : base(innerException, message) => Context = context;

    protected ContextException(T context, Exception? innerException, string message, params object?[] values)
        : base(innerException, message, values) => Context = context;

    /// <summary>What the error is about.</summary>
    public T Context { get; }
}

public class ErrorHandlerSystemException(string message, Exception? innerException = null) : Exception(message, innerException);

public class ErrorHandlerProcessorException : ErrorHandlerSystemException
{
    public ErrorHandlerProcessorException(string message)
        : base(message) { }

    /// <summary>
    /// Takes the inner exception first, like the formatted exceptions, and swaps the order for the
    /// base class.
    /// </summary>
    public ErrorHandlerProcessorException(Exception innerException, string message)
        : base(message, innerException) { }
}

/// <summary>A mistake that whoever runs the program can mend. The message alone says what is wrong, where, and what to do.</summary>
public class SetupException(string message, Exception? innerException = null) : Exception(message, innerException);
