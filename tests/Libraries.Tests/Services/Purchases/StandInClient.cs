/*
 * Plays the service client for the purchase kit. Requests are noted in Asked and answered at once
 * from Answers, by the last word of their path, so tests can set the answers first and look up
 * afterwards what was sent. LogIn and LogOut change the session, and a login also wakes those who
 * wait for the client to be ready. Members the tests have no use for throw, which shows when the
 * kit begins to need them.
 */
using Brisko.Core.JsonUtil;
using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Lexaloo.Tests.Services.Purchases;

/// <summary>Answers in the place of the purchase back end.</summary>
internal sealed class StandInClient : ServiceClientBase
{
    private ServiceSession? _session;
    private readonly TaskCompletionSource _ready = new();

    /// <summary>
    /// The base class demands the event, but it is not raised here, so handlers are not kept.
    /// </summary>
    public override event EventHandler? SessionExpired
    {
        add { }
        remove { }
    }

    public override event EventHandler? Ready;

    public override ServicesSettings Settings => throw new NotSupportedException();

    public override ServiceSession? Session => _session;

    public override bool HasUserAuth => _session != null;

    /// <summary>By the last word of the path; a status of 0 means that no answer comes.</summary>
    public Dictionary<string, (int Status, string Text)> Answers { get; } =
        new()
        {
            ["initialize"] = (200, """{"screen_result":{"success":true},"auth_result":{"success":true}}"""),
            ["transactions"] = (200, """{"transaction":{"transaction_identifier":"GPA.1"}}"""),
        };

    /// <summary>
    /// Holds requests that got no answer too, in the order they were made.
    /// </summary>
    public List<(string Path, Dictionary<string, object?> Body)> Asked { get; } = [];

    /// <summary>
    /// Evaluated anew each time it is gone through, so a kept result also shows later requests.
    /// "/screen" matches the end of the path only.
    /// </summary>
    public IEnumerable<Dictionary<string, object?>> AskedOf(string operation) =>
        from one in Asked
        where one.Path.EndsWith($"/{operation}", StringComparison.Ordinal)
        select one.Body;

    public void LogIn(long person)
    {
        _session = new ServiceSession(null, new Vrid(person), Snid.IrvoGameAccount, new Snuid($"{person}"), null);
        // The token lasts as long as a date can, so moving the clock does not end the session. It
        // is set before Ready is raised, because handlers may use the session straight away.
        _session.SetToken("token", DateTime.MaxValue);
        Ready?.Invoke(this, EventArgs.Empty);
        // Try, because a second login finds the task already done, and SetResult would throw.
        _ready.TrySetResult();
    }

    /// <summary>
    /// Raises no event and leaves the ready task done: whoever awaits WaitForReady after a logout
    /// goes straight on, and only Session and HasUserAuth show that nobody is there.
    /// </summary>
    public void LogOut() => _session = null;

    public override Task WaitForReady() => _ready.Task;

    public override void SetSession(ServiceSession? session) => throw new NotSupportedException();

    public override void SetQtAppLoadId(long? appLoadId) => throw new NotSupportedException();

    public override Task<ServiceClientResult<string>> RequestString(
        string uri,
        WebMethod method,
        string? request = null,
        ServiceSession? overrideSession = null,
        ServicesSettings? overrideSettings = null,
        IReadOnlyDictionary<string, string>? headers = null
    )
    {
        // A body that is not a JSON object is noted as an empty dictionary.
        Asked.Add((uri, Json.Deserialize(request) as Dictionary<string, object?> ?? []));
        // A path ending in "/initialize" finds the entry "initialize". An operation without an
        // entry gets 200 and an empty object.
        var (status, text) = Answers.GetValueOrDefault(uri.Split('/')[^1], (200, "{}"));
        var response = status == 0 ? null : new BasicWebResponse(status, text);
        // Only 200 and 202 succeed. A 500 gives an error with its response, and a 0 the same error
        // without one, which is how silence is told from refusal.
        return Task.FromResult(
            status is 200 or 202
                ? new ServiceClientResult<string>(text, null, response)
                : new ServiceClientResult<string>(TransportError.InternalError, null, response)
        );
    }

    public override Task<ServiceClientResult<string>> SimpleRequestString(
        string uri,
        WebMethod method,
        string? jsonStr = null,
        IReadOnlyDictionary<string, string>? headers = null,
        ServicesSettings? overrideSettings = null
    ) => throw new NotSupportedException();

    protected override void Dispose(bool disposing) { }
}
