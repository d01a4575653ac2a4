/*
 * Signals that an update is required, without naming a version.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class ForceUpdateRequiredEvent : SingletonEvent<ForceUpdateRequiredEvent>;
