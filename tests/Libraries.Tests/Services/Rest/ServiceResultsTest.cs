/*
 * Checks how an answer becomes a value or a typed error, without a server: the tests build
 * ServiceClientResult objects by hand. Three sources of an error are covered: the error headers, a
 * status field in the JSON, and an envelope with either data or error data. Extract and Described
 * shorten the calls for the test of ExtractResponse, where the parser or the awaited task itself
 * goes wrong. Known errors are found through Errors or by their enum number; the rest falls back
 * to Unknown or Internal.
 */
using Brisko.Core.JsonUtil;
using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Lexaloo.Tests.Services.Rest;

public class ServiceResultsTest
{
    /// <summary>
    /// A key may hold a category and, after the bar, a part of the message: "full|guild" fits the
    /// category a.full with the message "guild is closed". A key without a bar, such as "gone",
    /// needs the category alone.
    /// </summary>
    private static readonly Dictionary<string, Error> Errors = new()
    {
        ["full|guild"] = Error.Full,
        ["gone"] = Error.Gone,
    };

    /// <summary>
    /// The numbers matter: a code in a JSON answer is matched against them, so 6 becomes Gone,
    /// while 9 has no member and becomes Unknown.
    /// </summary>
    public enum Error
    {
        Full = 5,
        Gone = 6,
        Unknown = -1,
        Internal = -2,
    }

    /// <summary>
    /// The headers count even when the request succeeded, as the second case shows. An unknown
    /// category is put into the message so that it can be found later, and a failure without
    /// headers is Internal.
    /// </summary>
    [Theory]
    [InlineData(true, null, null, null, "")]
    [InlineData(true, "gone", "m", Error.Gone, "m")]
    [InlineData(false, "a.full", "guild is closed", Error.Full, "guild is closed")]
    [InlineData(false, "a.other", "m", Error.Unknown, "Error unrecognized: a.other|m")]
    [InlineData(false, null, null, Error.Internal, "Error occurred, but no error headers were provided.")]
    public async Task Headers_tell_the_error(
        bool isSuccess,
        string? category,
        string? text,
        Error? error,
        string message
    )
    {
        // This dictionary is case-sensitive, and the two names are written in different case on
        // purpose: the lookup in the response has to find both.
        var headers = new Dictionary<string, string>();
        if (category != null)
            headers["ERROR-CATEGORY"] = category;
        if (text != null)
            headers["error-message"] = text;
        var response = new BasicWebResponse(200, "x", headers: headers);
        var answer = isSuccess
            ? new ServiceClientResult<string>("x", null, response)
            : new ServiceClientResult<string>(TransportError.InternalError, null, response, "broken");

        var outcome = await Task.FromResult(answer).CheckIfResponseSuccessful(Errors, Error.Unknown, Error.Internal);

        Assert.Equal(error, outcome.ErrorInfo?.Error);
        Assert.Equal(message, outcome.ErrorInfo?.Message ?? "");
    }

    [Fact]
    public async Task A_value_is_extracted_or_the_reason_why_not()
    {
        var success = Task.FromResult(new ServiceClientResult<string>("5", null, new BasicWebResponse(200)));
        // No response object at all, as after a timeout. The reader is not reached, and the error
        // is Internal.
        var silence = Task.FromResult(new ServiceClientResult<string>(TransportError.Timeout, null, null, "slow"));
        // FromCanceled throws unless its token is already canceled, hence the true.
        var canceled = Task.FromCanceled<ServiceClientResult<string>>(new CancellationToken(true));
        var faulted = Task.FromException<ServiceClientResult<string>>(new IOException());

        Assert.Equal(5, (await Extract(success, int.Parse)).SuccessValue);
        // The answer did arrive but could not be read, so this is Unknown; the three cases below
        // never had an answer to read and give Internal.
        Assert.Equal(
            (Error.Unknown, "An exception occurred while parsing the response."),
            Described(await Extract(success, _ => throw new FormatException()))
        );
        Assert.Equal((Error.Internal, "No response."), Described(await Extract(silence, int.Parse)));
        Assert.Equal(
            (Error.Internal, "ExtractResponse antecedent was canceled."),
            Described(await Extract(canceled, int.Parse))
        );
        Assert.Equal(
            (Error.Internal, "ExtractResponse antecedent was faulted."),
            Described(await Extract(faulted, int.Parse))
        );
    }

    /// <summary>
    /// A status of 0 is success and outweighs the status_code of 5 beside it. Otherwise the error
    /// is read from either error or error_data. An unmatched code is kept in the message, as in
    /// "[Unknown Error Code: 9] m".
    /// </summary>
    [Theory]
    [InlineData("""{"status":0,"status_code":5}""", null, "")]
    [InlineData("""{"status_code":1,"error":{"code":6,"message":"m"}}""", Error.Gone, "m")]
    [InlineData("""{"status":1,"error_data":{"code":9,"message":"m"}}""", Error.Unknown, "[Unknown Error Code: 9] m")]
    [InlineData("""{"status":1}""", Error.Internal, "Unable to parse error info")]
    [InlineData("{}", Error.Internal, "Unable to parse status/status_code from response data.")]
    public async Task A_status_in_the_answer_tells_the_error(string json, Error? error, string message)
    {
        var answer = new ServiceClientResult<Dictionary<string, object?>>(
            (Dictionary<string, object?>)Json.Deserialize(json)!,
            null,
            null
        );

        var outcome = await Task.FromResult(answer).CheckIfResponseSuccessful(Error.Unknown, Error.Internal);

        Assert.Equal(error, outcome.ErrorInfo?.Error);
        Assert.Equal(message, outcome.ErrorInfo?.Message ?? "");
    }

    /// <summary>
    /// The field "odd" is passed over. An http_code of 300 gives the error branch although data is
    /// present, and so does an envelope that says nothing of success; there the error is null,
    /// which reads as length 0, while "why" gives 3.
    /// </summary>
    [Theory]
    [InlineData("""{"success":true,"http_code":299,"odd":[1],"data":{"a":"word"}}""", "word")]
    [InlineData("""{"http_code":300,"error_data":"why","data":{"a":"word"}}""", "error of 3")]
    [InlineData("""{"data":{"a":"word"}}""", "error of 0")]
    public void An_envelope_holds_data_or_an_error(string json, string expected)
    {
        var answer = new ServiceClientResult<string>(json, null, new BasicWebResponse(200, json));

        var envelope = ServiceUtils.ParseQsr(
            answer,
            data => (string)data!.ReadDictionary()!["a"]!,
            error => error?.ReadString()?.ToString().Length ?? 0
        );

        // Match folds both outcomes into one string, so a single expected value also tells which
        // branch was taken.
        Assert.Equal(expected, envelope!.Result.Match(data => data, errorLength => $"error of {errorLength}"));
    }

    private static Task<Result<int, Error>> Extract(Task<ServiceClientResult<string>> task, Func<string, int> read) =>
        task.ExtractResponse(Errors, Error.Unknown, Error.Internal, read);

    private static (Error, string) Described(Result<int, Error> result) =>
        (result.ErrorInfo!.Error, result.ErrorInfo.Message);
}
