namespace Brisko.Plenk.Grpc;

/// <summary>Puts the path under which a service stands before the path of each call.</summary>
public sealed class GrpcWebPreprocessingHandler(string path, HttpMessageHandler innerHandler)
    : DelegatingHandler(innerHandler)
{
    protected override Task<HttpResponseMessage> SendAsync(
        HttpRequestMessage request,
        CancellationToken cancellationToken
    )
    {
        if (path.Length > 0 && request.RequestUri is { } uri)
            request.RequestUri = new Uri($"{uri.Scheme}://{uri.Host}:{uri.Port}/{path}{uri.AbsolutePath}");
        return base.SendAsync(request, cancellationToken);
    }
}
