using Lexaloo.Goals;

namespace Lexaloo.Clubs;

/// <summary>Offers a club to players whose gift of the day holds trophies.</summary>
public sealed class GiftClubs : InjectableBase, IGiftClubs
{
    private readonly GuildsManager _guilds;
    private readonly GuildsUIManager _flows;
    private readonly GuildsTrophyMomentUIManager _moments;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;

    public GiftClubs(
        GuildsManager guilds,
        GuildsUIManager flows,
        GuildsTrophyMomentUIManager moments,
        DialogManager dialogs,
        NavigationManager navigation
    )
    {
        (_guilds, _flows, _moments, _dialogs, _navigation) = (guilds, flows, moments, dialogs, navigation);
        Init(guilds, flows, moments, dialogs, navigation);
    }

    public bool IsUnlocked => _guilds.IsEnabledAndFeatureUnlocked;

    public bool ShouldOfferClubJoin => IsUnlocked && _guilds is { IsInGuild: false, IsMembershipKnown.Value: true };

    public async Task JoinClubAsync()
    {
        if (!await _flows.TryJoinFirstOpenRecommendation(JoinSource.DailyLogin))
            _navigation.NavigateTo(NavigationRoute.Clubs);
        else if (_dialogs.SpawnDialogWithData<GuildsJoinWelcomeOverlayViewModel>() is { } welcome)
            await welcome.WhenClosed;
    }

    public Task ShowTrophies(int trophies) =>
        _moments.ShowTrophyMomentAsync(TrophySourcesType.TrophySourceDailyLogin, trophies);
}
