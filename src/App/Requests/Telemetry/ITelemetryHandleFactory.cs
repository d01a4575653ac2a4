namespace Lexaloo.App;

public interface ITelemetryHandleFactory
{
    /// <summary>For a request, from its first attempt until its result is known.</summary>
    ITelemetryHandle StartNetworkTelemetry(
        string requestId,
        string microservice,
        string networkStack,
        string contentType
    );

    /// <summary>For the reading of an answer.</summary>
    ITelemetryHandle StartNetworkResponseMetadataTelemetry(string requestId, bool isResponseProtobufEncoded);
}
