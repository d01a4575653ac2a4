namespace Lexaloo.Solo;

/// <summary>Where players meet the ladder outside of its own screen.</summary>
public sealed class LegendaryLadderPlaces : InjectableBase, IGamesListFeature
{
    private readonly LegendaryLadderManager _ladder;
    private readonly LegendaryLadderDLCSystem _content;

    public LegendaryLadderPlaces(LegendaryLadderManager ladder, LegendaryLadderDLCSystem content)
    {
        (_ladder, _content) = (ladder, content);
        Init(ladder);
    }

    public GamesListSectionType SectionType => GamesListSectionType.LegendaryLadderCreateYourTurn;

    /// <summary>Whoever would have to pay for a run finds it on the ladder.</summary>
    public IReadOnlyList<object> Items =>
        !_content.HasTheme || !_ladder.IsChallengeActive ? []
        : (object?)_ladder.GetActiveGame() is { } game ? [game]
        : _ladder.IsRunOpen || _ladder.FreeEntriesRemaining > 0 ? [_ladder.ChallengeModel!]
        : [];
}
