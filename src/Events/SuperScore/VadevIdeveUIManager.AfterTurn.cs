/*
 * Supplies the single cell that the event adds to the create-game section after a turn, shown
 * while the challenge is active, the player is below the maximum of games and somebody is
 * recommended as an opponent.
 */
using Lexaloo.Board;

namespace Lexaloo.Events;

// After a turn the event offers a game.
public sealed partial class VadevIdeveUIManager : IAfterTurnFeature
{
    public IEnumerable<AfterTurnCellKind> AfterTurnCells =>
        [
            new(
                AfterTurnCellType.VadevIdevePickMyMatch,
                AfterTurnSection.CreateGame,
                () => _event is { IsChallengeActive: true, IsAtMaxGames: false, Recommendations.Count: > 0 },
                _ =>
                    [
                        new(
                            AfterTurnCellType.VadevIdevePickMyMatch,
                            LocMain.Text("super_score_name"),
                            LocMain.Text("event_play")
                        )
                        {
                            // Taking the first entry relies on the Count test in the condition
                            // above, as an empty list would throw here.
                            User = _event.Recommendations[0],
                            Subtitle = _event.Recommendations[0].DisplayName,
                        },
                    ]
            ),
        ];
}
