using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record.Rules;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Remembers where ice lies. It may hear of it after the turn in which the player laid it.</summary>
internal sealed class TileFreezes : IBackendFeature
{
    private const string Product = "tile_freeze_product";

    public void Map(Routes routes) => routes.On<ItemUsed>(Freeze);

    private static Reply? Freeze(Call call, ItemUsed news)
    {
        if (news.Use is not { ProductIdentifier: Product })
            return null;
        if (
            news.Use.Data?.TileFreezeInfo is not { } ice
            || call.Feature<GameStore>().Find(call, news.Use.GameId) is not { IsOver: false } game
            || game.Data.PowerupData?.TileFreezePowerupData is not { } settings
            || game.Data.ExtraRules?.Find(static rule => rule.TileFreezeRule != null)?.TileFreezeRule is not { } rule
        )
            return Reply.Refuse(422, "this game has no ice");
        var all = rule.TileFreezeInfo ??= [];
        if (all.Count >= settings.NumUses)
            return Reply.Refuse(422, "there was enough ice in this game");
        if (
            ice.StartTurn < 0
            || ice.StartTurn > game.Moves.Count
            || game.Players[ice.StartTurn % game.Players.Count] != call.Player
        )
            return Reply.Refuse(422, "it isn't the player's turn");
        var simulation = Referee.Of(call.Options.Content, game, call.Player).Simulation;
        if (!IsCross(ice, simulation))
            return Reply.Refuse(422, "the squares are others");
        if (all.Exists(one => LastsUntil(one, settings, simulation) > ice.StartTurn))
            return Reply.Refuse(422, "there is ice already");
        all.Add(ice);
        call.Feature<GameStore>().Save(call, game);
        GameBook.PushElsewhere(call, [], GameBook.NewsOfGames);
        return null;
    }

    private static bool IsCross(ITileFreezeInfo ice, GameSimulation simulation)
    {
        if (ice.CoordinateList is not { Count: > 0 and < 6 } pairs || pairs.Any(static pair => pair is not [_, _]))
            return false;
        var (centre, squares) = (ice.Coordinates[0], ice.Coordinates.ToHashSet());
        return IsOnBoard(centre, simulation)
            && squares.SetEquals(
                from step in (Coord[])[new(0, 0), new(0, -1), new(0, 1), new(-1, 0), new(1, 0)]
                let square = new Coord(centre.X + step.X, centre.Y + step.Y)
                where IsOnBoard(square, simulation)
                select square
            );
    }

    private static bool IsOnBoard(Coord square, GameSimulation simulation) =>
        square.X >= 0 && square.X < simulation.Width && square.Y >= 0 && square.Y < simulation.Height;

    /// <summary>The first turn without it: a tile that is played on it ends it.</summary>
    private static int LastsUntil(ITileFreezeInfo ice, TileFreezePowerupData settings, GameSimulation simulation)
    {
        var squares = ice.Coordinates;
        var melted = simulation
            .MoveHistories.Where(static move => !MoveUtils.IsPartialMove(move.MoveType))
            .Select(static (move, turn) => (Move: move, Turn: turn))
            .Where(played => played.Turn >= ice.StartTurn)
            .FirstOrDefault(played => played.Move.PieceMoves.Any(piece => squares.Contains(piece.Coord)));
        return melted.Move is null
            ? ice.StartTurn + 2 * settings.NumTurns
            : Math.Min(melted.Turn + 1, ice.StartTurn + 2 * settings.NumTurns);
    }
}
