using Brisko.EventBus.Interfaces;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The entry is out of sight; its cell will show others.</summary>
public sealed record CellReleasedEvent(int Index, SceneObject Cell, ScrollPoolDriver SourceDriver) : IEvent;
