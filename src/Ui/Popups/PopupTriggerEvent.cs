using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

/// <summary>A moment has come at which a popup may show.</summary>
/// <param name="Place">The dialog that a popup is about, which needs no end before it. Without one it is what lies below all.</param>
public sealed record PopupTriggerEvent(string TriggerKey, DialogBase? Place = null) : IEvent;
