using Lexaloo.Board;
using Lexaloo.People;

namespace Lexaloo.Clubs;

// Where players without a club are offered one.
public sealed partial class GuildsUIManager : IFeatureCarouselFeature, IAfterTurnFeature, IPopupSource, IFriendsFeature
{
    public FeatureCarouselSection SectionName => FeatureCarouselSection.ClubsQuickJoin;

    public string SectionId => "Club";

    /// <summary>The player's club, or the way to one.</summary>
    public IReadOnlyList<object> Items => _guilds.IsEnabledAndFeatureUnlocked ? [true] : [];

    public int CardCount => CanOfferClub ? 1 : 0;

    /// <summary>Whether the result of a game shows the opponent's club.</summary>
    public bool IsEogSurfacingEnabled => Optimization.IsOn("eog_surfacing_enabled");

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
                            Subtitle = FirstOpenRecommendation is { } guild
                                ? GuildTexts.ClubOfferOf(guild, _guilds)
                                : "",
                        },
                    ]
            ),
        ];

    public IEnumerable<PopupConfig> Popups =>
        [
            new(
                "GuildsIntroFtue",
                () => ShouldShowGuildsIntroMainFtue && _guilds is { IsInGuild: false, HasEverJoinedGuild: false },
                () => _dialogs.SpawnDialogWithData<GuildsIntroductionMainFTUEOverlayViewModel>(),
                () => Seen.HasSeenGuildsIntroMainFTUE.Value = Seen.HasSeenGuildsIntroSlidesFTUE.Value = false
            ),
            .. Hints,
        ];

    /// <summary>Whether there is a club that the player can join with one tap.</summary>
    public bool CanOfferClub =>
        _guilds is { IsInGuild: false, IsMembershipKnown.Value: true }
        && _guilds.IsEnabledAndFeatureUnlocked
        && FirstOpenRecommendation is not null;

    /// <summary>One tap, and the player is there.</summary>
    /// <param name="guild">That which was shown.</param>
    public async Task JoinAndNavigate(GuildModel? guild)
    {
        if (await TryJoin(guild, JoinSource.Recommended))
            _navigation.NavigateTo(NavigationRoute.ClubsChat);
    }
}
