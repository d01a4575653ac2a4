using System.Net;

namespace Brisko.DLC;

/// <summary>The files below a URL.</summary>
public sealed class HttpFileSystem(
    string remoteUriRoot,
    int timeoutForRequestsInMilliseconds,
    int timeoutForReadWriteInMilliseconds,
    IFormatLogger? logger
) : ReadOnlyFileSystem
{
    public string RemoteUriRoot { get; } = remoteUriRoot.TrimEnd('/');

    /// <summary>How long a server may take to answer. Streams keep the value with which they were opened.</summary>
    public int TimeoutForRequestsInMilliseconds { get; set; } = timeoutForRequestsInMilliseconds;

    /// <summary>How long each read of an answer may take.</summary>
    public int TimeoutForReadWriteInMilliseconds { get; set; } = timeoutForReadWriteInMilliseconds;

    public override bool CanSeek => true;

    public override bool FileExists(string relativePath)
    {
        try
        {
            using var response = Head(relativePath, "FileExists");
            return response.StatusCode == HttpStatusCode.OK;
        }
        catch (HttpRequestException e)
            when (e.StatusCode
                    is HttpStatusCode.MovedPermanently
                        or HttpStatusCode.Found
                        or HttpStatusCode.NotFound
                        or HttpStatusCode.Gone
            )
        {
            return false;
        }
    }

    /// <returns>-1 when the server doesn't tell.</returns>
    public override long GetFileLength(string relativePath)
    {
        using var response = Head(relativePath, "GetFileLength");
        return response.Content.Headers.ContentLength ?? -1;
    }

    public override string GetFullPath(string relativePath) => $"{RemoteUriRoot}/{relativePath}";

    public override Stream Open(string relativePath, FileMode mode, FileAccess access, FileShare share) =>
        mode == FileMode.Open && access == FileAccess.Read
            ? new HttpFileStream(
                GetFullPath(relativePath),
                TimeoutForRequestsInMilliseconds,
                TimeoutForReadWriteInMilliseconds,
                logger
            )
            : throw new NotSupportedException(
                "HttpFileSystem currently only supports FileMode.Open and FileAccess.Read."
            );

    private HttpResponseMessage Head(string relativePath, string operationName)
    {
        var uri = GetFullPath(relativePath);
        return HttpResponseHelper.GetResponseLoggingWrapper(
            new HttpRequestMessage(HttpMethod.Head, uri),
            TimeoutForRequestsInMilliseconds,
            logger,
            $"{operationName}(HEAD {uri})"
        );
    }
}
