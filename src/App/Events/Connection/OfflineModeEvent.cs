/*
 * Signals offline mode; no flag tells its start from its end.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class OfflineModeEvent : SingletonEvent<OfflineModeEvent>;
