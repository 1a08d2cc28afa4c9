namespace Core.ErrorHandling;

public static class ErrorHandlerExtensions
{
    /// <summary>Runs one step of a sequence that goes on whatever fails. The step's own failure is only reported.</summary>
    public static void ReportFailureOf(this IErrorHandler errorHandler, Action step)
    {
        try
        {
            step();
        }
        catch (Exception exception)
        {
            errorHandler.Process(exception);
        }
    }
}
