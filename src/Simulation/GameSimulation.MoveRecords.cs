using System.Globalization;
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Simulation;

/// <summary>The moves without an object of their own, and what reading and writing of all records share.</summary>
public sealed partial class GameSimulation
{
    /// <summary>The player declined the invitation.</summary>
    public void MakeDeclineMove(int playerIndex)
    {
        _playerWhoDeclined = playerIndex;
        LastMoveIndex++;
        LastTurnIndex++;
    }

    public void MakeGameOverMove()
    {
        LastMoveIndex++;
        LastTurnIndex++;
    }

    /// <summary>The start of a record for the turn that is not played yet.</summary>
    public MoveData CreateMoveForLocalPlayer() =>
        new()
        {
            Id = -1,
            GameId = Game.Id ?? 0,
            MoveIndex = LastTurnIndex + 1,
            BoardChecksum = BoardChecksum,
            UserId = GetUserId(LocalPlayerIndex),
        };

    public MoveData CreateDeclineInviteMove()
    {
        var move = CreateMoveForLocalPlayer();
        move.FromX = (int)MoveTypeCode.Decline;
        return move;
    }

    public MoveData CreateGameOverMove()
    {
        var move = CreateMoveForLocalPlayer();
        move.FromX = (int)(IsTied ? MoveTypeCode.Draw : MoveTypeCode.GameOver);
        move.ToX = unchecked((int)GetUserId(WinningPlayerIndex).Value);
        return move;
    }

    internal bool IsLocalPlayer(HqxId userId) => Game.LocalPlayer is { } player && player.HqxId == userId;

    internal HqxId GetUserId(int playerIndex) =>
        Game.Users is var users && playerIndex < users.Count ? users[playerIndex].HqxId : HqxId.Empty;

    /// <summary>The items of a record's text, with its tiles as the racks number them.</summary>
    internal string[] ReadTileIds(string? text) =>
        MoveUtils.ParseTileIds(MapsBritishTiles ? MoveUtils.ConvertGBToUSText(text ?? "") : text ?? "");

    /// <summary>The tiles that a record names, in its order; null for one that is not in the player's rack.</summary>
    private IEnumerable<GameboardTile?> FindTiles(string? tileIds, int player) =>
        ReadTileIds(tileIds)
            .Select(item => MoveUtils.ParseTileId(item) is { } id ? _tileRackForPlayers[player].TileById(id) : null);

    // An empty tile stands for one that is not in the rack; with it the exchange fails.
    private List<GameboardTile> FindSwappedTiles(string? tileIds) =>
        [.. FindTiles(tileIds, UserWhoseTurnItIs).Select(tile => tile ?? new GameboardTile())];

    /// <summary>Writes tiles that are in a rack as <see cref="ReadTileIds"/> reads them.</summary>
    internal string WriteTileIds(IEnumerable<GameboardTile> tiles)
    {
        var mapsBritishTiles = MapsBritishTiles;
        return string.Concat(
            tiles.Select(tile =>
            {
                var id = mapsBritishTiles ? MoveUtils.ConvertUSToGBIndex(tile.TileBagIndex) : tile.TileBagIndex;
                return string.Create(CultureInfo.InvariantCulture, $"{id},");
            })
        );
    }
}
