using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;

namespace Brisko.Payments.IAP;

/// <summary>How often something is tried again, and how long the pauses are.</summary>
/// <param name="Retries">After the first attempt.</param>
/// <param name="IntervalMultiplier">By which each pause is longer than the one before, up to the longest.</param>
public sealed record RetryPolicy(int Retries, TimeSpan InitialDelay, double IntervalMultiplier, TimeSpan MaxDelay)
{
    internal RetryHelper<T> Apply<T>(Func<Task<T>> attempt, LoggerBase log, ThreadDispatcherBase? threadDispatcher)
        where T : Result => new(attempt, Retries, InitialDelay, IntervalMultiplier, MaxDelay, log, threadDispatcher);
}
