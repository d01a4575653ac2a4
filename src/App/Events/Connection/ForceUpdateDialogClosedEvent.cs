/*
 * Signals that the forced update dialog has closed, without a result.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class ForceUpdateDialogClosedEvent : SingletonEvent<ForceUpdateDialogClosedEvent>;
