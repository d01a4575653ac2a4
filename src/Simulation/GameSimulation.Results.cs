using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record;
using Lexaloo.Simulation.Rules;

namespace Lexaloo.Simulation;

/// <summary>How a game ends, and who won.</summary>
public sealed partial class GameSimulation
{
    public bool IsGameOver => _gameOver || IsResigned() || IsDeclined();

    /// <summary>A rule says that the game is over; nothing is marked yet.</summary>
    public bool IsGameOverState => RelevantRules(SimulationRuleFeature.GameOver).Exists(rule => rule.IsGameOver(this));

    /// <summary>Nobody has played a word for so long that the game is over.</summary>
    public bool HasEndedWithoutWord =>
        IsGameOver && !IsResigned() && !IsDeclined() && NonScoringMoveCount > PlayerCount;

    /// <summary>With equal scores, and without a rule that decides, the first player.</summary>
    public int WinningPlayerIndex
    {
        get
        {
            if (PlayerCount == 1)
                return 0;
            if (IsResigned())
                return _playerWhoResigned == 1 ? 0 : 1;
            if (FindWinningCriteria() is { } rule)
                return rule.IsLocalPlayerWinner(this) ? LocalPlayerIndex : OpponentIndex;
            return _playerScores[1] > _playerScores[0] ? 1 : 0;
        }
    }

    public bool IsTied => PlayerCount > 1 && _playerScores[1] == _playerScores[0];

    public GameOverReason GameOverReason
    {
        get
        {
            if (!IsGameOver)
                return GameOverReason.None;
            if (IsDeclined())
                return Game.IsDeclinedByLocalPlayer ? GameOverReason.YouDeclined : GameOverReason.TheyDeclined;
            if (!IsResigned() && IsTied)
                return GameOverReason.Tie;
            return (WinningPlayerIndex == LocalPlayerIndex, IsResigned(), _isAutoResign) switch
            {
                (true, false, _) => GameOverReason.Win,
                (true, true, false) => GameOverReason.TheyResigned,
                (true, true, true) => GameOverReason.TheyTimedOut,
                (false, false, _) => GameOverReason.Lose,
                (false, true, false) => GameOverReason.YouResigned,
                (false, true, true) => GameOverReason.YouTimedOut,
            };
        }
    }

    public SimulationState SimulationState
    {
        get
        {
            if (IsOutOfSync)
                return SimulationState.OutOfSync;
            if (Game.Users.Count == 0)
                return SimulationState.Inactive;
            if (IsGameOver)
                return SimulationState.GameOver;
            return IsLocalPlayerToAct() ? SimulationState.PlayersTurn : SimulationState.OpponentsTurn;
        }
    }

    public bool IsDeclined() => _playerWhoDeclined != -1;

    /// <summary>So many more passes or swaps end the game, as there were only such moves of late.</summary>
    public bool EndsWithoutWord(int moves) =>
        RelevantRules(SimulationRuleFeature.GameOver).Exists(static rule => rule is EveryonePassesGameOverRule)
        && EveryonePassesGameOverRule.IsGameOver(this, NonScoringMoveCount + moves);

    public bool IsResigned() => _playerWhoResigned != -1;

    /// <summary>The server resigned for a player who ran out of time.</summary>
    public bool IsAutoResigned() => _isAutoResign;

    /// <summary>-1 when nobody did.</summary>
    public int GetPlayerWhoDeclined() => _playerWhoDeclined;

    /// <summary>-1 when nobody did.</summary>
    public int GetPlayerWhoResigned() => _playerWhoResigned;

    public bool ShouldShowEndOfGameDialog() => (IsGameOver || IsGameOverState) && !Game.HasPlayerSeenGameOver;

    /// <summary>Marks the game as over when its rules say so; the first rule that does ends it.</summary>
    /// <returns>Whether the game is over.</returns>
    public bool CheckAndMarkGameAsOver()
    {
        if (_gameOver)
            return true;
        if (!IsGameOverState)
            return false;
        _gameOver = true;
        var isEnded = false;
        foreach (var rule in RelevantRules(SimulationRuleFeature.GameOver))
        {
            var endsGame = !isEnded && rule.IsGameOver(this);
            isEnded |= endsGame;
            rule.OnGameOver(this, endsGame);
        }
        return true;
    }

    /// <summary>What the tiles left over at the end brought a player, or cost him.</summary>
    public int GetStrandedTilePoints(int player) => _strandedTilePoints[player];

    /// <summary>Tiles left in a rack cost their owner; a player without any gets them all.</summary>
    public void ApplyStrandedTileScoring()
    {
        var before = _playerScores.ToArray();
        CheckBoostsOfNewTurn();
        var total = 0;
        var playerWithoutTiles = -1;
        for (var player = 0; player < PlayerCount; player++)
        {
            if (_tileRackForPlayers[player].Tiles.Count == 0)
                playerWithoutTiles = player;
            foreach (var tile in _tileRackForPlayers[player].Tiles)
            {
                _playerScores[player] = Math.Max(_playerScores[player] - tile.Score, 0);
                total += tile.Score;
            }
        }
        if (playerWithoutTiles != -1)
            _playerScores[playerWithoutTiles] += total;
        for (var player = 0; player < PlayerCount; player++)
            _strandedTilePoints[player] = _playerScores[player] - before[player];
    }

    /// <summary>The rule that decides who wins, if the record has one.</summary>
    internal SimulationRule? FindWinningCriteria() =>
        Game.GetGameRules(this).Find(rule => rule.IsRelevant(this, SimulationRuleFeature.WinningCriteria));

    private bool IsLocalPlayerToAct()
    {
        if (LastMoveIndex == -1)
            return Game.LocalPlayer is { } player && player.HqxId == Game.CreatedByUserId;
        // A power-up step keeps the turn.
        return _moveHistories is [.., var newest]
            ? newest.PlayerIndex == LocalPlayerIndex == MoveUtils.IsPartialMove(newest.MoveType)
            : UserWhoseTurnItIs == LocalPlayerIndex;
    }
}
