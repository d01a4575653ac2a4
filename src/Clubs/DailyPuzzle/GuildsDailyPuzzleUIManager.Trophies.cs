namespace Lexaloo.Clubs;

// Among the ways to win trophies.
public sealed partial class GuildsDailyPuzzleUIManager : IGuildsTrophyFeature
{
    public IEnumerable<GuildsTrophySource> TrophySources
    {
        get
        {
            var game = _puzzle.CurrentGame;
            var rows = Enumerable
                .Range(1, game.MaxRewardedStars)
                .Select(stars => new GuildsTrophySource.Row(
                    LocMain.Text("guilds_trophy_card_stars", stars),
                    game.PrizeFor($"{stars}", EconomyManager.GuildsTrophy)
                ))
                .ToList();
            if (_puzzle.CanPlay && rows.Count > 0)
                yield return new(TrophySourcesType.TrophySourceDailyPuzzle, "puzzle_title", rows, Open)
                {
                    IsCtaDisabled = () => _puzzle.IsPuzzleCompleteAndNotExpired,
                };
        }
    }
}
