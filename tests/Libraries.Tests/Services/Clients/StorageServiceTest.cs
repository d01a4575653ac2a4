/*
 * Checks reading and writing of a player's blobs, where each text carries a version, its Cas, that
 * guards against overwriting newer data. Tests wrap a per-player result with Answer, serve it from
 * a test back end and call GetBlob or SaveBlob. The status_code inside that result decides the
 * outcome: "1.0" for success, "1.1" for unchanged, and an error when error_data explains one.
 */
using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Storage;

namespace Lexaloo.Tests.Services.Clients;

public class StorageServiceTest
{
    /// <summary>
    /// Name and player must agree with the keys that Answer writes, "ClientData" and "42", or the
    /// result is not found in the response.
    /// </summary>
    private static readonly BlobId Blob = new(new Pid(42), "ClientData");

    [Fact]
    public async Task A_text_is_read_with_its_version()
    {
        await using var backEnd = await BackEnd.Start(
            Answer("""{"status_code":"1.0","data":{"cas":77,"blob":"{\"a\":1}"}}""")
        );

        var result = await backEnd.Await(Service(backEnd).GetBlob(Blob, BlobType.Private));

        Assert.Equal(new BlobData("""{"a":1}""", new Cas(77)), result.SuccessValue);
        Assert.Equal("/storage/v1/app/7/privateBlob/ClientData/user/42", backEnd.Server.Requests[0].Target);
    }

    [Fact]
    public async Task A_text_that_has_not_changed_is_not_sent_again()
    {
        await using var backEnd = await BackEnd.Start(Answer("""{"status_code":"1.1"}"""));

        var known = await backEnd.Await(Service(backEnd).GetBlob(Blob, BlobType.Regular, new Cas(5)));
        var unknown = await backEnd.Await(Service(backEnd).GetBlob(Blob, BlobType.Regular));

        // An unchanged text is not repeated: the result has an empty text, IsBlobChanged false and
        // the caller's own version. Do not take that empty text for the content.
        Assert.Equal(new BlobData("", new Cas(5), IsBlobChanged: false), known.SuccessValue);
        Assert.EndsWith("/blob/ClientData/user/42?if-cas-differ=5", backEnd.Server.Requests[0].Target);
        // Without a version to compare, "unchanged" leaves the caller with nothing, so it is an
        // error.
        Assert.Equal(StorageError.InternalError, unknown.ErrorInfo!.Error);
    }

    [Theory]
    [InlineData(5L, "5")]
    [InlineData(null, "")]
    public async Task A_text_is_written_over_the_version_it_was_made_from(long? cas, string sent)
    {
        await using var backEnd = await BackEnd.Start(Answer("""{"status_code":"1.0","data":{"cas":78}}"""));

        // The theory passes a number because attributes cannot hold a Cas. A null version is still
        // sent, as an empty string, beside create-on-null.
        var result = await backEnd.Await(
            Service(backEnd).SaveBlob(Blob, "text", cas is { } number ? new Cas(number) : null, isPrivate: true)
        );

        Assert.Equal(new Cas(78), result.SuccessValue);
        var seen = backEnd.Server.Requests[0];
        Assert.Equal(("PUT", "/storage/v1/app/7/privateBlob/ClientData/user/42"), (seen.Method, seen.Target));
        Assert.Equal(
            $$$"""{"payload":{"create-on-null":"true","ttl":0,"value":"text","cas":"{{{sent}}}"}}""",
            seen.Text
        );
    }

    /// <summary>
    /// The explanation may stand under different keys, deleteWithCas or reason, and two different
    /// texts mean the same mismatch. A reason that is not recognised gives Unknown.
    /// </summary>
    [Theory]
    [InlineData("""{"deleteWithCas":"Incorrect CAS"}""", StorageError.CasMismatch)]
    [InlineData("""{"reason":"Post save.Cannot create.Data present."}""", StorageError.CasMismatch)]
    [InlineData("""{"reason":"No data."}""", StorageError.DoesNotExist)]
    [InlineData("""{"reason":"Bad weather"}""", StorageError.Unknown)]
    public async Task An_error_is_explained_whatever_the_status(string errorData, StorageError error)
    {
        // The status is 400, but the body is still read; otherwise these errors could not be told
        // apart.
        await using var backEnd = await BackEnd.Start(
            Answer($$"""{"status_code":"0.0","error_data":{{errorData}}}"""),
            status: 400
        );

        var result = await backEnd.Await(Service(backEnd).GetBlob(Blob, BlobType.Private));

        Assert.Equal(error, result.ErrorInfo!.Error);
    }

    [Theory]
    [InlineData("<html>", "Response data was not JSON.")]
    [InlineData("{}", "Could not deserialize standard storage response.")]
    public async Task An_answer_of_somebody_else_is_an_error(string body, string message)
    {
        await using var backEnd = await BackEnd.Start(body, status: 502);

        var result = await backEnd.Await(Service(backEnd).GetBlob(Blob, BlobType.Private));

        Assert.Equal((StorageError.InternalError, message), (result.ErrorInfo!.Error, result.ErrorInfo.Message));
        // Only the body that is not JSON keeps the web error as its inner error; "{}" was parsed
        // and merely lacks the expected shape.
        Assert.Equal(body == "<html>", result.ErrorInfo.InnerError is ErrorInfo<WebErrorInfo<TransportError>>);
    }

    /// <summary>
    /// The three braces close the blob's object, data and the root; playerResult brings its own.
    /// </summary>
    private static string Answer(string playerResult) => """{"data":{"ClientData":{"42":""" + playerResult + "}}}";

    private static StorageService Service(BackEnd backEnd) => new(backEnd.LogIn().Client, backEnd.Settings);
}
