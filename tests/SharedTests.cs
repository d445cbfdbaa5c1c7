using System.Reflection;
using Xunit.Abstractions;
using Xunit.Sdk;
using Summary = Xunit.Sdk.RunSummary;

[assembly: TestFramework("Farlane.Tests.SharedTests", "Farlane.Tests")]

namespace Farlane.Tests;

/// <summary>Several processes of ./test share the tests: each takes the next one that no other has marked in their common folder.</summary>
public sealed class SharedTests(IMessageSink messages) : XunitTestFramework(messages)
{
    static readonly string? s_marks = Environment.GetEnvironmentVariable("FARLANE_SHARED_TESTS");

    protected override ITestFrameworkExecutor CreateExecutor(AssemblyName assembly)
        => s_marks is null ? base.CreateExecutor(assembly) : new Executor(assembly, SourceInformationProvider, DiagnosticMessageSink);

    sealed class Executor(AssemblyName assembly, ISourceInformationProvider source, IMessageSink diagnostics)
        : XunitTestFrameworkExecutor(assembly, source, diagnostics)
    {
        protected override async void RunTestCases(IEnumerable<IXunitTestCase> cases, IMessageSink messages, ITestFrameworkExecutionOptions options)
        {
            using var runner = new Runner(TestAssembly, cases, DiagnosticMessageSink, messages, options);
            await runner.RunAsync();
        }
    }

    sealed class Runner(
        ITestAssembly assembly, IEnumerable<IXunitTestCase> cases, IMessageSink diagnostics, IMessageSink messages, ITestFrameworkExecutionOptions options)
        : XunitTestAssemblyRunner(assembly, cases, diagnostics, messages, options)
    {
        protected override async Task<Summary> RunTestCollectionsAsync(IMessageBus bus, CancellationTokenSource cancellation)
        {
            var sum = new Summary();
            foreach (IXunitTestCase test in TestCases)
            {
                string mark = Path.Combine(s_marks!, test.UniqueID);
                if (!Take(mark, test.DisplayName))
                    continue;
                Summary result = await RunTestCollectionAsync(bus, test.TestMethod.TestClass.TestCollection, [test], cancellation);
                File.WriteAllText(mark, $"{result.Total - result.Failed - result.Skipped} {result.Failed}\n");
                sum.Aggregate(result);
            }
            return sum;
        }

        /// <summary>A mark that cannot be made fails the process: nobody might pass that test.</summary>
        static bool Take(string mark, string name)
        {
            try
            {
                using var file = new StreamWriter(new FileStream(mark, FileMode.CreateNew));
                file.WriteLine(name);
                return true;
            }
            catch (IOException) when (File.Exists(mark))
            {
                return false;
            }
        }
    }
}
