using Brisko.Core.Net;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Common;

/// <summary>How a request to a service ended: with a value of T, or with an error and perhaps the answer that tells more.</summary>
public sealed class ServiceClientResult<T> : Result<WebErrorInfo<TransportError>>
{
    public ServiceClientResult(T responseValue, WebRequestBase? request, IWebResponse? response)
    {
        ResponseValue = responseValue;
        Request = request;
        Response = response;
    }

    public ServiceClientResult(
        TransportError error,
        WebRequestBase? request,
        IWebResponse? response,
        string? message = null,
        ErrorInfo? innerError = null,
        bool isRetryable = false
    )
        : this(
            new ErrorInfo<WebErrorInfo<TransportError>>(
                new WebErrorInfo<TransportError>(error, request, response),
                message,
                innerError
            ),
            request,
            response,
            isRetryable
        ) { }

    public ServiceClientResult(
        ErrorInfo<WebErrorInfo<TransportError>> errorInfo,
        WebRequestBase? request,
        IWebResponse? response,
        bool isRetryable
    )
        : base(errorInfo)
    {
        Request = request;
        Response = response;
        IsRetryable = isRetryable;
    }

    /// <summary>Of a success.</summary>
    public T? ResponseValue { get; }

    public WebRequestBase? Request { get; }

    public IWebResponse? Response { get; }

    /// <summary>Whether the same request may succeed later.</summary>
    public bool IsRetryable { get; }

    /// <summary>
    /// Whether the same request would be refused again. A session that has expired, a locked account, too old a game or too
    /// many requests say nothing about it.
    /// </summary>
    public bool IsRefused =>
        Response?.Status is >= 400 and < 500 and not (401 or 403 or 408 or 410 or 418 or 423 or 429);

    /// <summary>An answer without content has nothing to read, and says that it is done.</summary>
    public Verdict Verdict =>
        PeekSuccessful() || Response?.Status == 204 ? Verdict.Taken
        : IsRefused ? Verdict.Refused
        : Verdict.Open;

    public override string ToString() =>
        PeekSuccessful()
            ? $"Success: ResponseValue={Secrets.HideInText(ResponseValue?.ToString())}, Request={Request}, Response={Response}, IsRetryable={IsRetryable}"
            : $"Error: Info={ErrorInfo}, Request={Request}, Response={Response}, IsRetryable={IsRetryable}";
}
