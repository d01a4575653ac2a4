/*
 * Lets GrpcCallOptionsUtils choose the deadline of each asynchronous unary call before it goes on.
 * Blocking and streaming calls aren't overridden, so they pass with the options they have.
 */
using Grpc.Core;
using Grpc.Core.Interceptors;

namespace Brisko.Plenk.Grpc;

public sealed class GrpcCallOptionsInterceptor(GrpcChannelConfiguration config, int minimumDeadlineMs) : Interceptor
{
    private readonly GrpcChannelConfiguration _config = config ?? throw new ArgumentNullException(nameof(config));

    public override AsyncUnaryCall<TResponse> AsyncUnaryCall<TRequest, TResponse>(
        TRequest request,
        ClientInterceptorContext<TRequest, TResponse> context,
        AsyncUnaryCallContinuation<TRequest, TResponse> continuation
    )
    {
        var options = GrpcCallOptionsUtils.WithDeadline(context.Options, _config, minimumDeadlineMs);
        // The options of a context can't be set, so a new one carries the method and host over.
        return continuation(
            request,
            new ClientInterceptorContext<TRequest, TResponse>(context.Method, context.Host, options)
        );
    }
}
