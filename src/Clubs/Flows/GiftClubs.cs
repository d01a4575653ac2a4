using Lexaloo.Goals;

namespace Lexaloo.Clubs;

/// <summary>Offers a club to players whose gift of the day holds trophies.</summary>
public sealed class GiftClubs : InjectableBase, IGiftClubs
{
    private readonly GuildsManager _guilds;
    private readonly GuildsUIManager _flows;
    private readonly GuildsTrophyMomentUIManager _moments;

    public GiftClubs(GuildsManager guilds, GuildsUIManager flows, GuildsTrophyMomentUIManager moments)
    {
        (_guilds, _flows, _moments) = (guilds, flows, moments);
        Init(guilds, flows, moments);
    }

    public bool IsUnlocked => _guilds.IsEnabledAndFeatureUnlocked;

    public bool ShouldOfferClubJoin => IsUnlocked && _guilds is { IsInGuild: false, IsMembershipKnown.Value: true };

    public async Task JoinClubAsync() =>
        await _flows.ShowJoined(await _flows.TryJoinFirstOpenRecommendation(JoinSource.DailyLogin));

    public Task ShowTrophies(int trophies) =>
        _moments.ShowTrophyMomentAsync(TrophySourcesType.TrophySourceDailyLogin, trophies);
}
