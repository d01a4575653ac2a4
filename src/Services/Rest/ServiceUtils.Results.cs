using Brisko.Core.Net;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Common;

// Services say what went wrong in a table of texts, of which the first counts that the error headers contain.
public static partial class ServiceUtils
{
    /// <summary>For services that answer with a status in a JSON object, of which 0 is the good one.</summary>
    public static async Task<Result<TError>> CheckIfResponseSuccessful<TError>(
        this Task<ServiceClientResult<Dictionary<string, object?>>> task,
        TError unknownError,
        TError internalError
    )
        where TError : struct, Enum
    {
        var antecedent = await Await(task, nameof(CheckIfResponseSuccessful), internalError);
        if (!antecedent.IsSuccessful)
            return antecedent;
        var result = antecedent.SuccessValue;
        if (!result.IsSuccessful)
            return Result<TError>.Error(internalError, innerError: result.ErrorInfo);

        var json = result.ResponseValue!;
        var status = CollectionsUtil.GetNullableInt(json, "status")
            ?? CollectionsUtil.GetNullableInt(json, "status_code");
        if (status == null)
            return Result<TError>.Error(internalError, "Unable to parse status/status_code from response data.");
        if (status == 0)
            return Result<TError>.Success();
        try
        {
            return Result<TError>.Error(GetErrorInfo(json, unknownError));
        }
        catch (Exception e)
        {
            return Result<TError>.Error(internalError, "Unable to parse error info", exception: e);
        }
    }

    /// <summary>For services that report errors in headers, even of an answer that looks like a success.</summary>
    public static async Task<Result<TError>> CheckIfResponseSuccessful<T, TError>(
        this Task<ServiceClientResult<T>> task,
        IEnumerable<KeyValuePair<string, TError>> errors,
        TError unknownError,
        TError internalError
    )
    {
        var antecedent = await Await(task, nameof(CheckIfResponseSuccessful), internalError);
        if (!antecedent.IsSuccessful)
            return antecedent;
        var result = antecedent.SuccessValue;
        return result.IsSuccessful && result.Response is { } response && ErrorHeaders.Of(response).AreEmpty
            ? Result<TError>.Success()
            : Result<TError>.Error(FindError(result, errors, unknownError, internalError));
    }

    /// <summary>The value of a success, or the service's error.</summary>
    public static async Task<Result<TValue, TError>> ExtractResponse<T, TValue, TError>(
        this Task<ServiceClientResult<T>> task,
        IEnumerable<KeyValuePair<string, TError>> errors,
        TError unknownError,
        TError internalError,
        Func<T, TValue> successMapper
    )
    {
        var antecedent = await Await(task, nameof(ExtractResponse), internalError);
        if (!antecedent.IsSuccessful)
            return Result<TValue, TError>.Error(antecedent.ErrorInfo);
        var result = antecedent.SuccessValue;
        if (!result.IsSuccessful)
            return Result<TValue, TError>.Error(FindError(result, errors, unknownError, internalError));
        try
        {
            return Result<TValue, TError>.Success(successMapper(result.ResponseValue!));
        }
        catch (Exception e)
        {
            const string message = "An exception occurred while parsing the response.";
            return Result<TValue, TError>.Error(unknownError, message, exception: e);
        }
    }

    /// <summary>For services with results of their own. Failures of the network keep their message.</summary>
    public static TResult ExtractResponse<T, TError, TResult>(
        ServiceClientResult<T> result,
        IEnumerable<KeyValuePair<string, TError>> errors,
        TError unknownError,
        TError internalError,
        Func<T, TResult> successMapper,
        Func<ErrorInfo<TError>, TResult> errorMapper
    )
    {
        if (result.IsSuccessful)
        {
            try
            {
                return successMapper(result.ResponseValue!);
            }
            catch (Exception e)
            {
                Log.Error(e, "Could not create successResult object.  Result: {0}", result);
                return errorMapper(new(unknownError, "Unexpected response.", exception: e));
            }
        }

        if (result.Response is not { } response)
        {
            Log.Error("Null response.  Result: {0}", result);
            return errorMapper(new(internalError, "No response.", result.ErrorInfo));
        }
        var headers = ErrorHeaders.Of(response);
        if (headers.TryFind(errors, out var known))
        {
            Log.Error("error {0} contains error.  Result: {1}", headers.Key, result);
            return errorMapper(new(known, headers.Message));
        }
        if (IsNetworkConnectionProblemOrInternetIsUnreachable(result.ErrorInfo))
            Log.Info("Network connection problem or Internet is unreachable.  Result: {0}", result);
        else if (headers.AreEmpty)
            Log.Error("Some other transport error occurred.  Forwarding along original error.  Result: {0}", result);
        else
        {
            Log.Error(
                "Service reported some kind of error, but we don't know what it is.  Reporting as unknown error.  Result: {0}",
                result
            );
            return errorMapper(new(unknownError, headers.Message));
        }
        return errorMapper(new(internalError, result.ErrorInfo.Message, result.ErrorInfo));
    }

    /// <summary>For callers that take the client's errors as they are; the flag says whether to try again.</summary>
    public static TResult ExtractResponse<T, TResult>(
        ServiceClientResult<T> result,
        Func<T, TResult> successMapper,
        Func<ErrorInfo, bool, TResult> errorMapper
    )
    {
        if (!result.IsSuccessful)
            return errorMapper(result.ErrorInfo, result.IsRetryable);
        try
        {
            return successMapper(result.ResponseValue!);
        }
        catch (Exception e)
        {
            return errorMapper(new ErrorInfo(null, "Unexpected response.", exception: e), false);
        }
    }

    private static async Task<Result<ServiceClientResult<T>, TError>> Await<T, TError>(
        Task<ServiceClientResult<T>> task,
        string caller,
        TError internalError
    )
    {
        try
        {
            return Result<ServiceClientResult<T>, TError>.Success(await task);
        }
        catch (OperationCanceledException)
        {
            return Result<ServiceClientResult<T>, TError>.Error(internalError, $"{caller} antecedent was canceled.");
        }
        catch (Exception e)
        {
            var message = $"{caller} antecedent was faulted.";
            return Result<ServiceClientResult<T>, TError>.Error(internalError, message, exception: e);
        }
    }

    private static ErrorInfo<TError> FindError<T, TError>(
        ServiceClientResult<T> result,
        IEnumerable<KeyValuePair<string, TError>> errors,
        TError unknownError,
        TError internalError
    )
    {
        if (result.Response is not { } response)
            return new(internalError, "No response.", result.ErrorInfo);
        var headers = ErrorHeaders.Of(response);
        if (headers.TryFind(errors, out var known))
            return new(known, headers.Message);
        return headers.AreEmpty
            ? new(internalError, "Error occurred, but no error headers were provided.", result.ErrorInfo)
            : new(unknownError, $"Error unrecognized: {headers.Key}", result.ErrorInfo);
    }

    private readonly record struct ErrorHeaders(string? Category, string? Message)
    {
        public string Key => $"{Category}|{Message}";

        public bool AreEmpty => string.IsNullOrEmpty(Category) && string.IsNullOrEmpty(Message);

        public static ErrorHeaders Of(IWebResponse response) =>
            new(response.GetHeader("ERROR-CATEGORY"), response.GetHeader("ERROR-MESSAGE"));

        public bool TryFind<TError>(IEnumerable<KeyValuePair<string, TError>> errors, out TError error)
        {
            foreach (var (text, value) in errors)
            {
                if (!Key.Contains(text, StringComparison.Ordinal))
                    continue;
                error = value;
                return true;
            }
            error = default!;
            return false;
        }
    }
}
