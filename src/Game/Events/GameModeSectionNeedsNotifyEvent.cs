using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;

namespace Lexaloo.Game;

/// <summary>The cards have changed.</summary>
public sealed class GameModeSectionNeedsNotifyEvent : SingletonEvent<GameModeSectionNeedsNotifyEvent>, IToldOnce;
