using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Brisko.Singleton;
using Lexaloo.Common.Events;

namespace Lexaloo.Tests.Common;

public sealed class EventSubscriptionsTest : IEventSubscriber<EventSubscriptionsTest.Rang>
{
    private int _heard;

    [Fact]
    public void Each_event_is_heard_once_until_the_end_and_from_a_new_beginning()
    {
        Singleton<IEventBus>.Replace(new ConcurrentEventBus());
        var events = new EventSubscriptions();
        Ring();
        events.Add<Rang>(this);
        events.Add<Rang>(this);
        Ring();
        Assert.Equal(1, _heard);

        events.End();
        Ring();
        Assert.Equal(1, _heard);

        events.Add<Rang>(this);
        Ring();
        Assert.Equal(2, _heard);
    }

    [Fact]
    public void A_second_listener_to_the_same_event_is_a_mistake_that_is_told()
    {
        Singleton<IEventBus>.Replace(new ConcurrentEventBus());
        using var log = new RecordedLog();
        var events = new EventSubscriptions();
        for (var times = 0; times < 2; times++)
            events.Add<Rang>(() => _heard++);
        Assert.Empty(log.Texts);
        events.Add<Rang>(this);
        Ring();
        Assert.Equal((1, 1), (_heard, log.Texts.Length));
    }

    [Fact]
    public void An_action_alone_hears_for_as_long_as_one_that_is_held_elsewhere()
    {
        Singleton<IEventBus>.Replace(new ConcurrentEventBus());
        var events = new EventSubscriptions();
        events.Add<Rang>(() => _heard++);
        GC.Collect();
        Ring();
        Assert.Equal(1, _heard);

        events.End();
        Ring();
        Assert.Equal(1, _heard);
    }

    [Fact]
    public void Each_action_follows_a_value_once()
    {
        var value = new Observable<int>(0);
        var events = new EventSubscriptions();
        var others = 0;
        for (var times = 0; times < 2; times++)
        {
            events.Add(() => _heard++, value);
            events.Add(() => others++, value);
        }
        value.Value = 1;
        Assert.Equal((1, 1), (_heard, others));
    }

    [Fact]
    public void An_action_that_has_captured_something_else_is_a_mistake_that_is_told()
    {
        Singleton<IEventBus>.Replace(new ConcurrentEventBus());
        using var log = new RecordedLog();
        var value = new Observable<int>(0);
        var events = new EventSubscriptions();
        foreach (var step in new[] { 1, 10 })
        {
            events.Add(() => _heard += step, value);
            events.Add<Rang>(() => _heard += step);
        }
        value.Value = 1;
        Ring();
        Assert.Equal((2, 2), (_heard, log.Texts.Length));
    }

    [Fact]
    public void A_value_that_changes_while_it_ends_is_not_followed_any_more()
    {
        var value = new Observable<int>(0);
        var events = new EventSubscriptions();
        value.Changed += (_, _) => events.End();
        events.Add(() => _heard++, value);
        value.Value = 1;
        Assert.Equal(0, _heard);
    }

    void IEventSubscriber<Rang>.OnEvent(Rang eventData) => _heard++;

    private static void Ring() => GameEventBus.Instance.Dispatch(new Rang());

    public sealed class Rang : IEvent;
}
