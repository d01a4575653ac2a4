/*
 * Signals that account settings have changed, without saying which ones.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class AccountSettingsUpdatedEvent : SingletonEvent<AccountSettingsUpdatedEvent>;
