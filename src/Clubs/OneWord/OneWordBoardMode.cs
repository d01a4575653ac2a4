using Lexaloo.Board;
using Lexaloo.Simulation;

namespace Lexaloo.Clubs;

/// <summary>The player is alone with the board, and it takes one word.</summary>
/// <param name="onWordShown">The player has seen what his word made.</param>
public sealed class OneWordBoardMode(DialogManager dialogs, Action onWordShown) : BoardMode(dialogs)
{
    public override bool MaySkipTurn => false;

    public override bool ShowsCoins => false;

    public override bool LeadsToNextGame => false;

    public override bool ShouldShowStartOfGame(GameModel game) => false;

    public override DialogController? OpenEndOfGame(GameSimulation simulation) => null;

    public override bool MayResign(GameSimulation simulation) => false;

    public override BackNavigationParams? FindWayBack(GameModel game) => new(NavigationRoute.ClubsChat, Replace: true);

    public override GameboardUIStateCoordinator CreateCoordinator(GameboardContext context) =>
        new OneWordUIStatesCoordinator(context, onWordShown);
}
