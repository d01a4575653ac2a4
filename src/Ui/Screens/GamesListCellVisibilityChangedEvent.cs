using Brisko.EventBus.Interfaces;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A cell of the games list has come into sight, or gone. Cells go on to other entries.</summary>
public sealed record GamesListCellVisibilityChangedEvent(SceneObject Cell, bool IsVisible) : IEvent;
