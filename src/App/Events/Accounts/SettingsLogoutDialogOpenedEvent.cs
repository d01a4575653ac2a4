/*
 * Signals that the logout dialog in the settings has opened.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class SettingsLogoutDialogOpenedEvent : SingletonEvent<SettingsLogoutDialogOpenedEvent>;
