using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

/// <summary>A moment has come at which a popup may show.</summary>
public sealed record PopupTriggerEvent(string TriggerKey) : IEvent;
