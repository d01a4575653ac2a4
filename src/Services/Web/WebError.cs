namespace Brisko.Core.Net;

/// <summary>Why a request failed.</summary>
public enum WebError
{
    None = 1,
    UnknownError = -1,
    NoInternet = -2,
    NoDns = -3,
    Timeout = -4,

    /// <summary>The server answered, but not with a success.</summary>
    Status = -6,

    ProgressTimeout = -7,
    BadRequest = -8,
    SslError = -9,

    /// <summary>The connection was lost on the way.</summary>
    NetworkingError = -10,

    Canceled = -11,
}
