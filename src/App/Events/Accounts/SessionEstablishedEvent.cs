/*
 * Signals that a session has been established, without carrying the session.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class SessionEstablishedEvent : SingletonEvent<SessionEstablishedEvent>;
