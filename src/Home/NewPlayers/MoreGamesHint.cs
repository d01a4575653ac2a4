using Lexaloo.Board;
using Lexaloo.Simulation;

namespace Lexaloo.Home;

/// <summary>
/// Shows new players where more games come from, once they have moved in the few that they have and while no person waits.
/// </summary>
public sealed class MoreGamesHint : InjectableBase, IPopupSource
{
    public const string MoreGamesMoreFun = "moreGamesMoreFun";

    private const int MovesOfBeginner = 10;

    /// <summary>Whoever has more of them has enough.</summary>
    private const int FewGames = 2;

    private readonly GamesListManager _list;
    private readonly GamesManager _games;

    public MoreGamesHint(GamesListManager list, GamesManager games)
    {
        (_list, _games) = (list, games);
        Init(list, games);
    }

    public IEnumerable<PopupConfig> Popups =>
        [new("MoreGamesFtue", ShouldShow, static () => NuxUIManager.Show(MoreGamesMoreFun)) { IsHint = true }];

    // Where they come from may stand beside the games.
    private bool ShouldShow() =>
        !SidePane.Exists
        && _games.NumLifetimePvpMovesMadeByLocalPlayer is > 0 and < MovesOfBeginner
        && _games.ActiveGames.Count(static game => !game.IsSoloSeries) <= FewGames
        && _list
            .GetGamesInSection(GamesListSectionType.YourTurn)
            .All(static game =>
                game.GameType != GameType.Classic
                || game.IsAgainstOpenPracticePartner && game.MovesByLocalPlayer().Any()
            );
}
