namespace App.Network.TCP;

/// <summary>Looks for the innermost cause of a failure.</summary>
public static class Extensions
{
    /// <summary>The type of the innermost exception.</summary>
    public static Type GetFinalException(this Exception exception) => exception.GetFinalException(out _);

    /// <inheritdoc cref="GetFinalException(Exception)"/>
    public static Type GetFinalException(this Exception exception, out Exception finalException)
    {
        finalException = exception;
        while (finalException.InnerException is { } cause)
            finalException = cause;
        return finalException.GetType();
    }

    /// <summary>Whether the innermost exception is exactly of this type. A derived type doesn't count.</summary>
    public static bool CheckFinalException<T>(this Exception exception)
        where T : Exception => exception.CheckFinalException<T>(out _);

    /// <inheritdoc cref="CheckFinalException{T}(Exception)"/>
    public static bool CheckFinalException<T>(this Exception exception, out T? finalException)
        where T : Exception
    {
        var type = exception.GetFinalException(out var innermost);
        finalException = innermost as T;
        return type == typeof(T);
    }
}
