using Brisko.Core.JsonUtil;
using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Identity;

// What becomes of an answer, or of none.
public static partial class IdentityServiceUtils
{
    /// <param name="parseData">Gives null for what it can't use, which is then an error.</param>
    public static async Task<Result<T, IdentityServiceError>> ParseIdentityServiceResponse<T>(
        Task<ServiceClientResult<string>> requestTask,
        Func<JsonReader?, T?> parseData
    )
        where T : notnull
    {
        var answer = await requestTask;
        if (!answer.IsSuccessful && FindTransportError(answer.ErrorInfo) is { } transportError)
            return Failure<T>(transportError, answer.ErrorInfo.InnerError?.Message ?? answer.ErrorInfo.Message);
        if (string.IsNullOrEmpty(answer.Response?.Text))
            return Failure<T>(IdentityServiceErrorCategory.RequestParseException, "Null response got.");
        try
        {
            return ServiceUtils
                .ParseQsr(answer, parseData, IdentityServiceError.Parse)
                ?.Result.Match(
                    data =>
                        data is null
                            ? Failure<T>(IdentityServiceErrorCategory.RequestParseException, "No data got.")
                            : Result<T, IdentityServiceError>.Success(data),
                    error => error is null ? null : Result<T, IdentityServiceError>.Error(error, error.Message)
                )
                ?? Failure<T>(IdentityServiceErrorCategory.Unknown, "No error data got.");
        }
        catch (ParseException e)
        {
            return Failure<T>(IdentityServiceErrorCategory.RequestParseException, "Unreadable response got.", e);
        }
    }

    /// <summary>For answers without data.</summary>
    public static async Task<Result<IdentityServiceError>> ParseIdentityServiceResponse(
        Task<ServiceClientResult<string>> requestTask
    ) => await ParseIdentityServiceResponse<Unit>(requestTask, _ => default);

    private static Result<T, IdentityServiceError> Failure<T>(
        IdentityServiceErrorCategory category,
        string message,
        Exception? exception = null
    ) =>
        Result<T, IdentityServiceError>.Error(
            new IdentityServiceError(0, category, message),
            message,
            exception: exception
        );

    /// <returns>Null when the answer itself tells what is wrong.</returns>
    private static IdentityServiceErrorCategory? FindTransportError(ErrorInfo<WebErrorInfo<TransportError>> error) =>
        (error.Error.ErrorType, (error.InnerError as ErrorInfo<WebErrorInfo<WebError>>)?.Error.ErrorType) switch
        {
            (TransportError.CouldNotSerializeRequest, _) => IdentityServiceErrorCategory.MalformedRequest,
            (TransportError.CouldNotDeserializeResponse, _) => IdentityServiceErrorCategory.RequestParseException,
            (TransportError.Timeout, _)
            or (
                _,
                WebError.NoInternet
                    or WebError.NoDns
                    or WebError.SslError
                    or WebError.NetworkingError
                    or WebError.Timeout
                    or WebError.ProgressTimeout
            ) => IdentityServiceErrorCategory.NoConnection,
            _ when ServiceUtils.IsNetworkConnectionProblemOrInternetIsUnreachable(error) =>
                IdentityServiceErrorCategory.NoConnection,
            _ => null,
        };
}
