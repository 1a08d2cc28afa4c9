/*
 * Drives an ErrorHandler with processors that append to a shared call list, then compares the
 * whole list, so order and omissions both show. xUnit creates a new ErrorTests for each case, so
 * handler and list start fresh. A processor receives an exception and a callback, and the handler
 * goes on to the next processor only after the callback has run. The last cases check
 * registration, the text of a crash report and the naming of types.
 */
using Core.ErrorHandling;

namespace Tests.Core;

public class ErrorTests
{
    readonly ErrorHandler _handler = new();
    readonly List<string> _calls = [];

    /// <summary>
    /// Lets a lambda stand as a processor. The lambda must invoke the EventHandler it is given, now
    /// or later; until then the processors after it are not reached.
    /// </summary>
    class Processor(Action<Exception, EventHandler> process) : IExceptionProcessor
    {
        public void ProcessException(Exception exception, EventHandler onProcessingFinished) => process(exception, onProcessingFinished);
    }

    /// <summary>
    /// Registers a processor that notes its name and the message, for example "a1", before it runs
    /// the optional work. Work that throws therefore still leaves its entry, but done is not
    /// called. Returning this lets registrations be chained in the order they should run.
    /// </summary>
    ErrorTests Then(string name, Action<Exception>? work = null)
    {
        _handler.RegisterProcessor(
            new Processor(
                (exception, done) =>
                {
                    _calls.Add($"{name}{exception.Message}");
                    work?.Invoke(exception);
                    done(this, EventArgs.Empty);
                }
            )
        );
        return this;
    }

    [Fact]
    public void AnExceptionReportedByAProcessorWaitsForItsTurn()
    {
        _handler.OnErrorProcessStarted += (_, args) => _calls.Add($"<{args.Exception.Message}");
        _handler.OnErrorProcessFinished += (_, args) => _calls.Add($">{args.Exception.Message}");
        Then(
                "a",
                exception =>
                {
                    // The report is made while "1" is still being handled, so "2" has to wait
                    // until b and c are through with "1". The test on the message stops "2" from
                    // reporting itself again.
                    if (exception.Message == "1")
                        _handler.Process(new("2"));
                }
            )
            .Then("b")
            .Then("c");

        _handler.Process(new("1"));

        Assert.Equal(["<1", "a1", "b1", "c1", ">1", "<2", "a2", "b2", "c2", ">2"], _calls);
    }

    [Fact]
    public void AProcessorMayFinishLater()
    {
        EditorExceptionProcessor asking = new();
        EventHandler? answer = null;
        asking.OnException.AddSubscription((_, args) => answer = args.Value);
        _handler.RegisterProcessor(asking);
        Then("a");

        _handler.Process(new("1"));
        _handler.Process(new("2"));
        Assert.Empty(_calls);

        // Answering for "1" lets a run, and then the handler asks about "2", which assigns answer
        // anew. The second call therefore answers a different question.
        answer!(this, EventArgs.Empty);
        answer(this, EventArgs.Empty);
        Assert.Equal(["a1", "a2"], _calls);
    }

    [Fact]
    public void AFailedProcessorDoesNotSilenceLaterErrors()
    {
        var fault = new InvalidOperationException("disk");
        Then(
                "a",
                exception =>
                {
                    if (exception.Message != "1")
                        return;
                    _handler.Process(new("2"));
                    throw fault;
                }
            )
            .Then("b");

        // The fault comes out of the outer Process call, wrapped. Processor b never sees "1", yet
        // "2", queued before the throw, is still handled ahead of "3".
        var thrown = Assert.Throws<ErrorHandlerProcessorException>(() => _handler.Process(new("1")));
        Assert.Equal(("Error in processing", fault), (thrown.Message, thrown.InnerException));
        _handler.Process(new("3"));

        Assert.Equal(["a1", "a2", "b2", "a3", "b3"], _calls);
    }

    [Fact]
    public void AProcessorIsRegisteredOnce()
    {
        SelfExceptionProcessor processor = new();
        // Then registers several Processor instances with one handler, so the refusal concerns the
        // same instance, not the same class.
        _handler.RegisterProcessor(processor);
        var error = Assert.Throws<ArgumentException>(() => _handler.RegisterProcessor(processor));
        Assert.StartsWith("Core.ErrorHandling.SelfExceptionProcessor already registered", error.Message);
    }

    class Reports : ICrashReports
    {
        public List<(string Error, string Stacktrace)> Sent { get; } = [];

        public void SendCrashReport(string error, string stacktrace) => Sent.Add((error, stacktrace));
    }

    [Fact]
    public void ACrashReportTellsTheCauseFirst()
    {
        Reports reports = new();
        _handler.RegisterProcessor(new SendToAnalyticsExceptionProcessor(reports));
        _handler.Process(new InvalidOperationException("outer", new TimeoutException("inner")));

        // The short error describes the outer exception, while the long text starts with the inner
        // one.
        var (error, text) = Assert.Single(reports.Sent);
        Assert.Equal("System.InvalidOperationException. outer", error);
        Assert.StartsWith(
            $"---Exception---: System.TimeoutException{Environment.NewLine}---Message---: inner{Environment.NewLine}---StackTrace---: ",
            text
        );
        Assert.Contains("---Message---: outer", text);
    }

    /// <summary>
    /// Keywords replace names such as Single, but an array keeps its runtime name, Byte[]. The
    /// nested Enumerator takes its int from List&lt;int&gt;, whose name is left out.
    /// </summary>
    [Theory]
    [InlineData(typeof(float), "float")]
    [InlineData(typeof(Dictionary<string, List<ulong>>), "Dictionary<string, List<ulong>>")]
    [InlineData(typeof(Dictionary<int, byte[]>), "Dictionary<int, Byte[]>")]
    [InlineData(typeof(List<int>.Enumerator), "Enumerator<int>")]
    public void TypesAreNamedAsInCode(Type type, string name) => Assert.Equal(name, type.CodeName());
}
