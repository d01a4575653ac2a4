using Lexaloo.Goals;
using Lexaloo.Store;

namespace Lexaloo.Clubs;

/// <summary>Offers a club to players whose gift of the day holds trophies, and says that some do.</summary>
public sealed class GiftClubs : InjectableBase, IGiftClubs, IGuildsTrophyFeature
{
    private readonly GuildsManager _guilds;
    private readonly GuildsUIManager _flows;
    private readonly GuildsTrophyMomentUIManager _moments;
    private readonly NavigationManager _navigation;
    private readonly Func<DailyLoginBonusManagerV2?> _calendar;

    public GiftClubs(
        GuildsManager guilds,
        GuildsUIManager flows,
        GuildsTrophyMomentUIManager moments,
        NavigationManager navigation,
        Func<DailyLoginBonusManagerV2?> calendar
    )
    {
        (_guilds, _flows, _moments) = (guilds, flows, moments);
        (_navigation, _calendar) = (navigation, calendar);
        Init(guilds, flows, moments);
    }

    public IEnumerable<GuildsTrophySource> TrophySources =>
        _calendar() is { IsAvailable: true } calendar
            ?
            [
                new(TrophySourcesType.TrophySourceDailyLogin, "guilds_trophy_card_gift", [], () =>
                    _navigation.NavigateTo(NavigationRoute.Store)
                )
                {
                    CtaKey = "guilds_trophy_card_gift_go",
                    IsCtaDisabled = () => calendar.IsTodaysRewardClaimed,
                },
            ]
            : [];

    public bool IsKnown =>
        _guilds.IsEnabledAndFeatureUnlocked && (_guilds.IsInGuild || _flows.Seen.HasSeenGuildsIntroSlidesFTUE.Value);

    public ClubToJoin? FindOffer()
    {
        if (!IsKnown || _guilds is not { IsInGuild: false, IsMembershipKnown.Value: true })
            return null;
        var guild = _flows.FirstOpenRecommendation;
        return new(GuildTexts.JoinTextOf(guild, "reward_join_club"), async () =>
            await _flows.ShowJoined(await _flows.TryJoinFirstOpenRecommendation(JoinSource.DailyLogin, guild))
        );
    }

    public void MarkTrophiesSeen(int trophies) => _moments.MarkSeen(trophies);
}
