using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>A mode that joins after all others.</summary>
public sealed class ModeTest : IAsyncLifetime
{
    private readonly ManualTime _time = new();
    private readonly LocalBackend _backend;
    private readonly Phone _phone;
    private readonly Phone _other;
    private HqxId _ann;
    private HqxId _ben;

    public ModeTest()
    {
        _backend = LocalBackend.Start(
            new BackendOptions
            {
                Clock = _time,
                Content = TestContent.Backend,
                MakeFeatures = static () => [.. Features.Make(), new MysteryMode()],
            }
        );
        (_phone, _other) = (new Phone(_backend), new Phone(_backend));
    }

    public async ValueTask InitializeAsync() =>
        (_ann, _ben) = (new HqxId(await _phone.Play()), new HqxId(await _other.Play()));

    [Fact]
    public async Task What_it_adds_to_a_move_counts_in_the_game()
    {
        var game = await Open();
        var (sent, answer) = await Play(game);
        Assert.True((int)answer.move.points > sent.Points);
        Assert.Equal(1, (int)answer.game_data.game_version);
        _backend.Do(call =>
        {
            var referee = Referee.Of(TestContent.Backend, Find(call, game), _ann);
            Assert.Equal((int)answer.move.points, referee.Simulation.GetScoreForPlayer(0));
        });
    }

    [Fact]
    public async Task Its_games_wait_as_long_as_it_says()
    {
        var game = await Open();
        _time.Advance(TimeSpan.FromMinutes(59));
        Assert.False(IsOver(game));
        _time.Advance(TimeSpan.FromMinutes(2));
        Assert.True(IsOver(game));
    }

    [Fact]
    public async Task A_game_that_is_over_ends_when_it_allows_that()
    {
        var game = await Open();
        await Play(game);
        await Play(game, _other, _ben);
        var end = new MoveParams
        {
            GameId = game,
            UserId = _ann,
            MoveIndex = 2,
            FromX = BoardConstants.MetaMoveGameOver,
        };
        Assert.Equal(422, (await _phone.Ask(WebMethod.Post, "hqx/moves", new { move = end })).Status);
        _time.Advance(TimeSpan.FromMinutes(9));
        Assert.False(IsOver(game));
        _time.Advance(TimeSpan.FromMinutes(2));
        Assert.True(IsOver(game));
    }

    [Fact]
    public async Task A_used_helper_can_end_a_game_and_is_taken_where_it_is_kept()
    {
        var game = await Open();
        var (status, used) = await _phone.Ask(
            WebMethod.Post,
            "hqx/inventory_items/use",
            new { product_identifier = "end_of_mystery", game_id = game }
        );
        Assert.Equal((200, game), (status, (long)used.game_data.game_id));
        Assert.True(IsOver(game));
    }

    public ValueTask DisposeAsync()
    {
        _phone.Dispose();
        _other.Dispose();
        _backend.Dispose();
        return ValueTask.CompletedTask;
    }

    private async Task<long> Open()
    {
        var request = new
        {
            create_type = "Mystery",
            opponent_id = _ben.Value,
            random_seed = 5,
        };
        return (long)(await _phone.Ask(WebMethod.Post, "hqx/games", request)).Answer.id;
    }

    private async Task<(MoveParams Sent, dynamic Answer)> Play(long game, Phone? phone = null, HqxId? player = null)
    {
        var move = new MoveParams();
        _backend.Do(call =>
        {
            var simulation = Referee.Of(TestContent.Backend, Find(call, game), player ?? _ann).Simulation;
            move = MoveParams.FromMoveData(new Bot().PlayTurn(simulation, player ?? _ann, new Random(1)));
            move.UserId = player ?? _ann;
        });
        var (status, answer) = await (phone ?? _phone).Ask(WebMethod.Post, "hqx/moves", new { move });
        Assert.True(status == 200, $"{answer}");
        return (move, answer);
    }

    private bool IsOver(long game)
    {
        var isOver = false;
        _backend.Do(call => isOver = Find(call, game).IsOver);
        return isOver;
    }

    private static StoredGame Find(Call call, long game) => call.Feature<GameStore>().Find(call, game)!;

    /// <summary>Each square hides a bonus, a game lasts two moves, and a helper ends it at once.</summary>
    private sealed class MysteryMode : GameKind, IBackendFeature
    {
        private bool _isEnded;

        public override GameType Type => GameType.VadevIdeve;

        public override bool AnswersWithData => true;

        public void Map(Routes routes)
        {
            routes.GameKinds.Add(this);
            routes.On<ItemTaken>((_, taken) => _isEnded = taken.IsKept = taken.Product == "end_of_mystery");
        }

        public override bool Is(string createType, GameDataModel data) => createType == "Mystery";

        public override Reply? Begin(Call call, StoredGame game, GameDataModel sent)
        {
            var rows = Enumerable.Range(0, 15).Select(_ => Enumerable.Repeat(20, 15).ToArray()).ToArray();
            rows[7][7] = (int)BoardBonusTileType.BoardBonusMiddleClassic;
            game.Data.Board = new BoardLayout { Layout = rows };
            game.Data.GameVersion = 1;
            game.Data.ExtraRules = [new() { MoveCountGameOverRule = new() { MoveCount = 2 } }];
            return null;
        }

        public override bool AddTo(Call call, StoredGame game, MoveData move, Referee referee)
        {
            var tiles = referee.Simulation.LastTurnMoveHistory!.PieceMoves;
            move.Data = new MoveSubData
            {
                VadevIdeveData = new()
                {
                    MysteryRollData =
                    [
                        .. tiles.Select(tile => new MysteryTileRollData(
                            tile.Coord.X,
                            tile.Coord.Y,
                            BoardBonusTileType.BoardBonusTW
                        )),
                    ],
                },
            };
            return true;
        }

        public override TimeSpan? PatienceOf(Call call, StoredGame game) => TimeSpan.FromHours(1);

        public override DateTimeOffset EndOf(Call call, StoredGame game) =>
            DateTimeOffset.FromUnixTimeSeconds(game.LastAction).AddMinutes(10);

        public override bool HasEnded(Call call, StoredGame game) => _isEnded;
    }
}
