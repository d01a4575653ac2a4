using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

/// <summary>The home screen shows another panel. Panels are named by the keys of their tabs' texts.</summary>
/// <param name="previousPanelName">None at the first time.</param>
public sealed class PanelReachedEvent(
    string reachedPanelName,
    int reachedPanelIndex,
    string? previousPanelName,
    int previousPanelIndex
) : IEvent
{
    public string ReachedPanelName => reachedPanelName;

    public int ReachedPanelIndex => reachedPanelIndex;

    public string? PreviousPanelName => previousPanelName;

    public int PreviousPanelIndex => previousPanelIndex;
}
