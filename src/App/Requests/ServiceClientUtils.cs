using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Google.Protobuf;
using Lexaloo.Common.Json;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.App;

/// <summary>Tells what kind of answer a request got.</summary>
public static class ServiceClientUtils
{
    public const string ContentTypeHeaderKey = "Content-Type";
    public const string AcceptTypeHeader = "Accept";
    public const string ProtobufApplicationHeaderValue = "application/x-protobuf";
    public const string JSONApplicationHeaderValue = "application/json";

    internal const string DuplicateRequestRejectedMessage = "Call is already in flight";
    private const string LoggedOutMessage = "Player has logged out";

    /// <summary>Whether nothing was asked because the same is being asked already.</summary>
    public static bool IsDuplicateResult<T>(ServiceClientResult<T> result) => IsDuplicateError(result.ErrorInfo);

    public static bool IsDuplicateError(ErrorInfo<WebErrorInfo<TransportError>>? errorInfo) =>
        errorInfo is { Error.ErrorType: TransportError.PreconditionFailed, Message: DuplicateRequestRejectedMessage };

    /// <summary>Whether the player who asked has logged out meanwhile, and needn't hear that it failed.</summary>
    public static bool IsLoggedOutResult<T>(ServiceClientResult<T> result) =>
        result.ErrorInfo is { Error.ErrorType: TransportError.PreconditionFailed, Message: LoggedOutMessage };

    public static ServiceClientResult<T> LoggedOut<T>() =>
        new(TransportError.PreconditionFailed, null, null, LoggedOutMessage);

    /// <summary>Whether nothing was asked because the data that the caller has is fresh.</summary>
    public static bool IsFreshResult<T>(ServiceClientResult<T> result) =>
        result is { IsSuccessful: true, Request: null }
        && EqualityComparer<T>.Default.Equals(result.ResponseValue, default);

    public static bool IsProtobufEncoded(IWebResponse? response) =>
        response?.GetHeader(ContentTypeHeaderKey) == ProtobufApplicationHeaderValue;

    /// <summary>What an answer with a body says, in JSON or as a message. One that isn't whole throws.</summary>
    /// <returns>None for a message where none is expected.</returns>
    public static T? ReadAnswer<T>(IWebResponse response)
    {
        if (!IsProtobufEncoded(response))
            return LexaJsonSerializer.ReadResponse<T>(response.Text!);
        if (!IsMessage<T>())
            return default;
        var message = Activator.CreateInstance<T>();
        ((IMessage)message!).MergeFrom(response.Bytes!);
        return message;
    }

    internal static bool IsMessage<T>() => typeof(IMessage).IsAssignableFrom(typeof(T));

    /// <summary>Whether no answer came, in time or at all.</summary>
    public static bool IsResultTimeout<T>(ServiceClientResult<T> result) =>
        !result.IsSuccessful && (result.Response is null or { Status: 0 } || IsTimeout(result.ErrorInfo!));

    /// <summary>Why the back end refused a request; none when it didn't, or didn't say.</summary>
    public static HqxServiceError? GetHqxServiceError<T>(ServiceClientResult<T> result) =>
        result.IsSuccessful ? null : ReadRefusal<HqxServiceError>(result.Response);

    /// <summary>What the answer to a refused request tells; none when that can't be read.</summary>
    public static T? ReadRefusal<T>(IWebResponse? response)
        where T : class
    {
        if (response?.Text is not { Length: > 0 } text)
            return null;
        try
        {
            return LexaJsonSerializer.ReadResponse<T>(text);
        }
        catch (JsonException e)
        {
            Log<HqxClient>.Warn(e, "Can't read why a request was refused: {0}", text);
            return null;
        }
    }

    internal static bool IsTimeout(ErrorInfo<WebErrorInfo<TransportError>> error) =>
        error.Error.ErrorType == TransportError.Timeout
        || (
            error.Error.ErrorType == TransportError.InternalError
            && error.InnerError is ErrorInfo<WebErrorInfo<WebError>> { Error.ErrorType: WebError.Timeout }
        );
}
