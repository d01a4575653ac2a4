/*
 * Puts its own executor in the place of xunit's for this assembly. When explicit tests are off,
 * the executor filters them out before the base class sees the list; of ten cases with two
 * explicit ones, eight are passed on.
 */
using System.Reflection;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestFramework(typeof(Lexaloo.Tests.LongTestsApart))]

namespace Lexaloo.Tests;

/// <summary>Leaves the explicit tests out of a run that isn't for them, which would list each as skipped.</summary>
internal sealed class LongTestsApart : XunitTestFramework
{
    protected override ITestFrameworkExecutor CreateExecutor(Assembly assembly) =>
        new Executor(new XunitTestAssembly(assembly, configFilePath: null));

    private sealed class Executor(IXunitTestAssembly assembly) : XunitTestFrameworkExecutor(assembly)
    {
        /// <summary>
        /// An unset option counts as off, so a plain run is filtered too. With any other option the
        /// list goes through unchanged.
        /// </summary>
        public override ValueTask RunTestCases(
            IReadOnlyCollection<IXunitTestCase> testCases,
            IMessageSink executionMessageSink,
            ITestFrameworkExecutionOptions executionOptions,
            CancellationToken cancellationToken
        ) =>
            base.RunTestCases(
                executionOptions.ExplicitOptionOrDefault() == ExplicitOption.Off
                    ? [.. testCases.Where(static test => !test.Explicit)]
                    : testCases,
                executionMessageSink,
                executionOptions,
                cancellationToken
            );
    }
}
