/*
 * Wraps the graph's callbacks so that an exception in an action reaches the context's error
 * handler instead of the graph. Init fetches the context and that handler, and the sealed
 * overrides pass CustomInit, Enter and Exit through Guard.
 */
using System.Diagnostics.CodeAnalysis;

namespace Client;

/// <summary>The base of the tutorial's actions. They take their services from the context, and their failures go to its error handler.</summary>
public abstract class GraphBaseTask : ActionTask<object>
{
    ContextComponented _context = null!;
    IErrorHandler? _errorHandler;

    protected sealed override string? Init()
    {
        // A missing variable gives an empty context, so the lookup below fails and Init returns
        // its error.
        _context = Tree.Board.Get<ContextComponented>(TutorialGraph.ContextVariable)?.Value ?? new();
        if (!_context.TryGet(out _errorHandler, out var error))
            return error;
        // A failure here is reported but Init still returns null, so derived actions must allow
        // for services that stayed null.
        Guard(CustomInit);
        return null;
    }

    protected sealed override void Execute() => Guard(Enter);

    protected sealed override void Stopped() => Guard(Exit);

    protected virtual void CustomInit() { }

    protected virtual void Enter() { }

    protected virtual void Exit() { }

    protected bool ContextTryGet<T>([NotNullWhen(true)] out T? component)
    {
        if (_context.TryGet(out component, out var error))
            return true;
        Report(error);
        return false;
    }

    void Guard(Action hook)
    {
        try
        {
            hook();
        }
        catch (Exception exception)
        {
            Report($"{exception.Message} st:{exception.StackTrace}");
        }
    }

    /// <summary>
    /// Relies on Init having found the handler, which is why that lookup precedes the first guarded
    /// hook.
    /// </summary>
    void Report(string error) => _errorHandler!.Process(new ArgumentException($"ActionTask {GetType().Name} error:{error}"));
}
