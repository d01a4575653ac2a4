using Brisko.Core.JsonUtil;
using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Common;

/// <summary>Turns the results of the client into those of a service.</summary>
public static partial class ServiceUtils
{
    private static readonly LoggerBase Log = LoggerFactory.Instance.ForType(typeof(ServiceUtils));

    /// <summary>Releases the request of a success; that of a failure may still be looked at.</summary>
    public static async Task<ServiceClientResult<T>> CallbackDisposeRequestOnSuccess<T>(
        this Task<ServiceClientResult<T>> task
    )
    {
        var result = await task;
        if (result.IsSuccessful)
            result.Request?.Dispose();
        return result;
    }

    /// <summary>For requests whose outcome matters to nobody.</summary>
    public static void IgnoreErrors<T>(this Task<T> task)
        where T : Result =>
        task.Callback(completed =>
        {
            if (completed.IsCompletedSuccessfully)
                completed.Result.PreventUncheckedError();
            else
                _ = completed.Exception;
        });

    /// <summary>Whether it was the network, so that there is no use in looking for a fault of the service.</summary>
    public static bool IsNetworkConnectionProblemOrInternetIsUnreachable(ErrorInfo? error) =>
        error?.InnerError is ErrorInfo<WebErrorInfo<WebError>> failure
        && (
            failure.Error.ErrorType
                is WebError.NetworkingError
                    or WebError.Timeout
                    or WebError.NoDns
                    or WebError.NoInternet
            // Nobody listens there.
            || failure.Message.Contains("Cannot connect to destination host", StringComparison.Ordinal)
        );

    public static IReadOnlyDictionary<string, T>? ParseReadOnlyDictionary<T>(
        JsonReader reader,
        Func<JsonReader, T> parser
    ) => JsonReaderUtils.ParseDictionary(reader, parser);

    public static BriskoServiceResponse<TData, TErrorData>? ParseQsr<TData, TErrorData>(
        ServiceClientResult<string> result,
        Func<JsonReader?, TData> parseData,
        Func<JsonReader?, TErrorData> parseError
    ) =>
        BriskoServiceResponse<TData, TErrorData>.Parse(
            new JsonReader(result.Response?.Text ?? ""),
            parseData,
            parseError
        );

    /// <summary>Reads the error that a service describes in its answer.</summary>
    public static ErrorInfo<TError> GetErrorInfo<TError>(Dictionary<string, object?> json, TError unknownError)
        where TError : struct, Enum
    {
        var error = CollectionsUtil.GetDictionary(json, "error")
            ?? CollectionsUtil.GetDictionary(json, "error_data")
            ?? throw new InvalidDataException(
                "The given dictionary does not have valid values for neither key \"error\" nor \"error_data\""
            );
        var code = CollectionsUtil.GetIntOrThrow(error, "code");
        var message = CollectionsUtil.GetStringOrThrow(error, "message");
        var value = (TError)Enum.ToObject(typeof(TError), code);
        if (Enum.IsDefined(value))
            return new(value, message);

        Log.Warn("Received error with unknown code: {0}. Defaulting to GraphServiceError.Unknown.", code);
        return new(unknownError, FormattableString.Invariant($"[Unknown Error Code: {code}] {message}"));
    }
}
