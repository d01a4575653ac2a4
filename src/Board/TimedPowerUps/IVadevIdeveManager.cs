namespace Lexaloo.Board;

/// <summary>Super score. In its games no helper is free.</summary>
public interface IVadevIdeveManager
{
    bool IsChallengeActive { get; }

    /// <summary>The player has as many of its games as he may.</summary>
    bool IsAtMaxGames { get; }

    /// <summary>Counts that the players go on with it after a game, and whether that worked.</summary>
    Task TrackRematch(GameModel before, Task<GameModel?> rematch);
}
