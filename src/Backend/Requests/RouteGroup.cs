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
    /// <inheritdoc cref="Get"/>
    public void Post(string path, Func<Call, Reply> answer, bool open = false, bool longTexts = false) =>
        Add("POST", path, answer, open, longTexts);

    /// <inheritdoc cref="Post"/>
    public void Put(string path, Func<Call, Reply> answer, bool open = false, bool longTexts = false) =>
        Add("PUT", path, answer, open, longTexts);

    /// <inheritdoc cref="Get"/>
    public void Patch(string path, Func<Call, Reply> answer, bool open = false) => Add("PATCH", path, answer, open);

    /// <inheritdoc cref="Get"/>
    public void Delete(string path, Func<Call, Reply> answer, bool open = false) => Add("DELETE", path, answer, open);

    private void Add(string verb, string path, Func<Call, Reply> answer, bool open, bool longTexts = false) =>
        _routes.Add(
            new Route(
                verb,
                (_start + path).Split('/'),
                call => _form((open ? null : _refuse(call)) ?? answer(call)),
                open,
                longTexts ? Doorkeeper.LongestBody : SentJsonReader.LongestText
            )
        );
}
