/*
 * Simulates two weeks of play against a local back end and prints what each kind of player earns a
 * day. For each player Run makes a bench with a back end and a clock of its own, lets Play go
 * through the days, and prints before it is disposed. On a playing day the features are joined
 * first, then the club's pastimes, then ordinary games against a second phone, and at last what
 * waits is claimed. Earnings aren't counted along the way: Print reads them from the back end's
 * ledger. Only points and moves of ordinary games are summed in fields.
 */
using System.Globalization;
using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Tests;
using Lexaloo.Wire;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Bench;

/// <summary>
/// What two players earn in two weeks, each on six days of seven, and what they win for their club. Helpers count at their
/// price.
/// </summary>
internal sealed partial class WeekBench : IDisposable
{
    private static readonly WeekPlayer[] Players =
    [
        // These bring about 17 and 22 points a word.
        new("ten moves a day", Moves: 10, BestWordOf: 62, DaysBetween: 2, SoloGames: 1),
        new("fifty moves a day", Moves: 50, BestWordOf: 80, DaysBetween: 1, SoloGames: 3),
    ];

    // Some events come every second week.
    private const int Days = 14;

    /// <summary>From here on the tower takes more than it gives, on average.</summary>
    private const int LevelToLeave = 6;

    /// <summary>What each feature's gifts are called in the ledger, and how the player joins in; a line for each next one.</summary>
    private static readonly (string Name, string Source, Func<WeekBench, int, Task>? JoinIn)[] Features =
    [
        ("calendar", "login_gift|mystery_box_login", static (week, _) => week.TakeGift()),
        ("club", "daily puzzle|prize clubs_league", static (week, day) => week.PlayPuzzle(day)),
        ("daily challenge", "daily challenge", static (week, day) =>
            week.JoinsIn(day) ? week.PlayBoards() : Task.CompletedTask
        ),
        ("goals, by the free pass", "season", null),
        ("match of the day", "match of the day", static (week, _) => week.MeetMatch()),
        ("race", "race", static (week, _) => week.Send("dozi_rodo/start")),
        ("super score", "super score", static (week, _) => week.PlaySuperScore()),
        ("solo ladders", "solo", static (week, day) => week.PlaySolo(day)),
        ("tower", "tower", static (week, day) => week.JoinsIn(day) ? week.Climb() : Task.CompletedTask),
        ("week's table", "prize", null),
    ];

    private readonly WeekPlayer _player;
    /// <summary>
    /// The back end's clock too. It moves only when advanced here, so two weeks pass as fast as the
    /// requests are answered.
    /// </summary>
    private readonly ManualTime _time = new();
    private readonly LocalBackend _backend;
    private readonly Phone _phone;
    private readonly Phone _other;
    /// <summary>
    /// Both seats are set at the start of Play, since a player's id is known only once his phone
    /// has signed in.
    /// </summary>
    private Seat _seat = null!;
    private Seat _opponent = null!;
    /// <summary>
    /// Counts the player's own moves in MakeMoves alone, for the average in Print; solo games,
    /// super score and the opponent's words stay out of it.
    /// </summary>
    private int _points;
    private int _moves;
    /// <summary>
    /// How the next ordinary game is made. MeetMatch sets it to "Motd" and MakeMoves puts it back
    /// after the next game, so the features have to come before the moves.
    /// </summary>
    private string _createType = "Any";

    private WeekBench(WeekPlayer player)
    {
        _player = player;
        // Monday at noon.
        _time.Advance(TimeSpan.FromDays(4.5));
        _backend = LocalBackend.Start(new BackendOptions { Clock = _time, Content = TestContent.Backend });
        (_phone, _other) = (new Phone(_backend), new Phone(_backend));
    }

    public static async Task Run()
    {
        foreach (var player in Players.Take(Measure.Times(Players.Length)))
        {
            using var week = new WeekBench(player);
            await week.Play();
            Console.WriteLine(player.Name);
            week.Print();
            week.PrintTrophies();
        }
    }

    public void Dispose()
    {
        _phone.Dispose();
        _other.Dispose();
        _backend.Dispose();
    }

    /// <summary>
    /// With two days between, he joins in on days 0, 2, 4 and so on; with one, on every day.
    /// </summary>
    private bool JoinsIn(int day) => day % _player.DaysBetween == 0;

    private async Task Play()
    {
        _seat = new Seat(_phone, new HqxId(await _phone.Play()));
        _opponent = new Seat(_other, new HqxId(await _other.Play()));
        for (var day = 0; day < Days; day++)
        {
            await _phone.Return();
            await _other.Return();
            // Asks on days 0 and 7, and once more after the loop, when the clock has reached day
            // 14 and the second week is over.
            if (day % 7 == 0)
                await TakePrize();
            // Days 3 and 10 are the days off. The phones return and the clock moves on all the
            // same.
            if (day % 7 != 3)
            {
                foreach (var feature in Features)
                    await (feature.JoinIn?.Invoke(this, day) ?? Task.CompletedTask);
                await JoinForClub(day);
                // Solo moves are part of the day's number: the first player has 10 - 5 = 5 left
                // when he joins in and 10 otherwise, the second 50 - 15 = 35.
                await MakeMoves(_player.Moves - (JoinsIn(day) ? _player.SoloGames * SoloMoves : 0));
                await ClaimAll();
            }
            _time.Advance(TimeSpan.FromDays(1));
        }
        await _phone.Return();
        await TakePrize();
    }

