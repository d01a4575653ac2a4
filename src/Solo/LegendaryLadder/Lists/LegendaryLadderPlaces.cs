using Brisko.Content.QLocalization;

namespace Lexaloo.Solo;

/// <summary>Where players meet the ladder outside of its own screen.</summary>
public sealed class LegendaryLadderPlaces
    : InjectableBase,
        IGamesListFeature,
        IFeatureCarouselFeature,
        IEventCarouselFeature,
        IAfterTurnFeature,
        IPopupSource
{
    private readonly LegendaryLadderManager _ladder;
    private readonly LegendaryLadderDLCSystem _content;
    private readonly DialogManager _dialogs;
    private readonly TranslatorBase _texts;

    public LegendaryLadderPlaces(
        LegendaryLadderManager ladder,
        LegendaryLadderDLCSystem content,
        DialogManager dialogs,
        TranslatorBase texts
    )
    {
        (_ladder, _content, _dialogs, _texts) = (ladder, content, dialogs, texts);
        Init(ladder, dialogs);
    }

    public GamesListSectionType SectionType => GamesListSectionType.LegendaryLadderCreateYourTurn;

    /// <summary>Whoever would have to pay for a run finds it on the ladder.</summary>
    public IReadOnlyList<object> Items =>
        !ShouldShowEventCard ? []
        : (object?)_ladder.GetActiveGame() is { } game ? [game]
        : _ladder.CanPlayForNothing ? [_ladder.ChallengeModel!]
        : [];

    public FeatureCarouselSection SectionName => FeatureCarouselSection.LegendaryLadder;
    public int CardCount => ShouldShowEventCard ? 1 : 0;
    public EventCarouselSection EventSection => EventCarouselSection.LegendaryLadderChallenge;
    public bool ShouldShowEventCard => _content.HasTheme && _ladder.IsChallengeActive;
    public string? EventChallengeId => $"{_ladder.ChallengeId}";
    public long EventStartedAt => _ladder.ChallengeStartedAtTimestamp;
    public long EventEndsAt => _ladder.ChallengeEndedAtTimestamp;
    public ChallengeType? EventChallengeType => ChallengeType.LegendaryLadderChallenge;

    public IEnumerable<AfterTurnCellKind> AfterTurnCells =>
        [
            new(
                AfterTurnCellType.LegendaryLadder,
                AfterTurnSection.Pve,
                () => ShouldShowEventCard && _ladder.CanPlayForNothing,
                _ =>
                    [
                        new AfterTurnCellModel(
                            AfterTurnCellType.LegendaryLadder,
                            LegendaryLadderThemeHelper.GetBotNameForGoal(
                                _texts,
                                _ladder.ThemeKey,
                                _ladder.GetGoalIndex()
                            ),
                            LocMain.Text("k3_solo_series_button_play")
                        )
                        {
                            Subtitle =
                                $"{Standing} · {LocTimeUtils.SecondsAsFormattedString(_ladder.SecondsLeftForEvent, 1)}",
                            Subject = EventChallengeId,
                        },
                    ]
            ),
        ];

    /// <summary>Of the run's next game, or else what it is.</summary>
    private string Standing =>
        _ladder.GetLadderProgress() is LadderProgress.GameAvailable or LadderProgress.GameInProgress
            ? LocMain.NamedText(
                "ll_card_score",
                new()
                {
                    ["score"] = _ladder.GetActiveGame()?.LocalPlayerScore ?? 0,
                    ["target"] = _ladder.GetActiveGame()?.GameData.LegendaryLadderChallengeExtraData?.TargetScore
                        ?? _ladder.GetGameTargetScore(_ladder.GetGoalIndex()),
                }
            )
            : LegendaryLadderThemeHelper.GetTranslatedEventName(_texts, _ladder.ThemeKey);

    public IEnumerable<PopupConfig> Popups =>
        [
            new(
                "LegendaryLadderEventStarting",
                () => ShouldShowEventCard && _ladder is { IsEventEndingSoon: false, HasBegun: false },
                () => _dialogs.SpawnDialogWithData<LegendaryLadderPopupDialogViewModel>()
            )
            {
                CountedAs = () => EventChallengeId,
            },
            new(
                "LegendaryLadderEventEndingSoon",
                () => ShouldShowEventCard && _ladder is { IsEventEndingSoon: true, IsEligibleForAMysteryBox: true },
                () => _dialogs.SpawnDialogWithData<LegendaryLadderPopupDialogViewModel>()
            ),
        ];
}
