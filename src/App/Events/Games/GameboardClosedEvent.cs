/*
 * Signals that the board is closed, without naming the game.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class GameboardClosedEvent : SingletonEvent<GameboardClosedEvent>;
