/*
 * Collects one session's counts and screen times and hands them to Counters under "session_stats".
 * Begin empties the tallies and clocks and starts the session clock; the Count methods and Enter
 * work on them while the session runs; End reports the tallies and then the session clock. That
 * clock's entry in _starts doubles as the sign that a session is open, so a second End reports
 * nothing. The public static Report methods use none of this state and don't need an open session.
 */
using Brisko.Core.Util;
using Brisko.Metrics.Analytics;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Record;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Home;

/// <summary>Counts what the player does from one pause to the next, and how long.</summary>
internal sealed class SessionActionsTaxonomy(AnalyticsService analytics)
{
    private const string Session = "session_length";
    private const string Gameboard = "time_in_game_board_screen";
    private const string GamesList = "time_in_gameslist_screen";

    /// <summary>
    /// A language without an entry here still counts in a tally's overall number, but gets no line
    /// of its own.
    /// </summary>
    private static readonly Dictionary<LocaleCode, string> Languages = new()
    {
        [LocaleCode.EN] = "en_US",
        [LocaleCode.DE] = "de_DE",
        [LocaleCode.ES] = "es_ES",
        [LocaleCode.FR] = "fr_FR",
        [LocaleCode.GB] = "en_GB",
        [LocaleCode.IT] = "it_IT",
        [LocaleCode.PT] = "pt_BR",
    };

    /// <summary>
    /// Read with the plain indexer, so a new RecommendationSurfacingPoint needs an entry here, or
    /// its report throws a KeyNotFoundException.
    /// </summary>
    private static readonly Dictionary<RecommendationSurfacingPoint, string> SurfacingPoints = new()
    {
        [RecommendationSurfacingPoint.DiscoverAtux] = "discover-atux",
        [RecommendationSurfacingPoint.DiscoverFriends] = "discover-friends",
        [RecommendationSurfacingPoint.DiscoverGamesList] = "discover-gameslist",
        [RecommendationSurfacingPoint.MotdAtux] = "motd-atux",
        [RecommendationSurfacingPoint.MotdGamesList] = "motd-gameslist",
        [RecommendationSurfacingPoint.PickMyMatchAtux] = "pickmymatch-atux",
    };

    private readonly Tally _opened = new("games_opened");
    private readonly Tally _resigned = new("games_resigned");
    private readonly Tally _moves = new("moves_made");
    /// <summary>
    /// Start timestamps of the running clocks. The key is also the name that Stop reports, and a
    /// missing key means that the clock stands still.
    /// </summary>
    private readonly Dictionary<string, long> _starts = [];

    public void Begin()
    {
        _opened.Clear();
        _resigned.Clear();
        _moves.Clear();
        _starts.Clear();
        Start(Session);
    }

    public void End()
    {
        // A pause may be followed by Dispose, and both call this; without the check the same
        // tallies would go out twice.
        if (!_starts.ContainsKey(Session))
            return;
        _opened.Report();
        _resigned.Report();
        _moves.Report();
        // Removing the session clock closes the session. The tallies keep their numbers until the
        // next Begin clears them.
        Stop(Session);
    }

    public void CountOpened(IGameModel game) => _opened.Add(game);

    public void CountResigned(IGameModel game) => _resigned.Add(game);

    public void CountMove(IGameModel game) => _moves.Add(game);

    /// <summary>Between the list and the board the clocks run on.</summary>
    public void Enter(NavigationRoute route)
    {
        switch (route)
        {
            // A cold launch counts as time in the games list.
            case NavigationRoute.ColdLaunch or NavigationRoute.Games:
                Start(GamesList);
                break;
            case NavigationRoute.Gameboard:
                Start(Gameboard);
                break;
            // Any other screen ends both clocks; Stop passes over one that isn't running.
            default:
                Stop(Gameboard);
                Stop(GamesList);
                break;
        }
    }

    /// <summary>
    /// The attribute is the number of games in play: 3 and 4 with 10 completed send "3", "4" and
    /// "10", with "7" as the attribute.
    /// </summary>
    public static void ReportGames(int yourTurn, int theirTurn, int completed, bool isSessionStart) =>
        Report(
            null,
            "game_states",
            isSessionStart ? "session_start" : "mid_session",
            ToStringInvariant(yourTurn),
            ToStringInvariant(theirTurn),
            ToStringInvariant(completed),
            ToStringInvariant(yourTurn + theirTurn)
        );

