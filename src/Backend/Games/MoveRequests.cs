using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Takes the moves that clients send. One that comes again is answered with the stored one.</summary>
internal sealed class MoveRequests : IBackendFeature
{
    public void Map(Routes routes) => routes.Hqx.Post("moves", Post);

    private static Reply Post(Call call)
    {
        if (call.Question.Read<MoveCreateParams>().Move is not { } sent)
            return Reply.Refuse(400);
        var move = ToMove(sent);
        if (call.Feature<GameStore>().Find(call, sent.GameId) is not { } game || !MayMove(call, game, move))
            return Reply.Refuse(422, "the game is another's");
        // To give up, nobody needs the other.
        if (!move.IsResign && !move.IsDecline && Blocks.AreApart(call, game))
            return Reply.Refuse(403);
        // Who gives up needs no turn for it, and may not know what was played meanwhile.
        var index = move.IsResign ? Math.Max(sent.MoveIndex, game.Moves.Count - (game.IsOver ? 1 : 0)) : sent.MoveIndex;
        var known = index < 0 ? null : game.Moves.ElementAtOrDefault(index);
        if (known is not null && IsSame(known, move))
            return Answer(game, known);
        // He may have moved in time. Clients tell that apart from a move that was wrong.
        if (game.IsOver)
            return Reply.Refuse(409, "the game is over");
        if (known is not null)
            return Reply.Refuse(422, "another move has this index");
        if (index != game.Moves.Count || move.IsAutoResign || move.IsAutoDecline)
            return Reply.Refuse(422, "the game doesn't wait for this move");
        return call.Feature<GameBook>().Play(call, game, move, sent.CreateWinMove) ?? Answer(game, game.Moves[index]);
    }

    /// <summary>In some games the player's client moves for the partner too, but nobody gives up for him.</summary>
    private static bool MayMove(Call call, StoredGame game, MoveData move) =>
        game.Players.Contains(call.Player)
        && game.Players.Contains(move.UserId)
        && (
            move.UserId == call.Player
            || Partners.IsMovedByClient(game, move.UserId) && move is { IsResign: false, IsDecline: false }
        );

    private static MoveData ToMove(MoveParams sent) =>
        new()
        {
            GameId = sent.GameId,
            UserId = sent.UserId,
            MoveIndex = sent.MoveIndex,
            FromX = sent.FromX,
            FromY = sent.FromY,
            ToX = sent.ToX,
            ToY = sent.ToY,
            Text = sent.Text,
            Points = sent.Points,
            BoardChecksum = sent.BoardChecksum,
            Words = sent.Words?.Split(',', StringSplitOptions.RemoveEmptyEntries),
            Data = new MoveSubData { StickerIdentifier = sent.StickerIdentifier },
        };

    /// <summary>The end of a game is the same whoever sends it.</summary>
    private static bool IsSame(MoveData stored, MoveData sent) =>
        stored.IsGameOver || stored.IsDraw
            ? stored.FromX == sent.FromX
            : stored.UserId == sent.UserId
                && (stored.FromX, stored.FromY, stored.ToX, stored.ToY) == (sent.FromX, sent.FromY, sent.ToX, sent.ToY)
                && (stored.Text ?? "") == (sent.Text ?? "");

    private static Reply Answer(StoredGame game, MoveData move) =>
        Reply.With(
            new
            {
                interstitial = false,
                move,
                game_data = game.Kind.AnswersWithData ? game.Data : null,
            }
        );
}
