using Lexaloo.Board;

namespace Lexaloo.Clubs;

// Where players without a club are offered one.
public sealed partial class GuildsUIManager : IFeatureCarouselFeature, IAfterTurnFeature, IPopupSource
{
    public FeatureCarouselSection SectionName => FeatureCarouselSection.ClubsQuickJoin;

    public int CardCount => CanOfferClub ? 1 : 0;

    public IEnumerable<AfterTurnCellKind> AfterTurnCells =>
        [
            new(
                AfterTurnCellType.ClubQuickJoin,
                AfterTurnSection.Action,
                () => CanOfferClub,
                _ =>
                    [
                        new(
                            AfterTurnCellType.ClubQuickJoin,
                            FirstOpenRecommendation?.Name ?? "",
                            LocMain.Text("guilds_cta_Join")
                        )
                        {
                            Subtitle = LocMain.Text("guilds_offer_subtitle"),
                        },
                    ]
            ),
        ];

    public IEnumerable<PopupConfig> Popups =>
        [
            new(
                "GuildsIntroFtue",
                () => ShouldShowGuildsIntroMainFtue && !_guilds.IsInGuild,
                () => _dialogs.SpawnDialogWithData<GuildsIntroductionMainFTUEOverlayViewModel>()
            ),
        ];

    private bool CanOfferClub =>
        _guilds is { IsInGuild: false, IsMembershipKnown.Value: true }
        && _guilds.IsEnabledAndFeatureUnlocked
        && FirstOpenRecommendation is not null;

    /// <summary>One tap, and the player is there.</summary>
    public async Task JoinFirstOpenRecommendationAndNavigate()
    {
        if (await TryJoinFirstOpenRecommendation(JoinSource.Recommended))
            _navigation.NavigateTo(NavigationRoute.ClubsChat);
        else
            _dialogs.SpawnStandardErrorDialog();
    }
}
