/*
 * Asks for the board to close; GameboardClosedEvent reports the closing.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class RequestCloseGameboardEvent : SingletonEvent<RequestCloseGameboardEvent>;
