/*
 * Signals that global chat has been disabled, with no further details.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class GlobalChatDisabledEvent : SingletonEvent<GlobalChatDisabledEvent>;
