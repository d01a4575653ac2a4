using Brisko.Core.QLogger;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Backend;

/// <summary>The game's back end on this machine, in a process of its own or in a test's.</summary>
public sealed class LocalBackend : IDisposable
{
    public const string DataName = "data.sqlite";

    private readonly Turn _turn = new();

    /// <summary>Hundreds may send a password at once, and whoever has the turn needs a processor too.</summary>
    private readonly Turn _slowAnswers = new(Math.Max(1, Environment.ProcessorCount / 2));

    private readonly Dictionary<Type, IBackendFeature> _features;
    private readonly Strangers _strangers = new();
    private readonly DiskRoom _room;
    private readonly Doorkeeper _doorkeeper;
    private readonly WebServer _server;
    private readonly string? _file;
    private bool _isDamaged;
    private int _inHand;

    private LocalBackend(BackendOptions options)
    {
        Options = options;
        _file = options.Folder == null ? null : Path.Combine(options.Folder, DataName);
        _room = new DiskRoom(_file);
        _doorkeeper = new Doorkeeper(options.Clock);
        Switchboard = new Switchboard(this);
        Chance = new Random(options.Seed);
        Shuffles = new Random(options.Seed);
        _features = options.MakeFeatures().ToDictionary(feature => feature.GetType());
        foreach (var feature in _features.Values)
            feature.Map(Routes);
        Routes.Status("Requests without an answer", _ => _strangers.List());
        Data = DataFile.Open(_file, [.. _features.Values]);
        Do(Begin);
        // Who asks at once and what is due wait for the address, which stands in answers and news.
        using (_turn.Take())
        {
            _server = new WebServer(
                options.Port,
                options.LinePort,
                http => TakeInHand(() => Answer(http)),
                Switchboard.Speak
            );
            Feature<Schedule>().Begin(this, RunDue);
        }
    }

    /// <summary>With a slash at its end.</summary>
    public string Address => $"http://127.0.0.1:{_server.Port}/";

    /// <summary>Where the real-time connection is.</summary>
    public int LinePort => _server.LinePort;

    /// <summary>What it was asked and has no answer for, as "GET hqx/news".</summary>
    public IEnumerable<string> UnknownRequests => _strangers.List().Select(row => row.Name);

    /// <summary>Whether something isn't answered yet with all that follows, or told and not sent.</summary>
    internal bool IsAtWork => Volatile.Read(ref _inHand) > 0 || Switchboard.IsSpeaking;

    /// <summary>From then on nothing is done any more.</summary>
    internal bool IsDisposed { get; set; }

    internal BackendOptions Options { get; }

    internal TimeProvider Clock => Options.Clock;

    internal Random Chance { get; }

    /// <summary>Shuffles the bags, so that whatever else happens by chance changes no game.</summary>
    internal Random Shuffles { get; }

    internal Database Data { get; }

    internal Routes Routes { get; } = new();

    internal Switchboard Switchboard { get; }

    public static LocalBackend Start(BackendOptions options) => new(options);

    /// <summary>Clients hear of other news at once. Most other rows are read only when the back end starts.</summary>
    public void TakeNewRows()
    {
        if (Options.Content.TakeNewRows())
            Do(Inbox.TellEverybody).Finish();
    }

    internal T Feature<T>()
        where T : IBackendFeature => (T)_features[typeof(T)];

    /// <summary>One thing at a time, each whole or not at all.</summary>
    public Call Do(Action<Call> work)
    {
        using (_turn.Take())
            return DoNow(Question.Of([]), Always(work)).Call;
    }

    /// <summary>For those of whom many may wait for their turn.</summary>
    /// <inheritdoc cref="Do(Action{Call})"/>
    internal Task<Call> DoInTurn(Action<Call> work) => DoInTurn(Always(work));

    /// <summary>For whoever has the turn.</summary>
    /// <inheritdoc cref="Do(Action{Call})"/>
    internal (Call Call, Reply Reply) DoNow(Question question, Func<Call, Reply> work)
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        var call = new Call(this, question);
        try
        {
            var answer = Data.InTransaction(Work, reply => reply.KeepsChanges);
            if (call.HasForgotten)
                Data.ForgetDeleted();
            return (call, answer);
        }
        catch (DatabaseException e)
        {
            _room.Learn(e);
            _isDamaged |= DataFile.IsDamage(e);
            throw;
        }

