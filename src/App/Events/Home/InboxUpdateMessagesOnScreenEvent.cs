/*
 * Concerns updating inbox messages on screen; IToldOnce without a shared instance.
 */
using Brisko.EventBus.Interfaces;

namespace Lexaloo.App;

public sealed class InboxUpdateMessagesOnScreenEvent : IToldOnce;
