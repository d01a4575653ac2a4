/*
 * Tests the life of managers built on InjectableBase: they prepare, wait for those they need,
 * initialise, hear of log-ins and start anew for another player. The nested Manager stays in
 * preparation until the test completes its TaskCompletionSource, and counts what happens to it,
 * while Persistent stands for those that outlast a player. Log-ins go over the static
 * GameEventBus, TestApp.Skip moves time, and RecordedLog keeps the messages that tests look for.
 */
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Events;

namespace Lexaloo.Tests;

public sealed class InjectableBaseTest : IDisposable
{
    /// <summary>
    /// Made before the app and disposed after it, so the log spans the app's start and end.
    /// </summary>
    private readonly RecordedLog _log = new();
    private readonly TestApp _app = new(_ => { });

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void Managers_are_ready_once_those_that_they_need_are()
    {
        using var slow = new Manager { Preparing = new TaskCompletionSource() };
        slow.Begin();
        using var quick = new Manager();
        quick.Begin();
        using var last = new Manager();
        last.Begin(slow, quick);
        Assert.Equal((false, true, false), (slow.IsReady, quick.IsReady, last.IsReady));

        slow.Preparing.SetResult();
        // No wait stands between these lines, so readiness has to pass from slow to last within
        // SetResult.
        Assert.Equal((true, true), (slow.IsReady, last.IsReady));
    }

    [Fact]
    public void A_log_in_reaches_managers_when_they_are_ready_and_the_player_is_still_there()
    {
        using var manager = new Manager { Preparing = new TaskCompletionSource() };
        manager.Begin();
        // The player logs in, out and in again before the manager is ready. Only the log-in that
        // still holds may arrive, so the count ends at 1, not 2.
        GameEventBus.Instance.Dispatch(new UserLoggedInEvent());
        GameEventBus.Instance.Dispatch(new UserLoggedOutEvent());
        GameEventBus.Instance.Dispatch(new UserLoggedInEvent());
        Assert.Equal(0, manager.LogIns);

        manager.Preparing.SetResult();
        Assert.Equal(1, manager.LogIns);
    }

    [Fact]
    public void Another_player_gets_fresh_managers_but_the_persistent_ones_stay()
    {
        using var stays = new Persistent();
        using var goes = new Manager { Preparing = new TaskCompletionSource() };
        goes.Begin(stays);
        // The first initialisation still waits when the second begins; only one may end.
        InjectableBase.TriggerReInitializationForAllInjectables();
        Assert.Equal((true, false), (stays.IsInitialized.Value, goes.IsReady));

        // Both initialisations wait for this one task, so completing it releases both, yet
        // Initialized may rise only to 1.
        goes.Preparing.SetResult();
        _app.Until(() => goes.IsReady);
        Assert.Equal(1, goes.Initialized);
        Assert.Equal(1, stays.Initialized);
        // The task is complete by now, so this round ends within the call and brings goes to 2,
        // while stays remains at 1.
        InjectableBase.TriggerReInitializationForAllInjectables();
        Assert.Equal((true, 2, 1), (goes.IsReady, goes.Initialized, stays.Initialized));
    }

    [Fact]
    public void A_persistent_manager_may_not_need_one_that_ends_with_the_player()
    {
        using var goes = new Manager();
        goes.Begin();
        // The error doesn't come out of the constructor: it is logged, and the manager stays
        // uninitialised.
        using var stays = new Persistent(goes);
        Assert.False(stays.IsInitialized.Value);
        Assert.Contains(_log.Messages, message => message.Exception is ArgumentException);
    }