    /// <summary>Of suggested opponents; without repeated ones there is nothing to tell.</summary>
    public static void ReportRepeated(RecommendationSurfacingPoint point, int before, int now, int repeated)
    {
        // The earlier number of suggestions goes out as the value, the present and the repeated
        // ones as text.
        if (repeated > 0)
            Report(
                before,
                "recommendations",
                SurfacingPoints[point],
                "duplicate_found",
                ToStringInvariant(now),
                ToStringInvariant(repeated)
            );
    }

    /// <param name="source">Why the player was suggested.</param>
    public static void ReportMatch(RecommendationSurfacingPoint point, string? source, long account) =>
        Report(null, "recommendations", SurfacingPoints[point], "view", source, ToStringInvariant(account));

    /// <summary>Whether the player sees tile styles, and how many he has.</summary>
    public static void ReportTileStyles(CustomTilesManager tiles)
    {
        const string Styles = "tile_sets";
        const string Stats = "feature_stats";
        Report(
            null,
            Styles,
            Stats,
            tiles.IsCustomTilesExvoEnabled ? "unlocked" : "locked",
            tiles.IsDisplayEnabled ? "on" : "off",
            tiles.EquippedTilesetId
        );
        Report(
            null,
            "deluxe_" + Styles,
            Stats,
            tiles.IsDeluxeTilesEnabled ? "unlocked" : "locked",
            tiles.IsDeluxeTilesVfxEnabledByUser ? "on" : "off"
        );
        // Each of these rarities gets a line of its own, with the enum's name as the phylum, so
        // renaming a member changes what is reported.
        foreach (var rarity in (CustomTileRarity[])[CustomTileRarity.Common, CustomTileRarity.Premium])
        {
            var (owned, all) = tiles.Count(rarity);
            Report(null, Styles, $"{rarity}", ToStringInvariant(owned), ToStringInvariant(all));
        }
    }

    private static void Report(
        long? value,
        string kingdom,
        string phylum,
        string? clazz = null,
        string? family = null,
        string? genus = null,
        string? attribute = null
    ) => Counters.Count("session_stats", kingdom, phylum, clazz, family, genus, value: value, attribute: attribute);

    /// <summary>
    /// A clock that already runs begins again from now.
    /// </summary>
    private void Start(string clock) => _starts[clock] = TimeUtil.Clock.GetTimestamp();

    /// <summary>
    /// Sends whole seconds, cut and not rounded, so 59.9 gives 59. Taking the entry out keeps
    /// another Stop silent until the next Start.
    /// </summary>
    private void Stop(string clock)
    {
        if (_starts.Remove(clock, out var start))
            Report(
                (long)TimeUtil.Clock.GetElapsedTime(start).TotalSeconds,
                clock,
                "total_time",
                attribute: analytics.SessionId
            );
    }

    /// <summary>One thing that players do, by the games' languages.</summary>
    private sealed class Tally(string name)
    {
        /// <summary>
        /// Keyed by the reported language name, in the order in which the languages were first met.
        /// </summary>
        private readonly OrderedDictionary<string, (int Classic, int Fast)> _ofLanguages = [];
        private int _all;

        public void Clear()
        {
            _all = 0;
            _ofLanguages.Clear();
        }

        public void Add(IGameModel game)
        {
            // Counted before the language is looked up, so the overall number can exceed the sum
            // of the languages.
            _all++;
            if (!Languages.TryGetValue(game.Language, out var language))
                return;
            // A language not met before starts at (0, 0). A FastPlay game in German makes it (0,
            // 1), and one of another type then (1, 1).
            var (classic, fast) = _ofLanguages.GetValueOrDefault(language);
            _ofLanguages[language] = game.GameType == GameType.FastPlay ? (classic, fast + 1) : (classic + 1, fast);
        }

        public void Report()
        {
            // The outer class is named because Tally's own Report hides the static one. The
            // overall line goes out even at 0, while a language has a line only once a game has
            // used it.
            SessionActionsTaxonomy.Report(_all, name, "overall");
            foreach (var (language, (classic, fast)) in _ofLanguages)
                SessionActionsTaxonomy.Report(classic, name, "wordlist", language, attribute: ToStringInvariant(fast));
        }
    }
}
