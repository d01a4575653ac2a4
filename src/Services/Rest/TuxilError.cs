namespace Brisko.Plenk.Services.Common;

/// <summary>What the gateway in front of the services complains about.</summary>
public enum TuxilError
{
    AppConfigError,
    AuthError,
    AuthExpired,
    AuthInvalidated,
    AuthException,
    InvalidAuthCode,
    JwtConfigError,
    Malformed,
    NetworkTokenInvalid,
    ServiceUnavailable,
    Timeout,

    /// <summary>The gateway's error, but of no known category.</summary>
    Undefined,

    /// <summary>No error of the gateway.</summary>
    None,
}
