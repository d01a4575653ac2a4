/*
 * Checks RetryHelper, which repeats an operation after growing delays until it succeeds or its
 * retries are used up. The Retry helper numbers the attempts and replaces the real waiting with a
 * list of the requested delays, so the tests can compare both without losing time. The last test
 * uses real delays and cuts one short.
 */
using Brisko.Core.Tasks;
using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public class RetryHelperTest
{
    private readonly List<double> _waits = [];
    private int _attempts;

    /// <summary>Retries up to five times, after 1, 2, 4 and then always 5 seconds, none of which pass here.</summary>
    private RetryHelper<Result> Retry(Func<int, Task<Result>> attempt, int maxRetries = 5) =>
        new(
            () => attempt(++_attempts),
            maxRetries,
            initialDelay: TimeSpan.FromSeconds(1),
            retryIntervalMultiplier: 2,
            maxRetryDelay: TimeSpan.FromSeconds(5),
            taskDelayer: (delay, _, _) =>
            {
                // Notes the delay and returns a completed task, so the next attempt follows
                // without waiting.
                _waits.Add(delay.TotalSeconds);
                return Task.CompletedTask;
            }
        );

    [Fact]
    public async Task An_operation_is_repeated_after_growing_delays_until_it_succeeds()
    {
        // A thrown exception and an error result both lead to another attempt. Attempts 1 to 3
        // fail, which costs three waits, and the fourth succeeds.
        var result = await Retry(attempt =>
                attempt switch
                {
                    1 => Task.FromException<Result>(new IOException("disk")),
                    4 => Task.FromResult(Result.Success()),
                    _ => Task.FromResult(Result.Error("busy")),
                }
            )
            .RunTask();

        Assert.True(result.IsSuccessful);
        Assert.Equal([1, 2, 4], _waits);
    }

    [Fact]
    public async Task The_last_attempt_decides_when_the_retries_are_used_up()
    {
        var result = await Retry(attempt => Task.FromResult(Result.Error(attempt))).RunTask();

        // The first attempt is not a retry, so five retries make six attempts. Doubling 4 would
        // give 8, but the limit holds the last two waits at 5.
        Assert.Equal(6, result.ErrorValue);
        Assert.Equal([1, 2, 4, 5, 5], _waits);
    }

    [Fact]
    public async Task A_canceled_or_stopped_operation_is_not_repeated()
    {
        var canceled = Retry(_ => Task.FromCanceled<Result>(new CancellationToken(true)));
        await Assert.ThrowsAsync<TaskCanceledException>(canceled.RunTask);

        var stopped = Retry(_ => Task.FromResult(Result.Error("busy")));
        // Stopping before the start still lets the first attempt run, whose error is handed back,
        // but prevents a retry.
        stopped.Stop();
        Assert.False((await stopped.RunTask()).IsSuccessful);

        Assert.Empty(_waits);
    }

    [Fact]
    public async Task A_wait_can_be_cut_short()
    {
        // No delayer is passed, so the wait would really last a day if it were not cut short.
        var retry = new RetryHelper<Result>(
            () => Task.FromResult(++_attempts == 1 ? Result.Error("busy") : Result.Success()),
            maxRetries: 1,
            initialDelay: TimeSpan.FromDays(1),
            retryIntervalMultiplier: 2,
            maxRetryDelay: TimeSpan.FromDays(1)
        );
        retry.ForceRetryNow();

        // Not awaited yet, so that the call below can end the wait after the failed first attempt.
        var run = retry.RunTask();
        retry.ForceRetryNow();

        Assert.True((await run).IsSuccessful);
    }
}
