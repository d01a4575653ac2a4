using Lexaloo.App;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Game;

public static class GameUIExtensions
{
    /// <summary>Whether the two can play again.</summary>
    public static bool IsRematchEnabled(this GameModel game, ExvoManager experiments) =>
        game.Opponent is not { IsDeleted: true }
        && (game.LastMoveType != MoveType.Decline || game.IsLastMoveByLocalPlayer)
        && GameMode.Of(game.GameType).HasRematch
        && (
            !game.IsAgainstPracticePartner
            || game.IsAgainstOpenPracticePartner
            || experiments.IsOn(ExvoOptimizations.PracticePartners, "allow_rematch")
        );

    /// <summary>Whether it is put forward, as it isn't with who is silenced.</summary>
    public static bool OffersRematch(this GameModel game, ExvoManager experiments, ConversationManager conversations) =>
        game.IsRematchEnabled(experiments) && !(game.Opponent is { } opponent && conversations.IsSilenced(opponent));

    /// <summary>Nobody is asked for a second game while one is running.</summary>
    public static bool ShouldAdvertiseRematch(
        this GameModel game,
        GamesManager games,
        ExvoManager experiments,
        ConversationManager conversations
    ) =>
        game is { IsPracticeMode: false, Opponent: { } opponent }
        && game.OffersRematch(experiments, conversations)
        && !games.HasActiveGameWithUser(opponent.HqxId);
}
