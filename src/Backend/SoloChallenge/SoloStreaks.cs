/*
 * Handles the tile boost that wins in a row bring, in two steps. Map marks the item as kept when
 * it is taken, since no player owns one; Boost then checks the game, the turn and the step before
 * GameBook records it. The right to it comes from the streak stored when the game began, not from
 * a fresh count.
 */
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Backend;

/// <summary>Whoever has won some games in a row makes tiles of the next game's first rack count more.</summary>
internal sealed class SoloStreaks : IBackendFeature
{
    public void Map(Routes routes)
    {
        // Nobody owns it: the game says who may.
        routes.On<ItemTaken>((_, taken) => taken.IsKept |= taken.Product == PartialMoveType.TileBoostStreaks);
        routes.On<ItemUsed>(Boost);
    }

    private static Reply? Boost(Call call, ItemUsed news)
    {
        if (news.Use.ProductIdentifier != PartialMoveType.TileBoostStreaks)
            return null;
        if (
            news.Use.Data is not { } step
            || call.Feature<GameStore>().Find(call, news.Use.GameId) is not { IsOver: false, Kind: SoloGame } game
            || game.Data.SoloChallengeExtraData is not { SoloStreakBonus: true } solo
        )
            return Reply.Refuse(422, "there is no streak");
        // The opponent begins.
        if (game.PlayerToMove != call.Player || game.Moves.Count > 1 || game.Data.IntermediateState != null)
            return Reply.Refuse(422, "it comes with the first turn");
        // The stored count picks the level, so the number of tiles fits the same streak that set
        // SoloStreakBonus.
        var most = call.Feature<SoloChallenges>().Rules(call).StreakAfter(solo.SoloCurrentWinStreak ?? 0).BonusTiles;
        var problem = Referee
            .Of(call.Options.Content, game, call.Player)
            .BoostInTurn(step, BoostType.Streaks, PartialMoveType.TileBoostStreaks, most, out var record);
        if (problem != null)
            return Reply.Refuse(422, problem);
        GameBook.AddStep(call, game, record, news.Answer);
        return null;
    }
}
