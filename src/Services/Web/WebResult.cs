/*
 * Pairs the outcome of a request with the request and any response, on top of the success or error
 * state kept by Result. The constructor chosen decides the outcome: the short one passes no error
 * to the base, the long one wraps the error kind, request and response into an ErrorInfo.
 */
using Brisko.Core.Util;

namespace Brisko.Core.Net;

/// <summary>How a request ended.</summary>
public sealed class WebResult : Result<WebErrorInfo<WebError>>
{
    /// <summary>
    /// For a success; IsRetryable stays false.
    /// </summary>
    public WebResult(WebRequestBase request, IWebResponse? response)
    {
        Request = request;
        Response = response;
    }

    /// <summary>
    /// The request and response go into the error info as well, so that an error handed on without
    /// this result still tells which exchange failed.
    /// </summary>
    public WebResult(
        WebRequestBase request,
        IWebResponse? response,
        bool isRetryable,
        WebError error,
        string? message,
        ErrorInfo? innerError = null,
        Exception? exception = null
    )
        : base(
            new ErrorInfo<WebErrorInfo<WebError>>(
                new WebErrorInfo<WebError>(error, request, response),
                message,
                innerError,
                exception
            )
        )
    {
        Request = request;
        Response = response;
        IsRetryable = isRetryable;
    }

    public WebRequestBase Request { get; }

    public IWebResponse? Response { get; }

    /// <summary>Whether the same request may succeed later.</summary>
    public bool IsRetryable { get; }

    public override string ToString() =>
        PeekSuccessful()
            ? $"Success - Request: {Request}\nResponse: {Response}"
            : $"Error - Error Info: {ErrorInfo}, Retryable: {IsRetryable}, Request: {Request}\nResponse: {Response}";
}
