/*
 * Asks GameModeManager to find its cards anew.
 */
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;

namespace Lexaloo.Game;

public sealed class GameModeSectionNeedsUpdateEvent : SingletonEvent<GameModeSectionNeedsUpdateEvent>, IToldOnce;
