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
                        LocMain.Text(_crosswords.IsCurrentPuzzleBegun ? "puzzle_card_play" : "atux_button_text_start")
                    )
                    {
                        Subtitle =
                            _crosswords.IsCurrentPuzzleBegun || _crosswords.IsEndingSoon
                                ? LocMain.Text(
                                    "crosswords_time_left",
                                    LocTimeUtils.SecondsAsFormattedString(_crosswords.TimeUntilRolloverSeconds, 2)
                                )
                                : LocMain.Text("puzzle_card_today"),
                        Subject = _crosswords.CurrentPuzzleId?.ToIdString(),
                    },
                ]
            ),
        ];

    public IEnumerable<AfterTurnBanner> GetAfterTurnBanners(bool isOnBoard) =>
        !isOnBoard
        && _navigation.CurrentRoute.Value?.RouteName == NavigationRoute.Crosswords
        && _crosswords.TimeUntilRolloverSeconds > 0
            ? [new("NextCrossword", BannerPlace)]
            : [];
}
