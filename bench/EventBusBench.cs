/*
 * Measures what one dispatch through the thread-bound event bus costs when it is called on the
 * main thread and a single counter listens. The same event object is sent each time, so making
 * events is not part of the result.
 */
using Brisko.Core.EngineUtil;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lightbox;

namespace Lexaloo.Bench;

internal static class EventBusBench
{
    private sealed class Ticked : IEvent;

    private sealed class Counter : IEventSubscriber<Ticked>
    {
        public int Heard { get; private set; }

        public void OnEvent(Ticked eventData) => Heard++;
    }

    public static void Run()
    {
        using var stage = new Stage(new StopwatchSource(), new Host(Device.Phone375));
        using var mainThread = new EngineThreadDispatcher();
        IEventBus bus = new ThreadDispatcherEventBus(mainThread);
        var counter = new Counter();
        var ticked = new Ticked();
        EventHandle<Ticked>? handle = null;
        bus.Subscribe(counter, ref handle);

        Measure.Case("bus: an event on the main thread, one subscriber", () => bus.Dispatch(ticked));
        // Keeps the subscriber reachable until the measurement is over, whatever kind of reference
        // the bus holds.
        GC.KeepAlive(counter);
    }
}