    /// <summary>
    /// The numbers say in which order the managers get ready. Manager 0 is first both times, as
    /// nobody is ahead of it when it begins. In reverse order the latest to queue up, 2, then goes
    /// before 1.
    /// </summary>
    [Theory]
    [InlineData(ThrottleBehavior.InOrder, 0, 1, 2)]
    [InlineData(ThrottleBehavior.ReverseOrder, 0, 2, 1)]
    public void Managers_that_take_turns_begin_one_after_the_other(ThrottleBehavior behavior, params int[] order)
    {
        Manager[] all = [Make(), Make(), Make()];
        foreach (var manager in all)
            manager.Begin();
        for (var ready = 1; ready <= all.Length; ready++)
        {
            // A manager out of turn wouldn't get ready even with its task complete. After two
            // rounds in reverse order, for example, exactly 0 and 2 must be ready.
            all[order[ready - 1]].Preparing!.SetResult();
            Assert.Equal(order[..ready].Order(), all.Index().Where(one => one.Item.IsReady).Select(one => one.Index));
        }
        // One that never gets ready gives its turn away when it ends.
        using var stuck = Make();
        // This one takes the turn and its task never completes. Unless Dispose frees the turn,
        // all[0] can't initialise for the second time below.
        stuck.Begin();
        stuck.Dispose();
        all[0].Begin();
        Assert.Equal(2, all[0].Initialized);
        foreach (var manager in all)
            manager.Dispose();

        Manager Make() => new() { Preparing = new TaskCompletionSource(), Behavior = behavior };
    }

    /// <summary>
    /// 4.9 seconds bring no report, 7 bring a warning and 65 an error.
    /// </summary>
    [Theory]
    [InlineData(4.9, null)]
    [InlineData(7, LogLevel.Warn)]
    [InlineData(65, LogLevel.Error)]
    public void A_slow_start_is_reported(double seconds, LogLevel? level)
    {
        using var manager = new Manager { Preparing = new TaskCompletionSource() };
        manager.Begin();
        _app.Skip(TimeSpan.FromSeconds(seconds));
        manager.Preparing.SetResult();

        // The cast cuts the seconds, so 4.9 is looked up as 4s. Without a report the level is
        // null, which is what the first case expects, and two reports would throw.
        var report = _log.Messages.SingleOrDefault(message => message.Message == $"Manager init took {(int)seconds}s");
        Assert.Equal(level, report?.Level);
    }

    [Fact]
    public void Whoever_waits_too_long_says_for_whom()
    {
        using var never = new Manager { Preparing = new TaskCompletionSource() };
        never.Begin();
        using var ready = new Persistent();
        using var waits = new Manager();
        waits.Begin(ready, never);
        _app.Skip(TimeSpan.FromSeconds(31));
        // The first line names the one that waits, and the others give the state of those it
        // needs. They don't follow the order given to Begin, as never is listed before ready.
        Assert.Contains(
            "Manager timed out during initialization\nManager -- initialized=False\nPersistent -- initialized=True",
            _log.Texts
        );
    }

    private sealed class Manager : InjectableBase
    {
        /// <summary>
        /// Null means nothing to prepare, so such a manager is ready within Begin if those it needs
        /// are.
        /// </summary>
        public TaskCompletionSource? Preparing { get; init; }

        public ThrottleBehavior Behavior { get; init; }

        public int Initialized { get; private set; }

        public int LogIns { get; private set; }

        public bool IsReady => IsInitialized.Value;

        protected override ThrottleBehavior ThrottleBehavior => Behavior;

        /// <summary>
        /// Init is called from here and not from a constructor, because Preparing and Behavior are
        /// set by the object initialiser, which runs only after the constructor.
        /// </summary>
        public void Begin(params InjectableBase[] needed) => Init(needed);

        protected override Task PreInitializeInternalAsync() => Preparing?.Task ?? Task.CompletedTask;

        protected override void InitializeInternal() => Initialized++;

        protected override Task DoLogin()
        {
            LogIns++;
            return Task.CompletedTask;
        }
    }

    private sealed class Persistent : PersistentInjectableBase
    {
        /// <summary>
        /// Nothing has to be set beforehand here, so Init can run in the constructor.
        /// </summary>
        public Persistent(params InjectableBase[] needed) => Init(needed);

        public int Initialized { get; private set; }

        protected override void InitializeInternal() => Initialized++;
    }
}
