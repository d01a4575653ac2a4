using Lexaloo.Common.Localisation;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Game;

/// <summary>What lists and screens ask before they show a game.</summary>
public static class GameListUIUtils
{
    /// <summary>At least a minute, in the largest unit.</summary>
    public static string WriteTimeLeft(long seconds) =>
        LocTimeUtils.GetLocalizedTimeIntervalText(Math.Max(seconds, TimeUtils.MinuteInSeconds), isCapitalized: false);

    /// <param name="movesForBox">
    /// What a match of the day takes. One that has brought its box, or is asked about without it, is a game like others.
    /// </param>
    public static GameSubType GetGameCellType(GameModel? game, int movesForBox = 0) =>
        game switch
        {
            null => GameSubType.None,
            { IsOwnMotd: true } when game.MoveCountByLocalUser < movesForBox => GameSubType.MOTD,
            { IsPracticeMode: true } => GameSubType.PracticeMode,
            { IsAgainstOpenPracticePartner: true } => GameSubType.OpenPracticePartner,
            { IsAgainstCelebrityPracticePartner: true } => GameSubType.CelebrityPracticePartner,
            { GameType: GameType.Classic } => GameSubType.DefaultClassic,
            { GameType: GameType.FastPlay } => GameSubType.FastPlay,
            { GameType: GameType.SoloSeries } => GameSubType.SoloSeries,
            { GameType: GameType.VadevIdeve } => GameSubType.VadevIdeve,
            { GameType: GameType.LegendaryLadder } => GameSubType.LegendaryLadder,
            _ => GameSubType.None,
        };

    public static GameOverType GetGameOverType(GameModel? game)
    {
        if (game is null)
            return GameOverType.TheyTimedOut;
        var (you, they) = game.LastMoveType switch
        {
            MoveType.Resign => (GameOverType.YouResigned, GameOverType.TheyResigned),
            MoveType.AutoResign => (GameOverType.YouTimedOut, GameOverType.TheyTimedOut),
            MoveType.Decline => (GameOverType.YouDeclined, GameOverType.TheyDeclined),
            MoveType.Draw => (GameOverType.YouTied, GameOverType.YouTied),
            _ => game.IsLocalPlayerWinner
                ? (GameOverType.YouWon, GameOverType.YouWon)
                : (GameOverType.TheyWon, GameOverType.TheyWon),
        };
        return game.IsLastMoveByLocalPlayer ? you : they;
    }

    /// <summary>
    /// The text that says in one line who has won a game, and how it ended if not by points. The opponent stands there as
    /// {name}.
    /// </summary>
    public static string GetResultKey(GameModel game) =>
        GetGameOverType(game) switch
        {
            GameOverType.YouTimedOut when game.WasPlayed => "game_over_lost_time",
            GameOverType.TheyTimedOut when game.WasPlayed => "game_over_won_time",
            GameOverType.YouResigned when game.WasPlayed => "game_over_lost_resigned",
            GameOverType.TheyResigned when game.WasPlayed => "game_over_won_resigned",
            GameOverType.YouDeclined when game.LastMove is { IsAutoDecline: false } => "game_over_you_declined",
            GameOverType.TheyDeclined when game.LastMove is { IsAutoDecline: false } => "game_over_they_declined",
            GameOverType.YouDeclined or GameOverType.YouTimedOut => "game_over_you_timed_out",
            GameOverType.TheyDeclined or GameOverType.TheyTimedOut => "game_over_they_timed_out",
            GameOverType.YouResigned => "game_over_you_resigned",
            GameOverType.TheyResigned => "game_over_they_resigned",
            GameOverType.YouTied => "game_over_tied",
            GameOverType.YouWon => "game_over_you_won",
            _ => "game_over_they_won",
        };

    public static NudgeState GetNudgeState(GameModel? game) =>
        game switch
        {
            { IsNudged: true } => NudgeState.Nudged,
            { IsNudgeAvailable: true } => NudgeState.Available,
            _ => NudgeState.Unavailable,
        };

    /// <summary>Whether somebody whom the player doesn't know asks for the game, and waits for a yes.</summary>
    public static bool IsNew(GameModel? game) =>
        game is { IsNewAndIncoming: true, HasAcceptedInvite: false, Opponent.IsNewOpponent: true };

    /// <summary>Only a game in another language has to say in which.</summary>
    public static bool IsDefaultLocale(GameModel? game) =>
        game is not { LocalPlayer: { } player, Opponent: { } opponent }
        || game.GameType == GameType.LegendaryLadder
        || game.GameType == GameType.SoloSeries && opponent.IsSoloChallengeBot
        || player.Locale.Value == LocaleCode.EN && game.Language == LocaleCode.EN;
}
