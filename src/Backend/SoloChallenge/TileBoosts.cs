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
            return Refuse("it isn't the player's turn");
        if (game.Data.PowerupData is not { TileBoostPowerupEnabled: true, TileBoostPowerupNumTiles: { } most })
            return Refuse("this game has none");
        var referee = Referee.Of(call.Options.Content, game, call.Player);
        if (referee.Simulation.IsTileBoostUsedThisTurn)
            return Refuse("there was one in this turn");
        var problem = referee.BoostInTurn(
            step,
            BoostType.Powerup,
            PartialMoveType.TileBoostPowerup,
            most,
            out var record
        );
        if (problem != null)
            return Refuse(problem);
        GameBook.AddStep(call, game, record, news.Answer);
        return null;
    }

    private static Reply Refuse(string reason) => Reply.Refuse(422, new { reason });
}
