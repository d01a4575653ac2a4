using Brisko.Core.Util;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;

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
        IEventBus bus = new ThreadDispatcherEventBus(new ImmediateThreadDispatcher());
        var counter = new Counter();
        var ticked = new Ticked();
        EventHandle<Ticked>? handle = null;
        bus.Subscribe(counter, ref handle);

        Measure.Case("bus: an event to one subscriber (asked: under 200 ns)", () => bus.Dispatch(ticked));
        GC.KeepAlive(counter);
    }
}
