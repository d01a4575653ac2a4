namespace Brisko.EventBus.Interfaces;

/// <summary>Marks events that reach the subscribers of the object's own class, whatever type it is dispatched as.</summary>
public interface IRuntimeEvent : IEvent;
