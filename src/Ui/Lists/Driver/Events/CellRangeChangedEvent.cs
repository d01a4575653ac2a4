using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

/// <summary>A long list shows other entries, from the first to the last one in sight.</summary>
public sealed record CellRangeChangedEvent(
    ScrollPoolDriver SourceDriver,
    (int Min, int Max) PreviousRange,
    (int Min, int Max) NewRange
) : IEvent;