    private Task TakePrize() =>
        _phone.Ask(WebMethod.Post, "hqx/leaderboard/reward", new { type = "rewarded_leaderboard" });

    /// <summary>
    /// Makes this many moves of the player, in as many games as it takes; the opponent's answers
    /// aren't counted. A game still open at the end is left as it is, and the next day starts
    /// another.
    /// </summary>
    private async Task MakeMoves(int count)
    {
        long? game = null;
        for (var made = 0; made < count; )
        {
            game ??= (long)
                (
                    await _phone.Ask(
                        WebMethod.Post,
                        "hqx/games",
                        new { create_type = _createType, opponent_id = _opponent.Player.Value }
                    )
                )
                    .Answer
                    .id;
            _createType = "Any";
            var move = await _seat.Think(game.Value, MakeBot());
            await _seat.Send(move);
            (_points, _moves, made) = (_points + move.Points, _moves + 1, made + 1);
            // A move that ends the game gets no answer. Whoever ends it, the game is then
            // forgotten, so that the next pass starts a new one; otherwise the loop goes on in the
            // same game.
            if (!move.CreateWinMove)
            {
                var answer = await _opponent.Think(game.Value, MakeBot());
                await _opponent.Send(answer);
                if (!answer.CreateWinMove)
                    continue;
            }
            game = null;
        }
    }

    /// <summary>The other player, since there is nobody else.</summary>
    private async Task MeetMatch()
    {
        await _phone.Ask(
            WebMethod.Post,
            "hqx/users/discover_candidates",
            new { motd_sort = 2, motd_exclusions = Array.Empty<long>() }
        );
        _createType = "Motd";
    }

    private async Task PlaySuperScore()
    {
        var (status, game) = await _phone.Ask(
            WebMethod.Post,
            "hqx/games",
            new { create_type = "VadevIdeveDiscover", opponent_id = _opponent.Player.Value }
        );
        if (status != 200)
            return;
        long id = game.id;
        // Ten moves each, the player first.
        for (var move = 0; move < 20; move++)
        {
            var seat = move % 2 == 0 ? _seat : _opponent;
            await seat.Send(FindMove(id, seat.Player, MakeBot()));
        }
    }

    /// <summary>On a board of its own, as only the back end describes it.</summary>
    private MoveParams FindMove(long game, HqxId player, Bot bot)
    {
        var move = new MoveParams();
        _backend.Do(call =>
        {
            var stored = call.Feature<GameStore>().Find(call, game)!;
            // The bot plays on this simulation, so whether the game is over is read only after its
            // turn and tells if this very move ends it. The fixed seed gives the bot the same
            // random numbers each time, which keeps runs comparable.
            var simulation = Referee.Of(TestContent.Backend, stored, player).Simulation;
            move = MoveParams.FromMoveData(bot.PlayTurn(simulation, player, new Random(1)));
            (move.UserId, move.GameId, move.CreateWinMove) = (player, game, simulation.IsGameOverState);
        });
        return move;
    }

    private async Task Climb()
    {
        if ((await _phone.Ask(WebMethod.Post, "hqx/dedid_adozav/paid_entry", new { })).Status != 200)
            return;
        // Goes through levels 1 to 5 with cards 1, 2, 3, 0 and 1. A bust ends the climb early, and
        // the visit is completed either way.
        for (var level = 1; level < LevelToLeave; level++)
        {
            var (_, climb) = await _phone.Ask(
                WebMethod.Post,
                "hqx/dedid_adozav/select",
                new { level, card = level % 4 }
            );
            if (climb.is_bust == true)
                break;
        }
        await _phone.Ask(WebMethod.Post, "hqx/dedid_adozav/complete", new { });
    }

    /// <summary>Solves the day's puzzle in its third row, in a club of partners.</summary>
    private async Task PlayPuzzle(int day)
    {
        if (day == 0)
            _backend.Do(call => BackendClubs.Join(call, BackendClubs.All(call)[0], _seat.Player));
        // Comes before the check below, so that the club's weekly prize is also asked for on day
        // 7, when the player of every second day doesn't join in.
        if (day % 7 == 0)
            await _phone.Ask(WebMethod.Post, "hqx/leaderboard/reward", new { type = "guilds" });
        if (!JoinsIn(day))
            return;
        var opened = (await _phone.Ask(WebMethod.Post, "hqx/guilds_daily_puzzle/games", new { })).Answer;
        string word = opened.data.board.winning_word;
        // The right word is last in any case: for BRAIN the rows are STARE, CLOUD, BRAIN, and for
        // STARE they are CLOUD, BRAIN, STARE.
        string[] rows = [.. ((string[])["STARE", "CLOUD", "BRAIN"]).Where(guess => guess != word).Take(2), word];
        foreach (var (index, data) in rows.Index())
            await _phone.Ask(
                WebMethod.Post,
                "hqx/guilds_daily_puzzle/games/move",
                new
                {
                    index,
                    data,
                    type = "move",
                }
            );
    }

