/*
 * Steps into asynchronous unary calls: it starts a measurement, adds headers, passes the call on
 * and wraps the answer so that its outcome is logged. The caller gets the same response or
 * exception as without it. Without a telemetry factory only the headers are added.
 */
using Brisko.Plenk.Grpc;
using Grpc.Core;
using Grpc.Core.Interceptors;
using Grpc.Net.Client.Web;

namespace Lexaloo.App;

/// <summary>Names the game in each call of a channel, and measures how the call ends.</summary>
public class GrpcInterceptorLexaloo(
    GrpcChannelConfiguration channelConfiguration,
    string userAgent,
    ITelemetryHandleFactory? telemetryHandleFactory
) : Interceptor
{
    /// <summary>
    /// Logged when a call ends with something other than an RpcException, so that there is no
    /// status to name.
    /// </summary>
    private const string NoResult = "no_result";

    private readonly bool _isWeb = IsWeb(channelConfiguration);

    public override AsyncUnaryCall<TResponse> AsyncUnaryCall<TRequest, TResponse>(
        TRequest request,
        ClientInterceptorContext<TRequest, TResponse> context,
        AsyncUnaryCallContinuation<TRequest, TResponse> continuation
    )
    {
        var telemetry = telemetryHandleFactory?.StartNetworkTelemetry(
            context.Method.Name,
            context.Method.ServiceName.Replace('.', '_'),
            GetNetworkStackForTelemetry(channelConfiguration),
            "protobuf"
        );
        var headers = context.Options.Headers ?? [];
        headers.Add("User-Agent", userAgent);
        if (_isWeb)
            headers.Add("protocol", "web");
        // The context is built anew because headers created here are not yet part of the options
        // the call came with.
        var call = continuation(
            request,
            new ClientInterceptorContext<TRequest, TResponse>(
                context.Method,
                context.Host,
                context.Options.WithHeaders(headers)
            )
        );
        // Only the response is wrapped; headers, status, trailers and disposal still go to the
        // inner call.
        return new AsyncUnaryCall<TResponse>(
            Watch(call.ResponseAsync, telemetry),
            call.ResponseHeadersAsync,
            call.GetStatus,
            call.GetTrailers,
            call.Dispose
        );
    }

    public static string GetNetworkStackForTelemetry(GrpcChannelConfiguration configuration) =>
        IsWeb(configuration) ? "grpcweb" : "grpc";

    /// <summary>
    /// "GrpcWeb" names a mode and gives true; null or an unknown name gives false, which means
    /// plain gRPC.
    /// </summary>
    private static bool IsWeb(GrpcChannelConfiguration configuration) =>
        Enum.TryParse<GrpcWebMode>(configuration.GrpcWebMode, out _);

    /// <summary>
    /// The result is logged before the handle is disposed on leaving. Both catches throw again, so
    /// the measurement never hides a failure.
    /// </summary>
    private static async Task<T> Watch<T>(Task<T> answer, ITelemetryHandle? telemetry)
    {
        using var _ = telemetry;
        try
        {
            var response = await answer;
            telemetry?.LogResult($"response.{StatusCode.OK}", reportGauge: true);
            return response;
        }
        catch (RpcException e)
        {
            telemetry?.LogResult($"response.{e.StatusCode}", reportGauge: false);
            throw;
        }
        catch
        {
            telemetry?.LogResult(NoResult, reportGauge: false);
            throw;
        }
    }
}
