namespace Brisko.Core.Net.Engine;

/// <summary>What came of a transfer: an answer, or as much of one as there was before an error.</summary>
/// <param name="Error">Null when all went well.</param>
/// <param name="Text">The body, if that is one. Made here, so that no frame has to wait for it.</param>
internal sealed record TransferOutcome(
    int ResponseCode = 0,
    IReadOnlyDictionary<string, string>? Headers = null,
    byte[]? Body = null,
    string? Error = null,
    EngineWebRequestError RequestError = EngineWebRequestError.OK,
    string? Text = null
);
