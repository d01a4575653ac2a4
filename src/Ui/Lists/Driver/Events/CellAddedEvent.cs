using Brisko.EventBus.Interfaces;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A long list shows an entry.</summary>
public sealed record CellAddedEvent(int Index, SceneObject Cell, ScrollPoolDriver SourceDriver) : IEvent;
