namespace Lexaloo.Backend;

/// <summary>Requests whose paths begin alike and whose answers have the same form.</summary>
public sealed class RouteGroup
{
    private readonly string _start;
    private readonly List<Route> _routes;
    private readonly Func<Reply, Reply> _form;
    private readonly Func<Call, Reply?> _refuse;

    /// <param name="refuse">Says who may ask nothing of this but what is open.</param>
    internal RouteGroup(string start, List<Route> routes, Func<Reply, Reply> form, Func<Call, Reply?>? refuse = null)
    {
        _start = start;
        _routes = routes;
        _form = form;
        _refuse = refuse ?? (static _ => null);
    }

    /// <param name="path">Words, and names in braces for whatever stands there.</param>
    /// <param name="open">Whether somebody may ask who isn't logged in.</param>
    public void Get(string path, Func<Call, Reply> answer, bool open = false) => Add("GET", path, answer, open);

    /// <param name="longTexts">Whether a single text may fill the whole body, as a picture does.</param>
    /// <param name="changes">What the other devices of who asks fetch anew then: see <see cref="Call.TellElsewhere"/>.</param>
    /// <inheritdoc cref="Get"/>
    public void Post(
        string path,
        Func<Call, Reply> answer,
        bool open = false,
        bool longTexts = false,
        string? changes = null
    ) => Add("POST", path, answer, open, longTexts, changes);

    /// <inheritdoc cref="Post"/>
    public void Put(
        string path,
        Func<Call, Reply> answer,
        bool open = false,
        bool longTexts = false,
        string? changes = null
    ) => Add("PUT", path, answer, open, longTexts, changes);

    /// <inheritdoc cref="Post"/>
    public void Patch(string path, Func<Call, Reply> answer, bool open = false, string? changes = null) =>
        Add("PATCH", path, answer, open, changes: changes);

    /// <inheritdoc cref="Get"/>
    public void Delete(string path, Func<Call, Reply> answer, bool open = false) => Add("DELETE", path, answer, open);

    private void Add(
        string verb,
        string path,
        Func<Call, Reply> answer,
        bool open,
        bool longTexts = false,
        string? changes = null
    ) =>
        _routes.Add(
            new Route(
                verb,
                (_start + path).Split('/'),
                call =>
                {
                    // Nobody hears of it after a refusal.
                    if (changes is not null)
                        call.TellElsewhere(changes);
                    return _form((open ? null : _refuse(call)) ?? answer(call));
                },
                open,
                longTexts ? Doorkeeper.LongestBody : SentJsonReader.LongestText
            )
        );
}
