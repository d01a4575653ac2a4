using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

/// <summary>The badge of a tab says something else.</summary>
public sealed class TabBadgeChangedEvent(string tabProtoId) : IEvent
{
    public string TabProtoId => tabProtoId;
}
