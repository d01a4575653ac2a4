/*
 * Checks how experiment assignments are requested, read and turned into errors, with canned
 * answers from a test back end. Most tests call Assignments on a service made by Service, then
 * compare the request text or the resulting error. Two small subclasses reach the extension
 * points: SpeedProvider turns variables into a configuration, and OtherBackEnd replaces the
 * sending step, Ask, while the inherited code still builds the request.
 */
using Brisko.Core.JsonUtil;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.EXVO;

namespace Lexaloo.Tests.Services.Clients;

public class ExperimentsTest
{
    [Fact]
    public async Task A_player_gets_a_variant_of_each_experiment()
    {
        const string answer = """
            {"data":[
              {"experiment":"x","variant":"b","variables":{"a":"1","b":2,"c":null},"eventPayload":"p"},
              {"experiment":"y","error":{"code":"VARIANT_NOT_FOUND","message":"m"}},
              {"experiment":"z","variant":"a","eventPayload":""}]}
            """;
        await using var backEnd = await BackEnd.Start(answer);

        // The empty name is dropped: three names go in, and the request lists only x and y.
        var result = await backEnd.Await(
            Service(backEnd).Assignments(["x", "", "y"], new Dictionary<string, string> { ["level"] = "5" })
        );

        var seen = backEnd.Server.Requests[0];
        Assert.Equal(
            """
            {"appId":"7","clientId":3,"debug":false,"vrid":"42","assignments":[{"experiment":"x"},{"experiment":"y"}],"environment":"production","includeGamewideExperiments":false,"attributes":{"level":"5"}}
            """,
            seen.Text
        );
        Assert.Equal("/optimize/v3/assignments", seen.Target);
        var x = result.Assignments["x"];
        Assert.Equal(("b", "p"), (x.Variant, x.Payload));
        // Values become strings, so the number 2 arrives as "2", and c is left out because it is
        // null.
        Assert.Equal(new Dictionary<string, string> { ["a"] = "1", ["b"] = "2" }, x.Variables);
        Assert.Equal((AssignmentError.VariantNotFound, "m"), ErrorOf(result.Assignments["y"].ErrorInfo!));
        // z was not asked for and its payload is empty. Looking it up gives an entry without a
        // variant instead of throwing, although the answer names variant "a".
        Assert.Null(result.Assignments["z"].Variant);
    }

    /// <summary>
    /// The code must be a known name. "-105" is not accepted as a number and even replaces the
    /// message "m". In the last row one assignment without an experiment name spoils the whole
    /// answer.
    /// </summary>
    [Theory]
    [InlineData("""{"error":{"code":"VRID_NOT_FOUND","message":"m"}}""", EXVOServiceError.VridNotFound, "m")]
    [InlineData(
        """{"error":{"code":"-105","message":"m"}}""",
        EXVOServiceError.Unknown,
        "Exception parsing error code."
    )]
    [InlineData("""{"data":[{"variant":"b"}]}""", EXVOServiceError.Unknown, "Unexpected response.")]
    public async Task The_service_names_its_errors(string json, EXVOServiceError error, string message)
    {
        await using var backEnd = await BackEnd.Start(json);

        var result = await backEnd.Await(Service(backEnd).Assignments([]));

        Assert.Equal((error, message), ErrorOf(result.ErrorInfo!));
    }

    [Fact]
    public async Task The_most_exact_name_of_an_error_counts()
    {
        // The body holds no error, so name and message must come from the headers. The part after
        // "exvo." has to match as a whole; a match on only its beginning would give a different
        // error.
        await using var backEnd = await BackEnd.Start(
            "{}",
            400,
            ("ERROR-CATEGORY", "exvo.INVALID_PAYLOAD_ASSIGN_MULTI"),
            ("ERROR-MESSAGE", "m")
        );

        var result = await backEnd.Await(Service(backEnd).Assignments([]));

        Assert.Equal((EXVOServiceError.InvalidPayloadAssignMulti, "m"), ErrorOf(result.ErrorInfo!));
    }

    [Fact]
    public async Task A_player_asks_for_nobody_else()
    {
        await using var backEnd = await BackEnd.Start("{}");

        // The client is logged in as 42, so asking for 5 fails before anything is sent.
        var result = await backEnd.Await(Service(backEnd).Assignments(["x"], user: new Vrid(5)));

        Assert.Equal(EXVOServiceError.InternalError, result.ErrorInfo!.Error);
        Assert.Empty(backEnd.Server.Requests);
    }

    [Fact]
    public async Task Another_back_end_is_asked_the_same()
    {
        await using var backEnd = await BackEnd.Start("""{"data":[]}""");
        var other = new OtherBackEnd(backEnd);

        // This call also logs in, through Service; the other service is built on backEnd.Client
        // and does not log in itself, so keep this call first.
        await backEnd.Await(Service(backEnd).Assignments(["x"], snid: Snid.IrvoGameAccount, userId: "9"));
        var result = await other.Assignments(["x"], snid: Snid.IrvoGameAccount, userId: "9");

        Assert.Equal(backEnd.Server.Requests[0].Text, other.Asked);
        Assert.Equal((EXVOServiceError.VridNotFound, "m"), ErrorOf(result.ErrorInfo!));
    }

    /// <summary>
    /// A missing assignment and an assignment without variables both give null rather than an
    /// exception.
    /// </summary>
    [Theory]
    [InlineData("""{"data":[{"experiment":"speed","variant":"b","variables":{"speed":"fast"}}]}""", "fast")]
    [InlineData("""{"data":[]}""", null)]
    [InlineData("""{"data":[{"experiment":"speed","variant":"b"}]}""", null)]
    public async Task A_configuration_is_asked_for_once(string json, string? speed)
    {
        await using var backEnd = await BackEnd.Start(json);
        var provider = new SpeedProvider(Service(backEnd));

        // Both calls start before either is awaited, so the second has to join the request of the
        // first.
        var both = await backEnd.Await(Task.WhenAll(provider.GetConfigAsync(), provider.GetConfigAsync()));

        Assert.Equal([speed, speed], both);
        Assert.Single(backEnd.Server.Requests);
    }

    private static (T, string) ErrorOf<T>(ErrorInfo<T> error) => (error.Error, error.Message);

    private static EXVOService Service(BackEnd backEnd) =>
        new(backEnd.LogIn().Client, backEnd.Settings, new DeviceInfoDefault());

    private sealed class SpeedProvider(EXVOServiceBase service) : ExvoRemoteConfigProviderBase<string>(service, "speed")
    {
        /// <summary>
        /// The indexer throws when "speed" is missing, yet the row without variables still expects
        /// null from GetConfigAsync.
        /// </summary>
        protected override string ParseVariables(IReadOnlyDictionary<string, string> variables) => variables["speed"];
    }

    private sealed class OtherBackEnd(BackEnd backEnd)
        : EXVOService(backEnd.Client, backEnd.Settings, new DeviceInfoDefault())
    {
        public string? Asked { get; private set; }

        /// <summary>
        /// Nothing is sent from here, so the text in Asked is exactly what the base class built.
        /// GetError translates the name to VridNotFound; the Unknown passed along is not the
        /// outcome.
        /// </summary>
        protected override Task<AssignmentsResult> Ask(Dictionary<string, object?> request)
        {
            Asked = Json.Serialize(request);
            return Task.FromResult(new AssignmentsResult(GetError("VRID_NOT_FOUND", "m", EXVOServiceError.Unknown)));
        }
    }
}
