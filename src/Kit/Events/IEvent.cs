namespace Brisko.EventBus.Interfaces;

/// <summary>Marks the classes whose objects travel on the bus.</summary>
public interface IEvent;

/// <summary>Marks events that reach the subscribers of the object's own class, whatever type it is dispatched as.</summary>
public interface IRuntimeEvent : IEvent;
