namespace Brisko.EventBus.Interfaces;

/// <summary>
/// Marks events that carry nothing and only ask to look anew. While another event is delivered they wait until that has
/// reached everybody, and come once, however often they were dispatched.
/// </summary>
public interface IToldOnce : IEvent;
