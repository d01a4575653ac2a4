using System.Globalization;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Suggests one opponent a day to each player. Who plays with him gets a box.</summary>
internal sealed class MatchOfTheDay : IBackendFeature
{
    private const string Experiment = "lxo2_motd";
    private const float PartOfMoves = 0.5f;

    /// <summary>Whoever lost so many in a row meets one of as many partners, the easiest.</summary>
    private const int Discouraging = 3;

    public IReadOnlyList<string> Schema =>
        [
            """
                create table day_matches (
                    player integer not null references players on delete cascade,
                    day integer not null,
                    opponent integer not null,
                    game integer,
                    primary key (player, day)
                ) without rowid;
                create index day_matches_by_game on day_matches (game);
                """,
        ];

    public void Map(Routes routes)
    {
        routes.On<GameCreated>(Begin);
        routes.On<MoveStored>(Reward);
    }

    /// <returns>None as long as nobody was suggested.</returns>
    public static HqxId? FindOfToday(Call call) =>
        call.Data.Number($"select opponent from day_matches where player = {call.Player.Value} and day = {DayOf(call)}")
            is { } opponent
            ? new(opponent)
            : null;

    /// <summary>The same one for the whole day.</summary>
    /// <param name="others">Who may be suggested, people first.</param>
    /// <param name="before">Who was it lately, the last one at the end.</param>
    public static DiscoverMotd? Choose(Call call, IReadOnlyList<UserResponse> others, List<HqxId> before)
    {
        var day = DayOf(call);
        // One game a day, whichever device asks.
        if (
            call.Data.Number(
                $"select 1 from day_matches where player = {call.Player.Value} and day = {day} and game is not null"
            )
            is not null
        )
            return null;
        var chosen = FindOfToday(call);
        var today = others.FirstOrDefault(other => other.Id == chosen);
        if (today is null)
        {
            var turns = FindLongestAgo(others, before);
            today = Array.Find(turns, static other => !Partners.Has(other.Id));
            if (today is null && HasLostLately(call))
                turns = FindLongestAgo(
                    others
                        .Where(static other => Partners.Has(other.Id))
                        .OrderBy(static other => other.Level)
                        .Take(Discouraging),
                    before
                );
            if (turns.Length == 0)
                return null;
            today ??= turns[call.Chance.Next(turns.Length)];
            call.Data.Run(
                $"""
                insert or replace into day_matches (player, day, opponent)
                values ({call.Player.Value}, {day}, {today.Id.Value})
                """
            );
        }
        return new() { GameCreateType = Partners.Has(today.Id) ? "motd_partner" : "motd_player", User = today };
    }

    /// <summary>Whether a game with this create type began as somebody's match of the day.</summary>
    public static bool Is(string? createType) =>
        createType?.Contains("motd", StringComparison.OrdinalIgnoreCase) == true;

    /// <returns>When the day began on which the game became this player's; none when he has merely been invited.</returns>
    public static long? OwnSince(Call call, HqxId player, long game, string createType) =>
        Is(createType)
            ? call.Data.Number($"select day from day_matches where game = {game} and player = {player.Value}")
                * TimeSpan.SecondsPerDay
            : null;

    /// <summary>A player has asked for a game. One that began as a match of the day is his for today.</summary>
    public static void Note(Call call, HqxId player, StoredGame game)
    {
        if (Is(game.CreateType))
            // Midnight may have passed since he was suggested, and whoever was away for weeks meets a partner instead.
            call.Data.Run(
                $"""
                insert into day_matches (player, day, opponent, game)
                values ({player.Value}, {DayOf(call)}, {game.OpponentOf(player).Value}, {game.Id})
                on conflict (player, day) do update set opponent = excluded.opponent, game = excluded.game
                    where game is null
                """
            );
    }

    /// <summary>Who was it longest ago comes again when there is nobody new.</summary>
    private static UserResponse[] FindLongestAgo(IEnumerable<UserResponse> others, List<HqxId> before) =>
        [
            .. others
                .GroupBy(other => before.LastIndexOf(other.Id))
                .OrderBy(static turn => turn.Key)
                .Take(1)
                .SelectMany(static turn => turn),
        ];

    private static bool HasLostLately(Call call) =>
        call.Data.Number(
            $"""
            select sum(outcome) from (
                select outcome from day_matches join results using (player, game)
                where player = {call.Player.Value} order by day desc limit {Discouraging}
            )
            """
        ) == -Discouraging;

    private static long DayOf(Call call) => call.Unix / TimeSpan.SecondsPerDay;

    private static Reply? Begin(Call call, GameCreated news)
    {
        Note(call, call.Player, news.Game);
        return null;
    }

    private static void Reward(Call call, MoveStored news)
    {
        var (game, player) = (news.Game, news.Player);
        if (
            !news.Move.IsWord
            || OwnSince(call, player, game.Id, game.CreateType) is null
            || !call.Options.Content.Experiments.TryGetValue(Experiment, out var experiment)
            || experiment.Variables.GetValueOrDefault("motd_package_identifier") is not { } package
            || game.Moves.Count(move => move.UserId == player && move.IsWord) != CountWords(experiment)
        )
            return;
        call.Feature<Wallet>()
            .AddClaimable(
                call,
                player,
                (string)JObject.Parse(package)["id"]!,
                $"match of the day {game.Id}",
                new ClaimableInventoryItemData { ClaimType = new(ClaimType.MatchOfTheDayReward) }
            );
    }

    private static int CountWords(ShippedExperiment experiment) =>
        (int)
            MathF.Floor(
                int.Parse(experiment.Variables.GetValueOrDefault("ads_free_trigger", "0"), CultureInfo.InvariantCulture)
                    * PartOfMoves
            ) + 1;
}
