using Brisko.Content.QLocalization;
using Lexaloo.Simulation;

namespace Lexaloo.Solo;

/// <summary>Solo games have a board of their own, and lead to their ladder.</summary>
public sealed class SoloChallengeBoardMode(
    DialogManager dialogs,
    BotBoardTools tools,
    SoloChallengeManager solo,
    SoloChallengeOpponent opponent,
    ChallengesManager challenges,
    EconomyManager economy,
    StreakBoost streak,
    TranslatorBase texts
) : BoardMode(dialogs)
{
    public override bool LeadsToNextGame => false;

    /// <summary>Also for who came by another way, as long as there is a ladder.</summary>
    public override BackNavigationParams? FindWayBack(GameModel game) =>
        solo.GetSoloChallengeSequenceForGame(game) is { SequenceChallengeModel.IsExpired: false } sequence
            ? new(
                NavigationRoute.SoloChallengeLadder,
                new SoloChallengeLadderNavigationRouteParameters { SoloChallengeSequence = sequence },
                Replace: true
            )
            : null;

    /// <summary>Until he has moved: having seen it once doesn't count.</summary>
    public override bool ShouldShowStartOfGame(GameModel game) =>
        game is { IsOutOfSync: false, IsGameOver: false, LocalPlayerDidMove: false } && !solo.IsExpired(game);

    public override DialogController? OpenStartOfGame(GameModel game, GameboardEntryCoordinator coordinator) =>
        Dialogs.SpawnDialogWithData<StartOfGameSoloChallengeViewModel>(game, coordinator);

    public override DialogController? OpenEndOfGame(GameSimulation simulation) =>
        Dialogs.SpawnDialogByNameWithData(
            SoloChallengeManager.IsStreakRevampEnabledForSequence(
                solo.GetSoloChallengeSequenceForGame(simulation.Game as GameModel)
            )
                ? "EndOfGameOverlaySoloChallengeMS2"
                : "EndOfGameOverlaySoloChallenge",
            bypassShowAnimation: false,
            simulation
        );

    public override DialogController? AskToResign(GameModel game, Action resign)
    {
        SoloChallengeTaxonomy.TrackGameMenuResignButtonClicked();
        return Dialogs.SpawnDialogWithData<SoloChallengeResignDialogViewModel>(game, resign);
    }

    /// <summary>All of them are one player to the back end, but each has a name in his theme.</summary>
    public override string NameOpponent(GameModel game) =>
        SoloChallengeTexts.Find(
            texts,
            solo.GetSoloChallengeSequenceForGame(game),
            SoloChallengeThemeHelper.GetBotNameKeyForGoal(solo.GetGoalModelForGame(game))
        )
            is { Length: > 0 } name
            ? name
            : game.OpponentName ?? base.NameOpponent(game);

    public override AssetRef<object>? FindOpponentPicture(GameModel game) =>
        solo.GetSoloChallengeSequenceForGame(game)?.ThemeKey is { } theme
            ? AssetRef.Of($"{theme}/{SoloChallengeThemeHelper.GetBotPicKeyForGoal(solo.GetGoalModelForGame(game))}")
            : null;

    public override GameboardUIStateCoordinator CreateCoordinator(GameboardContext context) =>
        new SoloChallengeUIStatesCoordinator(context, tools, solo, opponent, challenges, economy, streak);
}
