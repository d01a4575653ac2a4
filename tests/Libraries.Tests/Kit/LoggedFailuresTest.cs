using Brisko.Core.ErrorHandling;
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;

namespace Lexaloo.Tests.Kit;

/// <summary>What the kit catches for its callers it tells the log, in words that reports search for.</summary>
public class LoggedFailuresTest
{
    private sealed class Played : IEvent;

    private sealed class Broken : IEventSubscriber<Played>
    {
        public void OnEvent(Played eventData) => throw new IOException("disk");
    }

    private static void Fail() => throw new IOException("disk");

    private static void DispatchTwiceSubscribed()
    {
        var bus = new ConcurrentEventBus();
        var target = new Broken();
        EventHandle<Played>? handle = null;
        bus.Subscribe(target, ref handle);
        bus.Subscribe(target, ref handle);
        bus.Dispatch(new Played());
        GC.KeepAlive(target);
    }

    private static Task<Result> Save() => Task.FromResult(Result.Error("busy"));

    private static void RetryOnce() =>
        new RetryHelper<Result>(
            Save,
            maxRetries: 1,
            initialDelay: TimeSpan.FromSeconds(1.5),
            retryIntervalMultiplier: 2,
            maxRetryDelay: TimeSpan.FromSeconds(5),
            taskDelayer: (_, _, _) => Task.CompletedTask
        ).RunTask();

    public static TheoryData<Action, string[]> Failures =>
        new()
        {
            {
                () => Preconditions.True(false, "{0} tiles", 8),
                ["Precondition Failed! Statement is not true. 8 tiles"]
            },
            {
                DispatchTwiceSubscribed,
                [
                    $"Handle already subscribed! Re-subscribing. Target={typeof(Broken)} Event={typeof(Played)}",
                    $"Target {typeof(Broken)} of subscription {typeof(Played)} threw exception during OnEvent.",
                ]
            },
            {
                () => Task.FromException<int>(new IOException("disk")).LogIfAnyErrors(Log<Played>.Instance, "Save"),
                ["Task 'Save' has faulted."]
            },
            {
                () => Task.FromCanceled<int>(new CancellationToken(true)).LogIfAnyErrors(Log<Played>.Instance, "Save"),
                ["Task 'Save' has been canceled."]
            },
            {
                () => Task.CompletedTask.CallbackOrLogErrors(Log<Played>.Instance, "Save", _ => Fail()),
                ["Callback for task 'Save' has faulted."]
            },
            {
                () => Task.CompletedTask.CallbackOrLogErrors(Log<Played>.Instance, "Save", async _ => Fail()),
                ["Callback for task 'Save' has faulted."]
            },
            {
                () => EventsUtil.SafeInvoke(Fail, Log<Played>.Instance),
                ["Encountered exception in event handler: Void Fail()."]
            },
            { () => new ImmediateThreadDispatcher().Invoke(Fail), ["Exception thrown during execution"] },
            {
                RetryOnce,
                [
                    "Lexaloo.Tests.Kit.LoggedFailuresTest.Save: Failed, will retry in 1.5 seconds.  Error: Error=busy, Message=busy.",
                    "Lexaloo.Tests.Kit.LoggedFailuresTest.Save: retrying number 1 with delay time of 00:00:01.5000000",
                ]
            },
        };

    [Theory]
    [MemberData(nameof(Failures), DisableDiscoveryEnumeration = true)]
    public void A_caught_failure_is_told_to_the_log(Action fail, string[] messages)
    {
        using var log = new RecordedLog();

        fail();

        Assert.Equal(messages, log.Texts);
    }
}
