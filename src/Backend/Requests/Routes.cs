namespace Lexaloo.Backend;

/// <summary>What the features answer, and what they listen to.</summary>
public sealed class Routes
{
    private readonly List<Route> _routes = [];
    private readonly Dictionary<Type, List<Func<Call, object, Reply?>>> _listeners = [];

    internal Routes()
    {
        Hqx = new RouteGroup("hqx/", _routes, reply => reply, Players.RefuseUnknown);
        Kit = new RouteGroup("", _routes, Envelope.Around);
        Plain = new RouteGroup("", _routes, reply => reply);
    }

    internal IReadOnlyList<Route> All => _routes;

    /// <summary>The game's own requests, answered plainly to whoever has come into the game.</summary>
    public RouteGroup Hqx { get; }

    /// <summary>Requests of the kit's services, answered in their envelope.</summary>
    public RouteGroup Kit { get; }

    /// <summary>Those of the kit's services whose answers the clients read without an envelope.</summary>
    public RouteGroup Plain { get; }

    /// <summary>The modes of the game. What is none of them is a classic one.</summary>
    internal List<GameKind> GameKinds { get; } = [];

    /// <summary>The kinds of conversations.</summary>
    public List<TalkKind> TalkKinds { get; } = [];

    /// <summary>The challenges of the features.</summary>
    internal List<ChallengeKind> ChallengeKinds { get; } = [];

    /// <summary>The leaderboards of the features.</summary>
    internal List<Board> Boards { get; } = [];

    internal Dictionary<string, Action<Call, Line, string>> Lines { get; } = [];

    internal Dictionary<string, Action<Call>> Tasks { get; } = [];

    internal List<(string Title, Func<Call, IEnumerable<StatusRow>> Rows)> StatusLists { get; } = [];

    /// <summary>What clients send over the real-time connection. The text follows the command, with its blank.</summary>
    internal void Line(string command, Action<Call, Line, string> hear) => Lines.Add(command, hear);

    /// <summary>What happens when the time of <see cref="Call.Later"/> has come. Its data is the question.</summary>
    public void Due(string name, Action<Call> task) => Tasks.Add(name, task);

    /// <summary>Adds a list to the page that developers look at.</summary>
    public void Status(string title, Func<Call, IEnumerable<StatusRow>> rows) => StatusLists.Add((title, rows));

    /// <summary>Listens to what other features tell, within their transaction.</summary>
    /// <param name="listener">Gives a refusal to undo all of it.</param>
    public void On<T>(Func<Call, T, Reply?> listener)
        where T : notnull
    {
        if (!_listeners.TryGetValue(typeof(T), out var listeners))
            _listeners.Add(typeof(T), listeners = []);
        listeners.Add((call, news) => listener(call, (T)news));
    }

    public void On<T>(Action<Call, T> listener)
        where T : notnull =>
        On<T>(
            (call, news) =>
            {
                listener(call, news);
                return null;
            }
        );

    internal Reply? Tell(Call call, object news) =>
        _listeners.TryGetValue(news.GetType(), out var listeners)
            ? listeners.Select(listener => listener(call, news)).FirstOrDefault(refusal => refusal != null)
            : null;

    /// <summary>Names in a path give way to words: "games/show_multiple" goes before "games/{id}".</summary>
    internal Route? Find(string verb, string[] path) =>
        _routes
            .Where(route => route.Verb == verb && route.Matches(path))
            .MinBy(static route => route.Order, StringComparer.Ordinal);
}
