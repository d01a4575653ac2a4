namespace Brisko.Plenk.Services.Hublet;

/// <summary>Negative codes are the client's own, the others the server's. It may send more than are named here.</summary>
public enum ErrorCode
{
    ClientDisposed = -1000,
    TransportStateIncorrect = -1001,
    CreateSessionMaxAttempsReached = -1002,
    BadRequest = 400,
    Unauthorized = 401,
    NotFound = 404,
    ServerError = 500,
    SessionBadRequestMissingAccessToken = 1001,
    SessionBadRequestMissingClientId = 1002,
    SessionUnauhtorizedInvalidAuthenticationToken = 1100,
    SessionBadRequestInvalidClientId = 1103,
    SessionConflictAuthenticationInProgress = 1201,
    SessionConflictAlreadyEstablished = 1202,
    SessionConflictClosePriorSessions = 1203,
}
