namespace Brisko.Plenk.Services.Common;

/// <summary>Why a request to a service failed before anybody read its answer.</summary>
public enum TransportError
{
    None = 1,

    /// <summary>The request was canceled.</summary>
    Unknown = -1,

    /// <summary>The web layer failed; its error is the inner one.</summary>
    InternalError = -2,

    CouldNotSerializeRequest = -3,
    CouldNotDeserializeResponse = -4,
    Timeout = -5,

    /// <summary>The client is disposed, or there is no path.</summary>
    PreconditionFailed = -6,
}
