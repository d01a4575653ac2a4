using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

/// <summary>The popup for that moment shows, or none does.</summary>
public sealed record HandledPopupTriggerEvent(string TriggerKey, bool HasShown) : IEvent;
