/*
 * Stands in for the back end in tests of the service layer. A test queues answers with Answer,
 * Silence or AnswerLater, which return the same object so that they can be chained; RequestString
 * then records what was asked in Requests and hands out the next answer. The session is whatever
 * SetSession was last given, and IsLoggedIn is switched separately from it.
 */
using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Lexaloo.Tests.App;

/// <summary>Answers each request with the next of the given answers, and the last one again and again.</summary>
public sealed class ScriptedServices : ServiceClientBase
{
    private readonly Queue<Func<Task<ServiceClientResult<string>>>> _answers = [];
    private ServiceSession? _session;

    /// <summary>
    /// Subscribing does nothing, because this event is never raised here.
    /// </summary>
    public override event EventHandler? SessionExpired
    {
        add { }
        remove { }
    }

    public override event EventHandler? Ready;

    public List<Asked> Requests { get; } = [];

    public bool IsLoggedIn { get; set; } = true;

    public override ServicesSettings Settings { get; } =
        new ServicesSettings.Builder
        {
            BriskoAppId = "7",
            BriskoServiceUrl = "https://back.end/",
            AllowCustomServiceUrl = true,
            ThreadDispatcher = new ImmediateThreadDispatcher(),
        }.Build();

    public override ServiceSession? Session => _session;

    public override bool HasUserAuth => IsLoggedIn;

    public ScriptedServices Answer(int status, string text = "", params (string Name, string Value)[] headers) =>
        Answer(
            new BasicWebResponse(
                status,
                text,
                headers: headers.Select(header => KeyValuePair.Create(header.Name, header.Value))
            )
        );

    public ScriptedServices Answer(IWebResponse response)
    {
        var request = new WebRequestManual(WebMethod.Get, "https://back.end/", null);
        _answers.Enqueue(() =>
            Task.FromResult(
                response.Status is >= 200 and < 400
                    ? new ServiceClientResult<string>(response.Text!, request, response)
                    : new ServiceClientResult<string>(TransportError.InternalError, request, response)
            )
        );
        return this;
    }

    public ScriptedServices Silence()
    {
        // A timeout has no response at all, and it is marked as retryable.
        _answers.Enqueue(static () =>
            Task.FromResult(new ServiceClientResult<string>(TransportError.Timeout, null, null, isRetryable: true))
        );
        return this;
    }

    /// <summary>
    /// The test completes the task when it likes. As the last answer, the same task also serves
    /// later requests.
    /// </summary>
    public ScriptedServices AnswerLater(Task<ServiceClientResult<string>> answer)
    {
        _answers.Enqueue(() => answer);
        return this;
    }

    public override Task<ServiceClientResult<string>> RequestString(
        string uri,
        WebMethod method,
        string? request = null,
        ServiceSession? overrideSession = null,
        ServicesSettings? overrideSettings = null,
        IReadOnlyDictionary<string, string>? headers = null
    )
    {
        Requests.Add(new Asked(method, uri, request, headers!, overrideSession));
        // The last answer is only peeked at and so stays. After Answer(503).Answer(200) the first
        // request gets 503 and the later ones 200. At least one answer must be queued, or Peek
        // throws.
        return (_answers.Count > 1 ? _answers.Dequeue() : _answers.Peek())();
    }

    public override Task<ServiceClientResult<string>> SimpleRequestString(
        string uri,
        WebMethod method,
        string? jsonStr = null,
        IReadOnlyDictionary<string, string>? headers = null,
        ServicesSettings? overrideSettings = null
    ) => throw new NotSupportedException();

    public override Task WaitForReady() => Task.CompletedTask;

    public override void SetSession(ServiceSession? session)
    {
        // Set before Ready is raised, so that listeners already find the new session.
        _session = session;
        Ready?.Invoke(this, EventArgs.Empty);
    }

    public override void SetQtAppLoadId(long? appLoadId) => throw new NotSupportedException();

    protected override void Dispose(bool disposing) { }

    public sealed record Asked(
        WebMethod Method,
        string Uri,
        string? Body,
        IReadOnlyDictionary<string, string> Headers,
        ServiceSession? Session
    );
}
