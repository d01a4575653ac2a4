using System.Collections;
using System.Runtime.ExceptionServices;
using Brisko.Core.ErrorHandling;

namespace Brisko.Core.Tasks;

/// <summary>Makes tasks of the engine's routines, for code that stands on no object of the stage.</summary>
public static class EngineTaskUtil
{
    private const int MostRoutines = 256;

    private static int _running;

    /// <summary>
    /// Starts a routine on the engine's thread, where this must be called. The task ends as the routine does; canceling
    /// ends it at once and stops the routine before its next step.
    /// </summary>
    public static Task RunEngineCoroutine(IEnumerator routine, CancellationToken cancellationToken = default) =>
        Run(routine, cancellationToken).WaitAsync(cancellationToken);

    private static async Task Run(IEnumerator routine, CancellationToken cancellationToken)
    {
        if (!Preconditions.False(_running >= MostRoutines, "Too many Engine coroutines are created {0}", _running))
            throw new InvalidOperationException("Too many Engine coroutines are created.");

        cancellationToken.ThrowIfCancellationRequested();
        var runner = EngineTaskRunner.GetOrCreateInstance();
        _running++;
        var started = runner.StartRoutine(routine);
        // Comes back with each frame, before the engine steps its routines.
        while (!started.IsOver && !cancellationToken.IsCancellationRequested)
            await Task.Yield();
        _running--;

        runner.StopRoutine(started);
        if (started.Error is { } error)
            ExceptionDispatchInfo.Throw(error);
    }
}
