using Brisko.Core.Net;
using Brisko.Plenk.Services.Common;
using Google.Protobuf;
using Lexaloo.App;
using Lexaloo.Common.Json;
using Newtonsoft.Json;

namespace Lexaloo.Tests;

/// <summary>Stands before the back end, and answers what a test has an answer for.</summary>
/// <param name="players">Knows when the one who asks logs out, and waits no more.</param>
public sealed class ScriptedAnswers(IQSRService backend, NetworkCallCoordinator players) : IQSRService
{
    private readonly Dictionary<string, Func<QSRRequest, (int Status, string Text)>> _answers = [];

    private int _open;

    public QSRServiceSettings Settings => backend.Settings;

    /// <summary>Requests whose answer hasn't been read yet.</summary>
    public int Open => Volatile.Read(ref _open);

    /// <summary>Says of each request whether it gets lost on its way there, or its answer on the way back.</summary>
    public Func<QSRRequest, Loss>? Lost { get; set; }

    /// <summary>What the answer to a request waits for. Time goes on meanwhile.</summary>
    public Func<QSRRequest, Task>? Held { get; set; }

    /// <summary>Those that a test has answered, in their order.</summary>
    public List<QSRRequest> Asked { get; } = [];

    /// <param name="requestId">As in "get_games".</param>
    /// <param name="text">Several are given one after the other, and the last one again and again.</param>
    public void Answer(string requestId, params string[] text)
    {
        var next = 0;
        Answer(requestId, _ => (200, text[Math.Min(next++, text.Length - 1)]));
    }

    /// <param name="answer">A status of 0 means that no answer comes.</param>
    public void Answer(string requestId, Func<QSRRequest, (int Status, string Text)> answer) =>
        _answers[requestId] = answer;

    public string[] Bodies(string requestId) =>
        [
            .. Asked
                .Where(request => request.RequestId == requestId)
                .Select(request =>
                    JsonConvert.SerializeObject(request.Data, LexaJsonSerializer.ServerResponseSettings)
                ),
        ];

    public async Task<ServiceClientResult<T>> Send<T>(QSRRequest request, WebMethod method)
    {
        Interlocked.Increment(ref _open);
        try
        {
            var loss = Lost?.Invoke(request) ?? Loss.Nothing;
            var answer = loss == Loss.Request ? null : await Answer<T>(request, method);
            if (Held?.Invoke(request) is { IsCompleted: false } later)
            {
                using var call = players.StartHandle($"held {request.IdempotencyKey}", shouldTrackFreshness: false);
                Interlocked.Decrement(ref _open);
                try
                {
                    await later.WaitAsync(call.LoggedOut);
                }
                catch (OperationCanceledException)
                {
                    return ServiceClientUtils.LoggedOut<T>();
                }
                finally
                {
                    Interlocked.Increment(ref _open);
                }
            }
            return loss == Loss.Nothing ? answer! : new ServiceClientResult<T>(TransportError.Timeout, null, null);
        }
        finally
        {
            Interlocked.Decrement(ref _open);
        }
    }

    private Task<ServiceClientResult<T>> Answer<T>(QSRRequest request, WebMethod method)
    {
        if (!_answers.TryGetValue(request.RequestId, out var answer))
            return backend.Send<T>(request, method);
        Asked.Add(request);
        var (status, text) = answer(request);
        var sent = new WebRequestManual(method, "https://back.end/", null);
        var response = status == 0 ? null : new BasicWebResponse(status, text);
        return Task.FromResult(
            status is >= 200 and < 300
                ? new ServiceClientResult<T>(Read<T>(text), sent, response)
                : new ServiceClientResult<T>(TransportError.InternalError, sent, response)
        );
    }

    private static T Read<T>(string text) =>
        typeof(IMessage).IsAssignableFrom(typeof(T))
            ? (T)JsonParser.Default.Parse(text, ((IMessage)Activator.CreateInstance<T>()!).Descriptor)
            : LexaJsonSerializer.ReadResponse<T>(text)!;
}
