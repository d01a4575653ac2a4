/*
 * Concerns closing the auth code dialog; a plain event without data.
 */
using Brisko.EventBus.Interfaces;

namespace Lexaloo.App;

public sealed class RequestAuthCodeDialogCloseEvent : IEvent;
