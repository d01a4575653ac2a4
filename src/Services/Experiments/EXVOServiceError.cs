/*
 * Codes for a request that failed as a whole. ErrorCodes splits the names before each capital, so
 * LookupErrorClientidGroups gives LOOKUP_ERROR_CLIENTID_GROUPS; spelled with ClientId it would
 * give CLIENT_ID and no longer match.
 */
namespace Brisko.Plenk.Services.EXVO;

/// <summary>Why no experiment at all was assigned.</summary>
public enum EXVOServiceError
{
    Unknown = -1,
    ImplementationError = -2,
    PathNotFound = -100,
    InvalidAuthorization = -101,
    InvalidContentType = -102,
    InvalidPayloadAssign = -103,
    SnidAndUserIdNotFound = -104,
    VridNotFound = -105,
    InvalidPayloadAssignMulti = -106,
    InvalidMessagePayload = -107,
    ExperimentAssignmentFailure = -108,
    ClientTimeout = -109,
    InternalError = -110,
    LookupErrorClientidGroups = -111,
    LookupInvalidClientidGroups = -112,
    LookupErrorAttributeDefinitions = -113,
    BadGateway = -114,
    UnexpectedResult = -115,
    MaxRequestBodySizeExceeded = -116,
    InvalidPayload = -117,
}