    private Task TakeGift() => _phone.Ask(WebMethod.Post, "hqx/daily_login_calendar_rewards", new { });

    private async Task PlayBoards()
    {
        var boards = (JObject)(await _phone.Ask(WebMethod.Get, "hqx/daily_challenges/game")).Answer.games;
        foreach (var (id, board) in boards)
        {
            var game = board!.ToObject<GameResponse>(JsonSerializer.Create(LexaJsonSerializer.ServerResponseSettings))!;
            var player = game.Users![1].Id;
            var move = new Bot().PlayTurn(Seat.Replay(game, player), player, new Random(1));
            // Each board is sent in a request of its own, under the id it came with.
            var games = new Dictionary<string, object>
            {
                [id] = new { move = DailyChallengeMoveCreateParams.Create(move) },
            };
            await _phone.Ask(WebMethod.Post, "hqx/daily_challenges/move", new { games });
        }
    }

    private async Task ClaimAll()
    {
        var waiting = (JArray)(await _phone.Ask(WebMethod.Get, "hqx/inventory_items")).Answer.claimable_items;
        var ids = string.Join(',', waiting.Select(static item => $"{item["id"]}"));
        // With nothing to claim the joined text is empty, and no request is made.
        if (ids != "")
            await _phone.Ask(WebMethod.Post, "hqx/inventory_items/claim", new { claimable_ids = ids });
    }

    /// <summary>
    /// Makes a new bot for each move. The opponent's moves in ordinary games and super score use it
    /// as well, so both sides play equally well.
    /// </summary>
    private Bot MakeBot()
    {
        var bot = new Bot();
        bot.AddRule(new ScoreWithinPercentileRule(0, _player.BestWordOf));
        return bot;
    }

    private void Print()
    {
        // Starts each feature at 0, so that one that gave nothing still gets its line.
        var worth = Features.ToDictionary(static feature => feature.Name, static _ => 0.0);
        var others = new SortedDictionary<string, double>(StringComparer.Ordinal);
        _backend.Do(call =>
        {
            // A claimed item stands in the ledger as "claim 12"; the join finds claimable 12 and
            // takes its source, so that the coins go to the feature that gave it. Other lines keep
            // their own source. Counts of 0 or less are left out, so spending doesn't lower the
            // earnings.
            var lines = call.Data.All(
                $"""
                select ifnull(claimables.source, ledger.source), product, count from ledger
                left join claimables on ledger.source = 'claim ' || claimables.id
                where ledger.player = {_seat.Player.Value} and count > 0
                """,
                static row => (Source: row.GetString(0), Product: row.GetString(1), Count: row.GetInt32(2))
            );
            foreach (var (source, product, count) in lines)
            {
                // The first feature with a matching beginning wins, so the order of Features
                // matters: "prize clubs_league" belongs to the club only because that comes before
                // the week's table, whose "prize" would match too. Without a match the default
                // tuple has a null name, and the source is listed among the others.
                var name = Features.FirstOrDefault(feature => feature.Source.Split('|').Any(source.StartsWith)).Name;
                if (name is null)
                    others[source] = others.GetValueOrDefault(source) + count * PriceOf(call, product);
                else
                    worth[name] += count * PriceOf(call, product);
            }
        });
        Line("points a word", (double)_points / _moves);
        // Divides by all 14 days, those off included: 700 coins print as 50.0.
        foreach (var (name, coins) in worth)
            Line($"{name}, a day", coins / Days);
        Line("all, a day (40 to 60 with every feature)", worth.Values.Sum() / Days);
        // Neither divided by days nor part of the sum above.
        foreach (var (source, coins) in others)
            Line($"once: {source}", coins);
    }

    private static void Line(string what, double value) =>
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{what, -50}{value, 8:F1}"));

    /// <returns>0 for what nobody sells.</returns>
    private static double PriceOf(Call call, string product) =>
        product == Wallet.Coins ? 1
        // They buy less than others.
        : product == "clubs_coin" ? 0.5
        : call.Options.Content.Economy.Packages.Select(static one => one.Package)
            .Where(package =>
                package.CoinCost is not null
                && package.PackageProducts is [{ Quantity: 1 } line]
                && line.ProductIdentifier == product
            )
            .Min(static package => package.CoinCost)
            ?? 0;
}
