/*
 * Keeps what the event needs beyond the games themselves: a meter for each player in a game, and
 * the games that a player has finished in an event. Map connects it to used helpers, which fill
 * the meter, and to ended games, which are counted until the prizes are due. Its public static
 * methods give the rules, the number of running games, the meter and the choice of tiles to the
 * code that begins and plays such games. The table of meters is what counts; the meter within a
 * game's data is a copy.
 */
using System.Text;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>A week of short games on boards with surprises. Three finished ones bring its prizes.</summary>
internal sealed class SuperScore : ChallengeKind, IBackendFeature
{
    /// <summary>
    /// Both the filling of the meter and the configuration told to clients use this number, so the
    /// two can't drift apart.
    /// </summary>
    public const int FullMeter = 100;

    public override ChallengeType Type => ChallengeType.VadevIdeveChallenge;

    /// <summary>
    /// A meter goes with its game. A finished game is noted without a reference to the games table,
    /// so it still counts when the game itself has been deleted.
    /// </summary>
    public IReadOnlyList<string> Schema =>
        [
            """
                create table super_score_meters (
                    game integer not null references games on delete cascade,
                    player integer not null,
                    points integer not null,
                    flashes integer not null,
                    primary key (game, player)
                ) without rowid;
                create table super_score_games (
                    player integer not null references players on delete cascade,
                    event integer not null,
                    game integer not null,
                    primary key (player, event, game)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.ChallengeKinds.Add(this);
        routes.GameKinds.Add(new SuperScoreGame());
        routes.On<ItemUsed>(Charge);
        routes.On<GameEnded>(Count);
    }

    /// <summary>
    /// The meters have no reference to players and must be deleted by hand. The finished games go
    /// with the player's own row.
    /// </summary>
    public void Forget(Call call, HqxId player) =>
        call.Data.Run($"delete from super_score_meters where player = {player.Value}");

    public override IEnumerable<ChallengeResponse> Find(
        Call call,
        HqxId player,
        DateTimeOffset since,
        DateTimeOffset until
    ) => EventCalendar.Find(call, Type, since, until).Select(running => Describe(call, player, running));

    /// <summary>
    /// The first row holds the rules, so the content must have at least one.
    /// </summary>
    public static SuperScoreRules Rules(Call call) => call.Options.Content.Rows<SuperScoreRules>()[0];

    /// <summary>Those that he has begun or taken up.</summary>
    public static int CountRunning(Call call, HqxId player, long except) =>
        GameStore
            .ChosenBy(call, player)
            .Count(id =>
                id != except
                && call.Data.Number(
                    $"""
                    select 1 from games
                    where id = {id} and json_extract(cast(data as text), '$.vadev_ideve_data') is not null
                    """
                )
                    is not null
            );

    /// <summary>Fills the player's meter in a game. A word empties a full one.</summary>
    /// <returns>Whether it has done so.</returns>
    public static bool Charge(Call call, StoredGame game, HqxId player, int points, bool byWord)
    {
        // A player without a row has an empty meter, so nothing needs to be set up when a game
        // begins.
        var meter = MeterOf(call, game.Id, player);
        var sum = (int)meter.CurrentPoints + points;
        // At 90, a word worth 25 makes 115: the meter flashes and keeps 15. A helper worth as much
        // leaves it at 100, and the next word empties it, even one that adds nothing. A sum of 250
        // makes one flash, not two, and keeps 50.
        var isFull = byWord && sum >= FullMeter;
        meter = new()
        {
            CurrentPoints = isFull ? sum % FullMeter : Math.Min(sum, FullMeter),
            TotalActivations = meter.TotalActivations + (isFull ? 1 : 0),
        };
        // Replaces the row or makes the first one, since the key is game and player.
        call.Data.Run(
            $"""
            insert or replace into super_score_meters values (
                {game.Id}, {player.Value}, {(int)meter.CurrentPoints}, {meter.TotalActivations}
            )
            """
        );
        // The game's data has room for one meter, so it holds that of whoever was charged last,
        // and ShowMeter puts in the viewer's own. Saving the game is left to the caller.
        game.Data.VadevIdeveData!.SuperAbilityProgress = meter;
        return isFull;
    }

    /// <summary>Any that a player can make better.</summary>
    /// <param name="heats">Those that are still hot don't get hotter.</param>
    public static List<GameboardTile> ChooseTiles(
        Call call,
        GameSimulation simulation,
        int seat,
        int count,
        bool heats = false
    )
    {
        // Blanks are left out, and with heats also tiles whose boost step is above the cooled one.
        // If fewer than count remain, the list is shorter, so callers can't rely on its length.
        var tiles = simulation
            .GetTileRackForPlayer(seat)
            .Tiles.Where(tile => !tile.IsBlankTile && (!heats || tile.FireTileBoostStep <= GameboardTile.CooledStep))
            .ToArray();
        // The array is a copy, so shuffling it leaves the order of the rack alone.
        call.Chance.Shuffle(tiles);
        return [.. tiles.Take(count)];
    }

    /// <summary>Each player sees his own meter.</summary>
    public static string ShowMeter(Call call, long game, string data)
    {
        const string Name = "vadev_ideve_data";
        // A plain search of the text spares parsing the data of all games that don't have this
        // name in them.
        if (!data.Contains($"\"{Name}\"", StringComparison.Ordinal))
            return data;
        var shown = JObject.Parse(data);
        // The name may be there with null as its value, which is no object, and then the text goes
        // back unchanged.
        if (shown[Name] is not JObject own)
            return data;
        // Written by BackendJson and read back, so that the meter takes the form which that writer
        // gives it.
        own["super_ability"] = JObject.Parse(
            Encoding.UTF8.GetString(BackendJson.Write(MeterOf(call, game, call.Player)))
        );
        return shown.ToString(Newtonsoft.Json.Formatting.None);
    }

    private static SuperAbilityProgress MeterOf(Call call, long game, HqxId player) =>
        call.Data.All(
                $"select points, flashes from super_score_meters where game = {game} and player = {player.Value}",
                static row => new SuperAbilityProgress
                {
                    CurrentPoints = row.GetInt32(0),
                    TotalActivations = row.GetInt32(1),
                }
            )
            .SingleOrDefault()
        ?? new();

    /// <summary>
    /// A helper fills the meter too. The flash comes with the next word, since clients may tell of a helper after it.
    /// </summary>
    private static Reply? Charge(Call call, ItemUsed news)
    {
        // All of this must hold: the item is a helper, it was used in a game of this kind that
        // isn't over, and the player takes part in it. Otherwise the meter stays as it is.
        if (
            news.Use.ProductIdentifier is not { } product
            || !Wallet.IsHelper(call, product)
            || call.Feature<GameStore>().Find(call, news.Use.GameId) is not { IsOver: false, Kind: SuperScoreGame } game
            || !game.Players.Contains(call.Player)
        )
            return null;
        Charge(call, game, call.Player, Rules(call).MeterForHelper, byWord: false);
        // Charge has written the table but changed the game's data only in memory, so the game has
        // to be saved as well.
        call.Feature<GameStore>().Save(call, game);
        return null;
    }

    /// <summary>Whoever has given up hasn't finished his game.</summary>
    private void Count(Call call, GameEnded news)
    {
        if (!news.WasPlayed || news.Game is not { Kind: SuperScoreGame, Data.VadevIdeveData.VadevIdeveEventId: var id })
            return;
        // Looked up by the id that the game got when it began, not by the present time, so a game
        // counts for its own event.
        if (EventCalendar.FindById(call, id) is not { } running)
            return;
        foreach (var player in news.Game.Players.Where(static player => !Partners.Has(player)))
            if (!news.IsGivenUp || news.Winner == player)
                Count(call, player, running, news.Game.Id);
    }

    private void Count(Call call, HqxId player, RunningEvent running, long game)
    {
        // The key is player, event and game, so a game that is told of twice still counts once.
        call.Data.Run($"insert or ignore into super_score_games values ({player.Value}, {running.Id}, {game})");
        // Described after the insert, so that the game just finished is included.
        var challenge = Describe(call, player, running);
        var goal = challenge.Progress![0];
        // The progress shown stops at the goal, so the real count is compared. With a goal of 3,
        // the third game gives 3 and brings the prizes, while the fourth gives 4 and brings none,
        // though the goal is still completed.
        var isReached = goal.Completed && CountFinished(call, player, running) == goal.GoalValue;
        if (isReached)
            foreach (var prize in Rules(call).Prizes)
                call.Feature<Wallet>()
                    .AddClaimable(
                        call,
                        player,
                        prize,
                        $"super score {running.Id} {prize}",
                        new ClaimableInventoryItemData
                        {
                            ClaimType = new(ClaimType.VadevIdeveChallenge),
                            ChallengeId = running.Id,
                        }
                    );
        // The goal is passed along as newly reached only with the game that reaches it. Other
        // games tell of the progress alone.
        call.Feature<Challenges>().TellProgress(call, player, challenge, isReached ? [goal] : [], isReached);
    }

    private static int CountFinished(Call call, HqxId player, RunningEvent running) =>
        (int)(
            call.Data.Number(
                $"select count(*) from super_score_games where player = {player.Value} and event = {running.Id}"
            ) ?? 0
        );

    private ChallengeResponse Describe(Call call, HqxId player, RunningEvent running)
    {
        var rules = Rules(call);
        var finished = CountFinished(call, player, running);
        // The configuration travels as JSON within a string. No board is chosen at this point, so
        // Configure gets an empty layout and names no squares.
        return new ChallengeResponse
        {
            Id = running.Id,
            Name = "vadev_ideve",
            Type = new(Type),
            StartedAtTimestamp = running.StartUnix,
            EndedAtTimestamp = running.EndUnix,
            Progress =
            [
                new()
                {
                    // Five finished games with a goal of 3 show as 3 of 3.
                    Type = new(ChallengeGoalType.CompleteVadevIdeveGames),
                    Progress = Math.Min(finished, rules.GamesToWin),
                    GoalValue = rules.GamesToWin,
                    Completed = finished >= rules.GamesToWin,
                },
            ],
            Rewards = new()
            {
                Claimables = [.. rules.Prizes.Select(static prize => new ChallengePackage { Id = prize })],
            },
            ChallengeConfigData = Encoding.UTF8.GetString(
                BackendJson.Write(
                    new
                    {
                        game_cap_limit = rules.MostGames,
                        game_configuration = SuperScoreGame.Configure(rules, layout: []),
                        event_ending_dialog = new { min_moves = 1, days_before_ending_soon = rules.WarningDays },
                        game_creation_dialog = new { min_moves = 1, game_cap_range = 2 },
                    }
                )
            ),
        };
    }
}
