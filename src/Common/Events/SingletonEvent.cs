using Brisko.EventBus.Interfaces;
using Brisko.Singleton;

namespace Lexaloo.Common.Events;

/// <summary>The base of events that carry nothing, each of which needs only one object.</summary>
/// <typeparam name="T">The event itself.</typeparam>
public abstract class SingletonEvent<T> : IEvent
    where T : SingletonEvent<T>
{
    public static T Instance => Singleton<T>.Instance;
}
