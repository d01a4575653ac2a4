using System.Text;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// One thing that the back end was asked to do, and everything it may use for that. All of it happens in one
/// transaction.
/// </summary>
public sealed class Call
{
    private readonly LocalBackend _backend;
    private readonly List<(HqxId Player, Action Action)> _last = [];
    private readonly List<Action> _afterwards = [];
    private readonly HashSet<string> _toldElsewhere = [];
    private HqxId _forgotten;

    internal Call(LocalBackend backend, Question question)
    {
        _backend = backend;
        Question = question;
        Due = Now = backend.Clock.GetUtcNow();
    }

    /// <summary>Who asks, as the token says. Empty without one, which only some requests allow, and when nobody asks.</summary>
    public HqxId Player { get; internal set; }

    /// <summary>Stands still while the call lasts.</summary>
    public DateTimeOffset Now { get; }

    public long Unix => Now.ToUnixTimeSeconds();

    /// <summary>When what happens now should have happened. Nobody may have played for weeks.</summary>
    public DateTimeOffset Due { get; internal set; }

    public Database Data => _backend.Data;

    /// <summary>Seeded in tests.</summary>
    public Random Chance => _backend.Chance;

    public Random Shuffles => _backend.Shuffles;

    public Question Question { get; }

    /// <summary>This back end's, with a slash at its end.</summary>
    public string Address => _backend.Address;

    internal IEnumerable<TalkKind> TalkKinds => _backend.Routes.TalkKinds;

    /// <summary>Nothing of what was deleted may remain in any file.</summary>
    internal bool HasForgotten => !_forgotten.IsEmpty();

    internal BackendOptions Options => _backend.Options;

    /// <summary>Another feature, to be asked within this transaction.</summary>
    public T Feature<T>()
        where T : IBackendFeature => _backend.Feature<T>();

    /// <summary>Has every feature delete what it knows of a player, for ever.</summary>
    internal void Forget(HqxId player)
    {
        _backend.Forget(this, player);
        _forgotten = player;
        Afterwards(() => _backend.Switchboard.Cut(player));
    }

    /// <summary>Has something done at a time, also after a restart.</summary>
    /// <param name="name">The one under which a feature has mapped it.</param>
    /// <param name="data">A record.</param>
    public void Later(DateTimeOffset time, string name, object data) => Feature<Schedule>().Add(this, time, name, data);

    /// <summary>
    /// For what was to be done at a date: it may come too early when somebody puts the clock right, and comes again then.
    /// </summary>
    /// <returns>Whether it is time.</returns>
    internal bool IsTimeFor(string name, DateTimeOffset time)
    {
        if (Now >= time)
            return true;
        Later(time, name, Question.ReadObject());
        return false;
    }

    /// <summary>Works on another thread, outside of any transaction, and then in one of its own.</summary>
    /// <param name="work">May touch nothing but what it was given.</param>
    /// <param name="atEnd">Follows whatever has become of both.</param>
    public void Aside<T>(Func<T> work, Func<Call, T, Reply> then, Action? atEnd = null) =>
        Afterwards(() => _backend.DoAside(work, then, atEnd));

    /// <summary>A setting that clients have too.</summary>
    public long Setting(string name, long otherwise) =>
        long.TryParse(Options.Content.Settings.GetValueOrDefault(name), out var value) ? value : otherwise;

    /// <summary>Of who asks, as far as the game speaks it; else English.</summary>
    public LocaleCode Language =>
        StringEnumExtensions.TryParseStringEnum<LocaleCode>(
            AskedLanguage.Split('_', '-')[0].ToLowerInvariant(),
            out var language
        )
            ? language
            : LocaleCode.EN;

    internal string AskedLanguage
    {
        get => field ?? Question.Query("locale") ?? Question.Headers.AcceptLanguage.ToString();
        set;
    }

    /// <summary>What the back end itself says, in the language of who asks.</summary>
    public string Text(string key, params object?[] values) => Options.Content.Texts.Find(AskedLanguage, key, values);

    /// <summary>Tells the features that listen. The first that refuses ends it.</summary>
    /// <returns>Null when nobody refuses.</returns>
    public Reply? Tell<T>(T news)
        where T : notnull => _backend.Routes.Tell(this, news);

    /// <summary>Tells players' clients at once. Those that aren't connected never hear of it.</summary>
    public void Push(IEnumerable<HqxId> players, string topic, object record)
    {
        var line = LineOf(topic, record);
        foreach (var player in players)
            SendLine(player, line);
    }

    /// <summary>Tells the other devices of who asks.</summary>
    public void PushElsewhere(string topic, object record)
    {
        var (install, line) = (Accounts.InstallOf(this), LineOf(topic, record));
        Afterwards(() => _backend.Switchboard.SendExcept(install, Player, line));
    }

    /// <summary>Has the other devices of who asks fetch something anew.</summary>
    /// <param name="what">One of the names in the message's record.</param>
    public void TellElsewhere(string what)
    {
        if (_toldElsewhere.Add(what))
            PushElsewhere(HubletChangedElsewhereResponse.Topic, new HubletChangedElsewhereResponse(what));
    }

    /// <summary>Whoever may not play is away, though his game may still be open.</summary>
    public bool IsOnline(HqxId player) => _backend.Switchboard.IsOnline(player) && !Restrictions.IsLocked(this, player);

    internal void SendLine(HqxId player, string text) => Afterwards(() => _backend.Switchboard.Send(player, text));

    internal void Follow(Line line, IReadOnlyCollection<HqxId> friends) =>
        Afterwards(() => _backend.Switchboard.Follow(line, friends));

    /// <summary>Neither hears any more when the other comes or goes.</summary>
    internal void Part(HqxId one, HqxId other) => Afterwards(() => _backend.Switchboard.Part(one, other));

    /// <summary>Runs when everything else in the transaction is done; not at all after a refusal.</summary>
    /// <param name="player">Whom it is about. Of who has been forgotten meanwhile nothing is written any more.</param>
    internal void Last(HqxId player, Action action) => _last.Add((player, action));

    private static string LineOf(string topic, object record) =>
        $"ipub type:{topic} msg:{Encoding.UTF8.GetString(BackendJson.Write(record))}";

    internal void Close()
    {
        foreach (var (player, action) in _last)
            if (player != _forgotten)
                action();
    }

    /// <summary>Nothing of it has happened, so nobody hears of it.</summary>
    internal void Drop()
    {
        _afterwards.Clear();
        _toldElsewhere.Clear();
    }

    /// <summary>Runs once the answer is on its way; not at all after a refusal.</summary>
    internal void Afterwards(Action action) => _afterwards.Add(action);

    internal void Finish()
    {
        foreach (var action in _afterwards)
            action();
    }
}
