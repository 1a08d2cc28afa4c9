using System.Reflection;
using BenchmarkDotNet.Running;
using Benchmarks.Net;

if (args is ["transports"])
    TransportsSideBySide.Run();
else
    BenchmarkSwitcher.FromAssembly(Assembly.GetExecutingAssembly()).Run(args);