        Reply Work()
        {
            var reply = work(call).Encoded();
            if (reply.KeepsChanges)
                call.Close();
            else
                call.Drop();
            return reply;
        }
    }

    /// <summary>The account goes last, by which others still find what is theirs.</summary>
    internal void Forget(Call call, HqxId player)
    {
        foreach (var feature in _features.Values.Reverse())
            feature.Forget(call, player);
    }

    internal async Task TakeInHand(Func<Task> work)
    {
        Interlocked.Increment(ref _inHand);
        try
        {
            await work();
        }
        finally
        {
            Interlocked.Decrement(ref _inHand);
        }
    }

    /// <summary>Hands what a client says over its line to whoever listens.</summary>
    internal async Task Hear(Line line, string command, string text)
    {
        if (Routes.Lines.TryGetValue(command, out var hear))
            (await DoInTurn(call => hear(call, line, text))).Finish();
        else
            _strangers.Add("line", command);
    }

    internal void DoAside<T>(Func<T> work, Func<Call, T, Reply> then, Action? atEnd) =>
        _ = Task.Run(async () =>
        {
            try
            {
                var outcome = default(T)!;
                await DoSlowly(() => outcome = work());
                (await DoInTurn(call => then(call, outcome))).Finish();
            }
            catch (Exception e)
            {
                // Whatever happens after the end is nobody's concern.
                if (!IsDisposed)
                    Log<LocalBackend>.Error(e, "Work beside the requests failed.");
            }
            finally
            {
                atEnd?.Invoke();
            }
        });

    public void Dispose()
    {
        _server.Dispose();
        using (_turn.Take())
        {
            IsDisposed = true;
            Feature<Schedule>().Dispose();
            Data.Dispose();
            if (_file != null && !_isDamaged)
                DataFile.LeaveInOrder(_file);
        }
    }

    private void Begin(Call call)
    {
        foreach (var feature in _features.Values)
            feature.Begin(call);
    }

    private async Task<Call> DoInTurn(Func<Call, Reply> work)
    {
        using (await _turn.Await())
            return DoNow(Question.Of([]), work).Call;
    }

    /// <summary>On a thread of its own: however many there are, threads are left for whoever asks.</summary>
    private static Task DoSlowly(Action work) =>
        Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);

    private static Func<Call, Reply> Always(Action<Call> work) =>
        call =>
        {
            work(call);
            return Reply.Done;
        };

    private void RunDue()
    {
        using (_turn.Take())
            if (!IsDisposed)
                Feature<Schedule>().RunDue();
    }

    private async Task Answer(HttpContext http)
    {
        Call? call = null;
        Reply reply;
        try
        {
            (call, reply) = Doorkeeper.LetsIn(http.Request)
                ? await _doorkeeper.Read(http.Request, body => Answer(http.Request, body))
                : (null, Reply.Refuse(StatusCodes.Status403Forbidden));
        }
        catch (BadHttpRequestException e)
        {
            Log<LocalBackend>.Warn(
                "{0} {1} was refused: {2}",
                http.Request.Method,
                http.Request.Path.Value?.Start(Tally.LongestName),
                e.Message.Start(Tally.LongestName)
            );
            reply = Reply.Refuse(e.StatusCode);
        }
        catch (Exception e) when (e is not IOException)
        {
            Log<LocalBackend>.Error(
                e,
                "{0} {1} failed.",
                http.Request.Method,
                http.Request.Path.Value?.Start(Tally.LongestName)
            );
            reply = Reply.Refuse(StatusCodes.Status500InternalServerError);
        }
        if (_room.IsMissing())
            http.Response.Headers[DiskRoom.Header] = "full";
        try
        {
            await ReplyWriter.Send(http, reply, Clock.GetUtcNow());
        }
        finally
        {
            // It has happened, even if nobody hears the answer.
            call?.Finish();
        }
    }

    private async Task<(Call?, Reply)> Answer(HttpRequest request, byte[] body)
    {
        var path = request.Path.Value!.TrimStart('/').Split('/');
        var verb = HttpMethods.IsHead(request.Method) ? HttpMethods.Get : request.Method;
        if (Routes.Find(verb, path) is not { } route)
        {
            _strangers.Add(request.Method, request.Path);
            return (null, Reply.Refuse(StatusCodes.Status404NotFound));
        }
        var question = new Question(route.Values(path), request.Query, request.Headers, body, route.LongestText);
        question.ReadAhead();
        while (true)
        {
            (Call, Reply Reply) answer;
            using (await _turn.Await())
            {
                ObjectDisposedException.ThrowIf(IsDisposed, this);
                Feature<Schedule>().RunDue();
                answer = DoNow(question, Work);
            }
            if (answer.Reply.Work is not { } work)
                return answer;
            using (await _slowAnswers.Await())
                await DoSlowly(work);
        }

        Reply Work(Call call) =>
            (Accounts.Identify(call) is { } refusal && !route.IsOpen ? refusal : null)
            // Who only reads may do so again.
            ?? (route.Verb == HttpMethods.Get ? route.Answer(call) : Repeats.Once(call, route.Answer));
    }
}
