using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>The player finds a link in his e-mail.</summary>
/// <param name="OnDialogConfirmed">Completed by whoever tells him; the login waits for it.</param>
public sealed record VerificationEmailSentEvent(string EmailAddress, TaskCompletionSource<bool> OnDialogConfirmed)
    : IEvent;
