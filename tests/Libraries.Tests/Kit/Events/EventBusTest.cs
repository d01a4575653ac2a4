/*
 * Checks how the bus subscribes, delivers and forgets. A Listener passes its own handle by
 * reference: Subscribe fills it and Unsubscribe clears it. The marker interface of an event
 * decides its delivery: IEvent goes by the type named in the dispatch, IRuntimeEvent by the class
 * of the object, and IToldOnce waits until the running event is over. The bus doesn't keep
 * subscribers alive, so a test has to hold its listeners for as long as they should hear
 * something.
 */
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;

namespace Lexaloo.Tests.Kit;

public class EventBusTest
{
    private class TilePlayed : IEvent;

    private sealed class BlankPlayed : TilePlayed;

    private class Reward : IRuntimeEvent;

    private sealed class CoinReward : Reward;

    private sealed class ListOutdated : IToldOnce;

    /// <summary>A subscriber as the app writes them: one handle for each subscription, and what to do on an event.</summary>
    private sealed class Listener<T>(Action<T>? react = null) : IEventSubscriber<T>
        where T : class, IEvent
    {
        /// <summary>
        /// A field and not a property, because it is passed by ref to Subscribe and Unsubscribe.
        /// </summary>
        public EventHandle<T>? Handle;

        public int Heard { get; private set; }

        public Listener<T> On(IEventBus bus)
        {
            bus.Subscribe(this, ref Handle);
            return this;
        }

        public void OnEvent(T eventData)
        {
            // Counted before the reaction runs, so a listener that throws has still heard the
            // event.
            Heard++;
            react?.Invoke(eventData);
        }
    }

    /// <summary>
    /// The test framework makes a new instance of the class for each test, so no subscription
    /// carries over to the next.
    /// </summary>
    private readonly ConcurrentEventBus _bus = new();

    [Fact]
    public void A_subscriber_hears_events_until_it_unsubscribes()
    {
        var listener = new Listener<TilePlayed>().On(_bus);

        _bus.Dispatch(new TilePlayed());
        _bus.Unsubscribe(ref listener.Handle);
        _bus.Dispatch(new TilePlayed());

        Assert.Equal(1, listener.Heard);
        Assert.Null(listener.Handle);
        Assert.Equal(0, _bus.GetSubscriptionCount<TilePlayed>());
        // Unsubscribing with an empty handle must do nothing.
        _bus.Unsubscribe(ref listener.Handle);
    }

    [Fact]
    public void Subscribing_again_with_a_live_handle_replaces_the_subscription()
    {
        // The second call passes the handle that the first one filled, which replaces the
        // subscription; with two of them, Heard would be 2.
        var listener = new Listener<TilePlayed>().On(_bus).On(_bus);

        _bus.Dispatch(new TilePlayed());

        Assert.Equal(1, listener.Heard);
        Assert.Equal(1, _bus.GetSubscriptionCount<TilePlayed>());
    }

    [Fact]
    public void A_failing_subscriber_does_not_stop_the_others()
    {
        // The exception must not leave Dispatch either, or the test would end there.
        var failing = new Listener<TilePlayed>(_ => throw new InvalidOperationException("on purpose")).On(_bus);
        var next = new Listener<TilePlayed>().On(_bus);

        _bus.Dispatch(new TilePlayed());

        Assert.Equal((1, 1), (failing.Heard, next.Heard));
    }

    [Fact]
    public void Subscribers_may_change_the_subscriptions_while_an_event_is_delivered()
    {
        var late = new Listener<TilePlayed>();
        var dropped = new Listener<TilePlayed>();
        var first = new Listener<TilePlayed>(_ =>
        {
            // Subscribers hear an event in the order they subscribed, so dropped is removed before
            // its turn comes and misses even the current event.
            _bus.Unsubscribe(ref dropped.Handle);
            // A second On would replace the live subscription of late during the second delivery,
            // when it is expected to hear the event.
            if (late.Handle == null)
                late.On(_bus);
        }).On(_bus);
        dropped.On(_bus);
        var last = new Listener<TilePlayed>().On(_bus);

        _bus.Dispatch(new TilePlayed());
        // A subscription made during delivery starts with the next event, so late has heard
        // nothing yet.
        Assert.Equal((1, 0, 1, 0), (first.Heard, dropped.Heard, last.Heard, late.Heard));

        _bus.Dispatch(new TilePlayed());
        Assert.Equal((2, 0, 2, 1), (first.Heard, dropped.Heard, last.Heard, late.Heard));
    }

