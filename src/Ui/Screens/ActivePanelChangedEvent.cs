using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

/// <summary>The home screen is on its way to another panel.</summary>
/// <param name="activePanelName">The key of its tab's text.</param>
public sealed class ActivePanelChangedEvent(string activePanelName) : IEvent
{
    public string ActivePanelName => activePanelName;
}
