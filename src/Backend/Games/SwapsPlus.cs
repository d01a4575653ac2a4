using Lexaloo.Simulation.Moves;

namespace Lexaloo.Backend;

/// <summary>Exchanges tiles for a player who keeps his turn. The helper is used up with it, or not at all.</summary>
internal sealed class SwapsPlus : IBackendFeature
{
    public void Map(Routes routes) => routes.On<ItemUsed>(Exchange);

    private static Reply? Exchange(Call call, ItemUsed news)
    {
        if (
            news.Use
            is not {
                ProductIdentifier: PartialMoveType.SwapPlus or PartialMoveType.SwapPlusTimedPowerup,
                Data: { } step
            }
        )
            return null;
        var games = call.Feature<GameStore>();
        if (games.Find(call, news.Use.GameId) is not { } game)
            return Reply.Refuse(422, "there is no such game");
        if (game.IsOver)
            return Reply.Refuse(409, "the game is over");
        if (game.PlayerToMove != call.Player)
            return Reply.Refuse(422, "it isn't the player's turn");
        // The client may have swapped in time, and told of it later.
        if (
            news.Use.ProductIdentifier == PartialMoveType.SwapPlusTimedPowerup
            && call.Feature<Wallet>().ExpiryOf(call, call.Player, PartialMoveType.SwapPlusTimedPowerup)
                < game.LastAction
        )
            return Reply.Refuse(422, "it cost something in this turn");
        if (Referee.Of(call.Options.Content, game, call.Player).SwapInTurn(step, out var record) is { } problem)
            return Reply.Refuse(422, problem);
        var data = game.Data;
        // The hints of this turn were about other tiles.
        data.LastHeatMapMoveIndex = data.LastHeatMapPlusMoveIndex = -1;
        data.LastWordclueMoveIndex = data.LastWordclueSuperchargeMoveIndex = -1;
        GameBook.AddStep(call, game, record, news.Answer);
        return null;
    }
}