    [Fact]
    public void An_event_reaches_subscribers_of_the_type_it_is_dispatched_as()
    {
        var played = new Listener<TilePlayed>().On(_bus);
        var blank = new Listener<BlankPlayed>().On(_bus);

        // The object is a BlankPlayed, but the type argument decides, so only the TilePlayed
        // listener hears it.
        _bus.Dispatch<TilePlayed>(new BlankPlayed());

        Assert.Equal((1, 0), (played.Heard, blank.Heard));
    }

    [Fact]
    public void A_runtime_event_reaches_subscribers_of_its_own_class()
    {
        var reward = new Listener<Reward>().On(_bus);
        var coins = new Listener<CoinReward>().On(_bus);

        // The type argument is ignored for a runtime event, and subscribers of the base class
        // aren't told.
        _bus.Dispatch<Reward>(new CoinReward());

        Assert.Equal((0, 1), (reward.Heard, coins.Heard));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_asks_to_look_anew_comes_once_after_the_event_that_has_caused_it(bool comesInParts)
    {
        var heard = new List<string>();
        var list = new Listener<ListOutdated>(_ => heard.Add("list")).On(_bus);
        var first = new Listener<TilePlayed>(_ => Outdate("first")).On(_bus);
        var second = new Listener<TilePlayed>(_ => Outdate("second")).On(_bus);

        // Both ways of delivery must give the same order. The empty loop is what drives
        // DispatchInParts, which delivers as it is enumerated.
        if (comesInParts)
            foreach (var _ in _bus.DispatchInParts(new TilePlayed())) { }
        else
            _bus.Dispatch(new TilePlayed());
        // Two subscribers ask twice each, and the four requests end in a single "list" after both
        // have run.
        Assert.Equal(["first", "second", "list"], heard);

        // Nothing else is told just now.
        _bus.Dispatch(new ListOutdated());
        Assert.Equal(["first", "second", "list", "list"], heard);
        // The bus holds no strong reference and nothing else uses these locals, so without this
        // line the collector could take the listeners before the dispatches.
        GC.KeepAlive((list, first, second));

        void Outdate(string who)
        {
            heard.Add(who);
            _bus.Dispatch(new ListOutdated());
            _bus.Dispatch(new ListOutdated());
        }
    }

    [Fact]
    public void Whoever_delivers_in_parts_and_stops_half_way_keeps_nothing_from_being_told()
    {
        var list = new Listener<ListOutdated>().On(_bus);
        var first = new Listener<TilePlayed>(_ => _bus.Dispatch(new ListOutdated())).On(_bus);
        var second = new Listener<TilePlayed>().On(_bus);

        // Leaving the loop disposes the enumerator, and that has to release the event held back:
        // second is never reached, but list is told.
        foreach (var _ in _bus.DispatchInParts(new TilePlayed()))
            break;
        Assert.Equal((1, 0, 1), (first.Heard, second.Heard, list.Heard));

        // With no delivery running any more, the event is told at once and isn't held back again.
        _bus.Dispatch(new ListOutdated());
        Assert.Equal(2, list.Heard);
    }

    [Fact]
    public void The_bus_keeps_no_subscriber_alive()
    {
        var forgotten = Subscribe(_bus);
        GC.Collect();

        Assert.False(forgotten.TryGetTarget(out _));
        _bus.Dispatch(new TilePlayed());
        // The subscription is still counted after its subscriber has been collected, and the
        // dispatch before it passes over it without an error.
        Assert.Equal(1, _bus.GetSubscriptionCount<TilePlayed>());

        // In a method of its own, so that no local of the test holds the subscriber.
        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        static WeakReference<Listener<TilePlayed>> Subscribe(IEventBus bus) => new(new Listener<TilePlayed>().On(bus));
    }
}
