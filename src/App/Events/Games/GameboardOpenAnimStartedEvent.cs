/*
 * Signals that the board begins its opening animation; GameboardOpenedEvent is separate.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class GameboardOpenAnimStartedEvent : SingletonEvent<GameboardOpenAnimStartedEvent>;
