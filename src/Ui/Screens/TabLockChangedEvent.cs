using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

/// <summary>What a tab leads to was unlocked.</summary>
public sealed class TabLockChangedEvent(string tabProtoId) : IEvent
{
    public string TabProtoId => tabProtoId;
}
