/*
 * Why SetOptInStatus failed. After PreconditionFailure nothing was sent.
 */
namespace Brisko.Plenk.Services.Messaging;

public enum OptInStatusError
{
    Unknown = -1,
    PreconditionFailure = -2,
    InternalError = -3,
}
