namespace Brisko.EventBus.Interfaces;

/// <summary>Marks the classes whose objects travel on the bus.</summary>
public interface IEvent;
