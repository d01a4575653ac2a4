using Lexaloo.Clubs;

namespace Lexaloo.Events;

// What crosswords bring the player's club.
public sealed partial class CrosswordsUIManager : IGuildsTrophyFeature
{
    public IEnumerable<GuildsTrophySource> TrophySources =>
        _crosswords.IsActiveAndReady && _crosswords.Prizes.Steps.Any()
            ?
            [
                new(
                    TrophySourcesType.TrophySourceCrosswords,
                    "crosswords_trophy_card",
                    [
                        .. _crosswords.Prizes.Steps.Select(static step => new GuildsTrophySource.Row(
                            LocMain.Text("crosswords_trophy_step", step.Count),
                            step.Trophies
                        )),
                    ],
                    () => BeginCrosswordPuzzleScreenEntryFlowAsync().DoNotAwait(Log<CrosswordsUIManager>.Instance)
                )
                {
                    IsCtaDisabled = () => _crosswords.IsCurrentPuzzleComplete,
                },
            ]
            : [];
}
