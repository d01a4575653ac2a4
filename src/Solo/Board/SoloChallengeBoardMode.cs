using Brisko.Content.QLocalization;
using Lexaloo.Common.Conditions;

namespace Lexaloo.Solo;

/// <summary>Solo games have a board of their own, and lead to their ladder.</summary>
public sealed class SoloChallengeBoardMode(
    DialogManager dialogs,
    BotBoardTools tools,
    SoloChallengeManager solo,
    SoloChallengeOpponent opponent,
    ChallengesManager challenges,
    TranslatorBase texts
) : BoardMode(dialogs)
{
    public override bool LeadsToNextGame => false;

    public override bool ShouldShowStartOfGame(GameModel game) => false;

    /// <summary>All of them are one player to the back end, but each has a name in his theme.</summary>
    public override string NameOpponent(GameModel game) =>
        SoloChallengeTexts.Find(
            texts,
            solo.GetSoloChallengeSequenceForGame(game),
            SoloChallengeThemeHelper.GetBotNameKeyForGoal(solo.GetGoalModelForGame(game))
        )
            is { Length: > 0 } name
            ? name
            : base.NameOpponent(game);

    public override GameboardUIStateCoordinator CreateCoordinator(
        GameboardState board,
        MultiToggler<GameboardEntryDisabler> transitionDisabler,
        Func<DialogController?> openEndOfGame,
        IGamesManager gamesManager,
        IAdsManager? adsManager,
        ISoundSystem? sounds
    ) =>
        new SoloChallengeUIStatesCoordinator(
            board,
            transitionDisabler,
            openEndOfGame,
            gamesManager,
            adsManager,
            sounds,
            tools,
            solo,
            opponent,
            challenges
        );
}
