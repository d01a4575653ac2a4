/*
 * Signals that the board begins its closing animation; GameboardClosedEvent is separate.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class GameboardCloseAnimStartedEvent : SingletonEvent<GameboardCloseAnimStartedEvent>;
