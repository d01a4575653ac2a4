using Brisko.Core.Util;
using Lexaloo.Common.Observables;

namespace Lexaloo.Clubs;

// What a player is told once, or once for each new part in a club.
public sealed partial class GuildsUIManager
{
    /// <summary>Another introduction may be due.</summary>
    public TriggerObservable IntroductionsChanged { get; } = new();

    /// <summary>Screens set here what the player has seen. Beside it, the model has what only this device knows.</summary>
    public RemoteStorageModel.UIGuilds Seen => _remote.Model;

    /// <summary>Whoever has found them himself needs no news of them.</summary>
    public bool ShouldShowGuildsIntroMainFtue =>
        !Seen.HasSeenGuildsIntroMainFTUE.Value
        && !Seen.HasSeenGuildsIntroSlidesFTUE.Value
        && _guilds.IsEnabledAndFeatureUnlocked
        && !_navigation.IsOnGameboardRoute;

    public bool ShouldShowGuildsIntroSlidesFtue =>
        !Seen.HasSeenGuildsIntroSlidesFTUE.Value
        && _guilds.IsEnabledAndFeatureUnlocked
        && _navigation.CurrentRoute.Value?.RouteName == NavigationRoute.Clubs;

    /// <summary>The player has just founded the club.</summary>
    public bool ShouldShowCreateSuccessFtueOverlay => !Seen.HasSeenCreateCelebration.Value && IsLeader && IsCreator;

    public bool ShouldShowJoinWelcomeOverlay => !Seen.HasSeenJoinWelcomeOverlay.Value && !IsLeader && !IsCreator;

    /// <summary>There he was welcomed.</summary>
    public bool HasLookedAtOwnClub => Seen.HasSeenJoinWelcomeOverlay.Value || Seen.HasSeenCreateCelebration.Value;

    /// <summary>The player has become the leader of somebody else's club.</summary>
    public bool ShouldShowPromotionFtueOverlay => !Seen.HasSeenPromotionCelebration.Value && IsLeader && !IsCreator;

    public bool ShouldShowOfficerPromotionOverlay =>
        !Model.HasSeenOfficerPromotion.Value && _guilds.IsCurrentGuildOfficerObservable.Value;

    public bool ShouldShowCommunityGuidelineFtue => !Seen.HasSeenCommunityGuidelineFtue.Value;

    /// <summary>There are members to lead, and somebody to make an officer. Two need none.</summary>
    public bool ShouldShowLeaderOfficerFtue =>
        !Model.HasSeenLeaderOfficerFtue.Value && IsLeader && _guilds.CurrentGuild?.MemberCount > 2;

    public bool ShouldShowEditTooltip => !Seen.HasSeenEditTooltip.Value && IsLeader;

    public bool ShouldShowPglUnlockAnimation => _guilds.IsInGuild && !Model.HasSeenPGLUnlockAnimation.Value;

    public bool IsPlayerInGuild(Pid? player) => _guilds.IsPlayerInGuild(player);

    public void SetSeenPglUnlockAnimation(bool hasSeen) => Model.HasSeenPGLUnlockAnimation.Value = hasSeen;

    private bool IsLeader => _guilds.IsCurrentGuildLeaderObservable.Value;

    private bool IsCreator => _guilds.IsCurrentGuildCreatorObservable.Value;

    /// <summary>The reward is for who joins his first club.</summary>
    public void OnEvent(GuildCreatedEvent eventData) => _economy.UpdatePackageToPurchased(JoinRewardPackageId);

    private void OnSeen()
    {
        Save();
        IntroductionsChanged.Trigger();
    }

    /// <summary>Who founds or joins a club, leads or helps to lead once more is welcomed once more.</summary>
    private void ForgetPart()
    {
        if (_guilds.IsMembershipKnown.Value && _remote.WhenFirstFetchComplete.IsCompleted && IsInitialized.Value)
        {
            if (!_guilds.IsInGuild)
                Seen.HasSeenJoinWelcomeOverlay.Value = Seen.HasSeenCreateCelebration.Value = false;
            if (!IsLeader)
                Seen.HasSeenPromotionCelebration.Value = false;
            if (!_guilds.IsCurrentGuildOfficer)
                Model.HasSeenOfficerPromotion.Value = false;
        }
        IntroductionsChanged.Trigger();
    }
}
