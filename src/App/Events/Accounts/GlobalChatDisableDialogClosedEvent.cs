/*
 * Signals that the global chat disabling dialog closed, without any choice.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class GlobalChatDisableDialogClosedEvent : SingletonEvent<GlobalChatDisableDialogClosedEvent>;
