using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Backend;

/// <summary>Makes tiles count more for a player who keeps his turn. The helper is used up with it, or not at all.</summary>
internal sealed class TileBoosts : IBackendFeature
{
    public void Map(Routes routes) => routes.On<ItemUsed>(Boost);

    private static Reply? Boost(Call call, ItemUsed news)
    {
        if (news.Use is not { ProductIdentifier: PartialMoveType.TileBoostPowerup, Data: var step })
            return null;
        if (
            step is null
            || call.Feature<GameStore>().Find(call, news.Use.GameId) is not { IsOver: false } game
            || game.PlayerToMove != call.Player
        )
            return Reply.Refuse(422, "it isn't the player's turn");
        if (game.Data.PowerupData is not { TileBoostPowerupEnabled: true, TileBoostPowerupNumTiles: { } most })
            return Reply.Refuse(422, "this game has none");
        var referee = Referee.Of(call.Options.Content, game, call.Player);
        if (referee.Simulation.IsTileBoostUsedThisTurn)
            return Reply.Refuse(422, "there was one in this turn");
        var problem = referee.BoostInTurn(
            step,
            BoostType.Powerup,
            PartialMoveType.TileBoostPowerup,
            most,
            out var record
        );
        if (problem != null)
            return Reply.Refuse(422, problem);
        GameBook.AddStep(call, game, record, news.Answer);
        return null;
    }
}
