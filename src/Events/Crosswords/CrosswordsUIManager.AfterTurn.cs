using Lexaloo.Board;

namespace Lexaloo.Events;

// What is offered after a turn, and when another puzzle is solved.
public sealed partial class CrosswordsUIManager : IAfterTurnFeature
{
    private const int BannerPlace = 10;

    public IEnumerable<AfterTurnCellKind> AfterTurnCells =>
        [
            new(AfterTurnCellType.Crosswords, AfterTurnSection.Pve, ShouldShowCrosswordsIntroDialog, _ =>
                [
                    new(
                        AfterTurnCellType.Crosswords,
                        LocMain.Text("crosswords_title"),
                        LocMain.Text("puzzle_card_play")
                    )
                    {
                        Subtitle = LocMain.Text("puzzle_card_today"),
                        Subject = _crosswords.CurrentPuzzleId?.ToIdString(),
                    },
                ]
            ),
        ];

    public IEnumerable<AfterTurnBanner> GetAfterTurnBanners(bool isOnBoard) =>
        !isOnBoard && _navigation.CurrentRoute.Value?.RouteName == NavigationRoute.Crosswords
            ? [new("NextCrossword", BannerPlace)]
            : [];
}
