using System.Globalization;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>The settings of solo games. Clients have the same from their experiments, but only these count.</summary>
internal sealed class SoloRules(BackendContent content)
{
    private const string Behavior = "lxo3_solo_series_behavior";
    private const string Improvements = "lxo3_sochal_improvements_ms2";
    private const string Boosts = "lxo3_tile_boost_powerup";

    private readonly JObject _streaks = Read(content, "lxo3_solo_series_ladders", "streaks");
    private readonly SoloChallengeStreakEffect[] _streakLevels = Read(content, "lxo3_solo_series_ladders", "streaks")[
        "levels"
    ]
        ?.ToObject<SoloChallengeStreakEffect[]>()
        ?? [];
    private readonly JObject _tickets = Read(content, "lxo3_multiple_solo_challenge", "energy");
    private readonly JObject _ice = Read(content, Improvements, "tile_freeze_powerup");
    private readonly JObject _moreMoves = Read(content, Improvements, "additional_desperate_buy");

    /// <summary>Of both players.</summary>
    public int Moves { get; } = 2 * Number(content, Behavior, "moves_per_level", 5);

    /// <summary>How long a lost game waits for another move; 0 if there are none to buy.</summary>
    public int OfferSeconds { get; } =
        content.VariableOf(Behavior, "desperate_buy_enabled") == "true"
            ? Number(content, Behavior, "desperate_buy_game_over_delay_seconds", 60)
            : 0;

    /// <summary>What another move costs in coins, for each in the same game. The last price holds for all that follow.</summary>
    public IReadOnlyList<int> MovePrices
    {
        get
        {
            int[] prices =
            [
                Number(content, Behavior, "desperate_buy_cost", 0),
                .. _moreMoves["extra_db_coin_cost"]?.Values<int>() ?? [],
            ];
            var more = _moreMoves.Value<bool>("db_extra_enabled") ? _moreMoves.Value<int>("extra_db_max_per_match") : 0;
            return [.. Enumerable.Range(0, 1 + more).Select(move => prices[Math.Min(move, prices.Length - 1)])];
        }
    }

    /// <summary>Clients keep to them when they offer another move for a scene.</summary>
    public W2EDesperateBuyExvoConfigData? SceneLimits { get; } =
        Read(content, Improvements, "w2e_desperate_buy").ToObject<W2EDesperateBuyExvoConfigData>();

    /// <summary>The wins in a row that make tiles better.</summary>
    public int StreakWins => _streaks.Value<bool>("enabled") ? _streaks.Value<int>("win_threshold") : int.MaxValue;

    /// <summary>What so many wins in a row bring. The first that do reach the first level, and each further one the next.</summary>
    public SoloChallengeStreakEffect StreakAfter(int wins) =>
        _streakLevels.ElementAtOrDefault(Math.Max(LevelAfter(wins), 1) - 1)
        ?? new() { BonusTiles = _streaks.Value<int>("bonus_tiles"), BonusPoints = _streaks.Value<int>("bonus_points") };

    /// <returns>None where all wins bring the same.</returns>
    public SoloChallengeStreakRevampData? StreakLevelsAfter(int wins) =>
        _streakLevels.Length == 0 || StreakWins == int.MaxValue
            ? null
            : new()
            {
                Enabled = true,
                MinMatchesWon = StreakWins,
                CurrentStreakLevel = LevelAfter(wins),
                StreakEffects = _streakLevels
                    .Index()
                    .ToDictionary(static level => level.Index + 1, static level => level.Item),
            };

    /// <summary>What tile boosts and ice do in each game.</summary>
    /// <param name="isFlash">On the ladder of a few days, not on the long one.</param>
    public PowerupData HelpersOf(bool isFlash) =>
        new()
        {
            TileBoostPowerupEnabled = content.VariableOf(Boosts, "enabled") == "true",
            TileBoostPowerupNumTiles = Number(content, Boosts, "num_tiles", 0),
            TileBoostPowerupBonusAmount = Number(content, Boosts, "points_per_title", 0),
            TileFreezePowerupData = _ice.Value<bool>(
                isFlash ? "freeze_flash_solo_enabled" : "freeze_solo_ladder_enabled"
            )
                ? new()
                {
                    NumTurns = _ice.Value<int>("freeze_turns"),
                    NumUses = _ice.Value<int>("freeze_uses_per_game"),
                }
                : null,
        };

    /// <summary>What a game against him costs in tickets, where there are any.</summary>
    public int PriceOf(SoloOpponent opponent) => _tickets.Value<bool>("enabled") ? opponent.Tickets : 0;

    /// <summary>The tickets that come by themselves.</summary>
    public int Tickets => _tickets.Value<int>("max_energy_balance");

    /// <summary>The tickets that prizes may lift them to.</summary>
    public int MostTickets => Math.Max(_tickets.Value<int>("invisible_max_energy_balance"), Tickets);

    /// <summary>Between two times at which some come by themselves.</summary>
    public int SecondsPerTicket => Math.Max(_tickets.Value<int>("energy_recharge_rate"), 1);

    /// <summary>That come at a time.</summary>
    public int TicketsAtOnce => Math.Max(_tickets.Value<int>("energy_recharge_amount"), 1);

    /// <summary>0 where none come so.</summary>
    public int TicketsPerScene =>
        _tickets.Value<bool>("w2e_refill_enabled")
            ? Number(content, "lxo3_solo_series_ladders", "solo_series_w2e_energy", 0)
            : 0;
    public int CoinsPerTicket => _tickets.Value<int>("coin_cost");

    private int LevelAfter(int wins) => wins < StreakWins ? 0 : Math.Min(wins - StreakWins + 1, _streakLevels.Length);

    private static JObject Read(BackendContent content, string experiment, string variable) =>
        content.VariableOf(experiment, variable) is { } text ? JObject.Parse(text) : [];

    private static int Number(BackendContent content, string experiment, string variable, int otherwise) =>
        int.TryParse(content.VariableOf(experiment, variable), CultureInfo.InvariantCulture, out var number)
            ? number
            : otherwise;
}
