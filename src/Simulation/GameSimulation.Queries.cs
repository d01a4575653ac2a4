using System.Globalization;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Rules;

namespace Lexaloo.Simulation;

public sealed partial class GameSimulation
{
    /// <summary>The local player's place; 0 where none of the players sits at this device.</summary>
    public int LocalPlayerIndex
    {
        get
        {
            if (AreAllUsersLocalUser)
                return UserWhoseTurnItIs;
            var users = Game.Users;
            for (var player = 0; player < Math.Min(users.Count, MaxPlayers); player++)
                if (users[player].HqxId == Game.LocalPlayer?.HqxId)
                    return player;
            Assert(false, "Unexpected, local user not one of the players");
            return 0;
        }
    }

    /// <summary>A game against oneself.</summary>
    public bool AreAllUsersLocalUser
    {
        get
        {
            var users = Game.Users;
            return Game.LocalPlayer is { } player
                && users.Count >= PlayerCount
                && users.Take(PlayerCount).All(user => user.HqxId == player.HqxId);
        }
    }

    public int OpponentIndex => (LocalPlayerIndex + 1) % PlayerCount;
    public bool IsLocalPlayersTurn => !IsGameOver && LocalPlayerIndex == UserWhoseTurnItIs;
    public int IndexOfPlayerForLastTurn => (UserWhoseTurnItIs + PlayerCount - 1) % PlayerCount;
    public int LocalPlayerScore => GetScoreForPlayer(LocalPlayerIndex);
    public int OpponentScore => GetScoreForPlayer(OpponentIndex);

    /// <summary>The whole turns and power-up steps applied.</summary>
    public int MoveCount => LastMoveIndex + 1;

    /// <summary>The newest move or step, leaving out the steps that follow a move.</summary>
    public MoveHistory? LastMoveHistory =>
        _moveHistories.FindLast(history => !MoveUtils.IsVadevIdevePartialMove(history.MoveType));

    /// <summary>Of the newest whole move. Behind it the record may say that the game is over.</summary>
    public int LastPlayedTurnIndex =>
        _moveHistories.Count(static history => !MoveUtils.IsPartialMove(history.MoveType)) - 1;

    /// <summary>The newest whole move.</summary>
    public MoveHistory? LastTurnMoveHistory =>
        _moveHistories.FindLast(history => !MoveUtils.IsPartialMove(history.MoveType));

    public int Width => GameSpec.Width;
    public int Height => GameSpec.Height;
    public int RackSize => GameSpec.RackSize;

    /// <summary>The first move must cover this square.</summary>
    public Coord CenterCoord => GameSpec.StartingCoord;

    public int RemainingTileCount => RemainingTileBag.Tiles.Count;

    public int GetScoreDelta() => Math.Abs(LocalPlayerScore - OpponentScore);

    public int GetScoreForPlayer(int playerIndex)
    {
        AssertIsPlayer(playerIndex);
        return _playerScores[playerIndex];
    }

    public LetterBagState GetTileRackForPlayer(int playerIndex)
    {
        AssertIsPlayer(playerIndex);
        return _tileRackForPlayers[playerIndex];
    }

    public LetterBagState GetLocalPlayerTileRack() => GetTileRackForPlayer(LocalPlayerIndex);

    public int GetTotalTileRackScoreForPlayer(int playerIndex) =>
        AddUp(GetTileRackForPlayer(playerIndex).Tiles.Select(tile => tile.Score));

    public MoveHistory? GetLastMoveForPlayer(int playerIndex) =>
        _moveHistories.FindLast(history => history.PlayerIndex == playerIndex);

    public GameboardTile GetTileOnBoard(Coord coord) => BoardState.GetTile(coord);

    public bool IsOccupied(Coord coord) => BoardState.IsOccupied(coord);

    public IReadOnlyDictionary<Coord, BoardBonusTileType> GetBonusTiles() => GameSpec.GetBonusTiles();

    public BoardBonusTileType GetBonusTileTypeAtCoord(Coord coord) => GameSpec.GetBonusTileTypeAtCoord(coord);

    /// <summary>The moves that the local player has left; -1 in a game without a limit.</summary>
    public int GetRemainingMoveCount()
    {
        var metadata = new Dictionary<string, string>();
        foreach (var rule in RelevantRules(SimulationRuleFeature.Metadata))
            rule.CollectSimulationMetadata(this, metadata);
        return int.TryParse(
            metadata.GetValueOrDefault(GameRulesConstants.MetadataRemainingMoves),
            NumberStyles.Integer,
            CultureInfo.InvariantCulture,
            out var remaining
        )
            ? remaining
            : -1;
    }

    private void AssertIsPlayer(int playerIndex)
    {
        if (playerIndex >= PlayerCount)
            Assert(false, $"Unexpected playerIndex out of range '{playerIndex}'");
    }
}
