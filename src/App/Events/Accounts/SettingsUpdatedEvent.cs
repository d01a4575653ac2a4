/*
 * Signals changed settings without naming them, apart from AccountSettingsUpdatedEvent.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class SettingsUpdatedEvent : SingletonEvent<SettingsUpdatedEvent>;
