using Brisko.Core.QLogger;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>How games begin, go on and end, whoever plays: a person or a practice partner.</summary>
internal sealed class GameBook : IBackendFeature
{
    private const string EndTask = "games.end";
    private const string ExpiryTask = "games.expire";

    // A client tells of the end itself, unless it is gone.
    private static readonly TimeSpan Silence = TimeSpan.FromSeconds(5);

    public void Map(Routes routes)
    {
        routes.Due(EndTask, EndAfterSilence);
        routes.Due(ExpiryTask, Expire);
    }

    /// <param name="game">None after a refusal.</param>
    public Reply? Open(Call call, HqxId player, HqxId opponent, CreateGameParams request, out StoredGame? game)
    {
        game = null;
        if (call.Data.Number($"select 1 from players where id = {opponent.Value}") == null)
            return Reply.Refuse(404, new { reason = "There is no such player." });
        var most = call.Setting("MaxActiveGamesForCreate", 50);
        if (!Partners.Has(player) && GameRequests.CountRunning(call, player) >= most)
            return Reply.Refuse(412, new { reason = "The player has too many games." });
        if (!Partners.Has(opponent) && GameRequests.CountRunning(call, opponent) >= most)
            return Reply.Refuse(409, new { reason = "The opponent has too many games." });

        var data = request.Game?.GameData ?? new GameDataModel();
        if (!data.GameLang.IsValid)
            data.GameLang = new StringEnum<LocaleCode>(LocaleCode.EN);
        HqxId[] players = request.SwapCreator == true ? [opponent, player] : [player, opponent];
        long seed = request.RandomSeed ?? call.Shuffles.Next();
        if (data.PracticePartnerFH == true && FavourableHand.Find(call, players, player, data) is var (better, word))
            (seed, data.StartingTileRackWord) = (better, word);
        game = call.Feature<GameStore>().Add(call, request.CreateType ?? "Unknown", players, seed, data);
        if ((game.Kind.Begin(call, game) ?? call.Tell(new GameCreated(game))) is { } refusal)
            return refusal;
        call.Feature<GameStore>().Save(call, game);
        call.Later(ExpiryOf(call, game), ExpiryTask, new { game = game.Id });
        return null;
    }

    /// <summary>Checks a move and keeps it.</summary>
    /// <param name="endsGame">Whether the game ends with it at once, if it is over.</param>
    /// <returns>What is wrong with it; null when it counts.</returns>
    public Reply? Play(Call call, StoredGame game, MoveData move, bool endsGame = false)
    {
        var referee = Referee.Of(call.Options.Content, game, move.UserId);
        if (referee.Play(move, out var record) is { } problem)
        {
            Log<GameBook>.Warn("Move {0} of game {1} was refused: {2}.", move.MoveIndex, game.Id, problem);
            return Reply.Refuse(422, new { reason = problem });
        }
        record.UserId = move.UserId;
        record.MoveIndex = game.Moves.Count;
        Keep(call, game, move, record);
        game.Kind.AddTo(call, game, record);
        var isEnd = record.IsResign || record.IsDecline || record.IsGameOver || record.IsDraw;
        game.IsOver = isEnd;
        call.Feature<GameStore>().Add(call, game, record);
        Push(call, game, except: call.Player);
        if (isEnd)
            return TellEnd(call, game, referee);
        if (referee.Simulation.LastTurnMoveHistory is { } facts)
        {
            var news = new MoveStored(game, record.UserId, record, facts, referee.Squares);
            if (call.Tell(news) is { } refusal)
                return refusal;
        }
        if (game.Kind.HasEnded(call, game))
            return End(call, game, referee);
        if (!referee.Simulation.IsGameOverState || !game.Kind.MayEnd(call, game))
            return null;
        if (endsGame)
            return End(call, game, referee);
        call.Later(call.Now + Silence, EndTask, new { game = game.Id });
        return null;
    }

    /// <summary>What the simulation doesn't know of a move stays as it was sent.</summary>
    private static void Keep(Call call, StoredGame game, MoveData sent, MoveData record)
    {
        var steps = game.Data.IntermediateState?.PartialMoves;
        var sticker = sent.Data?.StickerIdentifier;
        if (!Stickers.Has(call, sent.UserId, sticker))
            sticker = null;
        record.Data =
            sticker == null && steps == null
                ? null
                : new MoveSubData { StickerIdentifier = sticker, PartialMoves = steps };
        game.Data.IntermediateState = null;
    }

    /// <summary>
    /// Who has just sent a move isn't told of it: overtaking the answer, it would spoil the game there.
    /// </summary>
    private static void Push(Call call, StoredGame game, HqxId except) =>
        call.Push(
            game.Players.Where(player => player != except),
            "hqx|lxo-game-message",
            new { @event = "moveAdd", data = new { move = game.Moves[^1] } }
        );

    private static Reply? End(Call call, StoredGame game, Referee referee)
    {
        var move = referee.End();
        move.UserId = game.Players[(game.Moves.Count - 1) % game.Players.Count];
        move.MoveIndex = game.Moves.Count;
        game.IsOver = true;
        call.Feature<GameStore>().Add(call, game, move);
        Push(call, game, except: HqxId.Empty);
        return TellEnd(call, game, referee);
    }

    private static Reply? TellEnd(Call call, StoredGame game, Referee referee)
    {
        var last = game.Moves[^1];
        var isGivenUp = last.IsResign || last.IsDecline;
        var winner = isGivenUp ? game.OpponentOf(last.UserId) : new HqxId(last.IsDraw ? 0 : last.ToX);
        int[] scores = [.. game.Players.Select((_, seat) => referee.Simulation.GetScoreForPlayer(seat))];
        return call.Tell(new GameEnded(game, winner, scores, isGivenUp));
    }

    private static void EndAfterSilence(Call call)
    {
        if (FindRunning(call) is not { } game)
            return;
        var referee = Referee.Of(call.Options.Content, game, game.Players[0]);
        if (referee.Simulation.IsGameOverState && game.Kind.MayEnd(call, game))
            End(call, game, referee);
    }

    /// <summary>Who has let the time pass has resigned.</summary>
    private void Expire(Call call)
    {
        if (FindRunning(call) is not { } game)
            return;
        if (ExpiryOf(call, game) is var end && end > call.Now)
        {
            call.Later(end, ExpiryTask, new { game = game.Id });
            return;
        }
        const int code = BoardConstants.MetaMoveResign;
        Play(
            call,
            game,
            new MoveData
            {
                UserId = game.PlayerToMove,
                FromX = code,
                FromY = code,
                ToX = code,
                ToY = code,
            }
        );
    }

    private static StoredGame? FindRunning(Call call) =>
        call.Feature<GameStore>().Find(call, (long)call.Question.ReadObject()["game"]!) is { IsOver: false } game
            ? game
            : null;

    private static DateTimeOffset ExpiryOf(Call call, StoredGame game) =>
        DateTimeOffset.FromUnixTimeSeconds(game.LastAction + call.Setting("ClassicGameDurationSeconds", 1_209_600));
}
