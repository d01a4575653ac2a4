using Lexaloo.Board;
using Lexaloo.Simulation;

namespace Lexaloo.Goals;

/// <summary>There is nobody to meet, and a turn ends with a word.</summary>
/// <param name="onEntered">A new board opens.</param>
/// <param name="onMoveShown">The player has seen what his word made.</param>
/// <param name="onBack">He leaves before that.</param>
/// <param name="findWayBack">To where he has begun.</param>
/// <param name="isAdDue">After the word of this board.</param>
/// <param name="takeNewBoards">Whether this is the first of the boards that a scene has brought. It says so once.</param>
public sealed class DailyChallengeBoardMode(
    DialogManager dialogs,
    Action onEntered,
    Action onMoveShown,
    Action onBack,
    Func<BackNavigationParams?> findWayBack,
    Func<bool> isAdDue,
    Func<bool> takeNewBoards
) : BoardMode(dialogs)
{
    public override bool MaySkipTurn => false;

    public override bool LeadsToNextGame => false;

    public override void OnBack() => onBack();

    public override BackNavigationParams? FindWayBack(GameModel game) => findWayBack();

    public override bool ShouldShowStartOfGame(GameModel game) => false;

    public override DialogController? OpenEndOfGame(GameSimulation simulation) => null;

    public override bool MayResign(GameSimulation simulation) => false;

    public override GameboardUIStateCoordinator CreateCoordinator(GameboardContext context)
    {
        onEntered();
        return new DailyChallengeUIStatesCoordinator(context, onMoveShown, isAdDue, takeNewBoards);
    }
}
