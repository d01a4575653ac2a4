/*
 * Why ShouldShowConsentPrompt failed. An answer without the needed fields is an InternalError.
 */
namespace Brisko.Plenk.Services.Messaging;

public enum ShowOptInConsentError
{
    Unknown = -1,
    PreconditionFailure = -2,
    InternalError = -3,
}
