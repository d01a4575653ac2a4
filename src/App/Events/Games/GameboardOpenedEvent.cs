/*
 * Signals that the board is open, without naming the game.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class GameboardOpenedEvent : SingletonEvent<GameboardOpenedEvent>;
