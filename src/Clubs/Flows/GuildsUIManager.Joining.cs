using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Guilds;

namespace Lexaloo.Clubs;

// How a player comes into a club, and what that brings.
public sealed partial class GuildsUIManager
{
    public const string JoinRewardPackageId = "lxo3_guild_join_reward";

    /// <summary>What is promised for the first club.</summary>
    public int JoinCoinReward => Optimization?.GetOrDefaultVariable("join_coin_reward", 0) ?? 0;

    /// <summary>Whether clubs that have to be asked are for players with an address only.</summary>
    public bool RestrictPrivateClubs => Optimization.IsOn("restrict_private_clubs");

    /// <summary>The club that the player can join with one tap.</summary>
    public GuildModel? FirstOpenRecommendation =>
        AllRecommendations.FirstOrDefault(guild =>
            (guild.InviteStatus == GuildInviteStatus.Open || _guilds.HasBeenInvitedByGuild(guild.GuildId))
            && !_guilds.IsInCooldown(guild)
            && !_guilds.IsGuildFull(guild)
        );

    /// <summary>Whether joining a club brings the player coins. Founding one doesn't.</summary>
    public bool ShouldGrantJoinReward =>
        JoinCoinReward > 0
        && !_guilds.IsCurrentGuildCreatorObservable.Value
        && _economy.HasFetchedPackages.Value
        && _economy.GetPackageModel(JoinRewardPackageId) is { Purchased: false };

    public async Task GrantJoinReward()
    {
        _economy.UpdatePackageToPurchased(JoinRewardPackageId);
        var answer = await _economy.GrantPackage(JoinRewardPackageId, wish: new(JoinRewardPackageId, IsGift: true));
        // Whoever is removed before it comes gets it in his next club.
        if (answer.Verdict == Verdict.Refused)
            await _economy.FetchPackages();
    }

    /// <summary>Joins a club, or asks to, and leaves the present one if the player agrees.</summary>
    /// <returns>Whether the player is in a club then.</returns>
    public async Task<bool> OnJoinPressAsync(GuildModel guild, JoinSource source, bool navigateOnSuccess = true)
    {
        if (_guilds.IsInCooldown(guild) || _guilds.IsRequestingToJoinGuild(guild))
            return false;
        if (_guilds.IsInGuild && await StillTakes(guild).WrapWithLoadingPage(_dialogs))
            await LeaveCurrentGuild(guild);
        if (_guilds.IsInGuild)
            return false;
        await Join(guild, source);
        // Whoever was removed again before the answer came is told there.
        if (navigateOnSuccess && (_guilds.IsInGuild || _guilds.RemovedFromGuildName.Value == guild.Name))
        {
            // Who is quick has joined while the clubs' tab still came.
            await _navigation.WhenNotNavigating;
            _navigation.NavigateTo(NavigationRoute.ClubsChat);
        }
        return _guilds.IsInGuild;
    }

    /// <summary>It leads into the club, from wherever the player would be by then.</summary>
    private Task Join(GuildModel guild, JoinSource source) =>
        _guilds.RequestToJoinGuildAsync(guild, source).WrapWithLoadingPage(_dialogs);

    /// <summary>Nobody leaves his club for one that has filled up or closed its door since it was listed.</summary>
    /// <exception cref="GuildErrorException">There is no room, or no answer.</exception>
    private async Task<bool> StillTakes(GuildModel guild)
    {
        var door = guild.InviteStatus;
        await _guilds.FetchGuildFullAsync(guild.GuildId);
        return _guilds.IsGuildFull(guild)
            ? throw new GuildErrorException(GuildError.GuildIsFull, "Guild is full")
            : guild.InviteStatus == door || _guilds.HasBeenInvitedByGuild(guild.GuildId);
    }

    /// <inheritdoc cref="TryJoin"/>
    /// <param name="named">That of which the player has read on the button, if it was known by then.</param>
    public Task<bool> TryJoinFirstOpenRecommendation(JoinSource source, GuildModel? named = null) =>
        TryJoin(named ?? FirstOpenRecommendation, source);

    /// <summary>For whoever offers a club with one tap. It never ends a membership.</summary>
    /// <returns>Whether the player is in a club then. Else he has read why not, unless there was none to offer.</returns>
    public async Task<bool> TryJoin(GuildModel? guild, JoinSource source)
    {
        if (guild is null || _guilds.IsInGuild)
            return _guilds.IsInGuild;
        try
        {
            await Join(guild, source);
            // It has closed its door since it was listed.
            if (_guilds.IsRequestingToJoinGuild(guild))
                await _dialogs.SpawnStandardDialog("ClubsAskedDialog").UntilClosed();
        }
        catch (GuildErrorException e)
        {
            await TellRefusal(e).UntilClosed();
        }
        return _guilds.IsInGuild;
    }

    /// <summary>What follows on one tap: a welcome, or for whom that didn't work the clubs to choose from.</summary>
    /// <returns>Ends with the welcome.</returns>
    public async Task ShowJoined(bool isIn)
    {
        if (!isIn)
            _navigation.NavigateTo(NavigationRoute.Clubs);
        else
            await _dialogs.SpawnDialogWithData<GuildsJoinWelcomeOverlayViewModel>().UntilClosed();
    }

    /// <summary>Why the player can't join now; none when he can.</summary>
    public string? JoinGuildTooltipText(GuildModel guild)
    {
        if (_guilds.IsRequestingToJoinGuild(guild))
            return LocMain.Text("guilds_pending_first_request");
        if (_guilds.IsGuildFull(guild))
            return LocMain.Text("guild_is_full_cannot_join_tooltip");
        var left = _guilds.CooldownTimeRemaining(guild);
        return _guilds.CooldownType(guild) switch
        {
            JoinCooldownType.JoinLimit => Wait("guilds_joining_tooltip_join_cooldown", TimeSpan.FromHours(1)),
            JoinCooldownType.RequestLimit => Wait("guilds_joining_tooltip_request_cooldown", TimeSpan.FromHours(1)),
            JoinCooldownType.Rejected => Wait("guilds_joining_tooltip_refused", TimeSpan.FromDays(1)),
            null => null,
            _ => Wait("guilds_joining_tooltip_rejected_cooldown", TimeSpan.FromDays(1)),
        };

        string Wait(string key, TimeSpan unit) =>
            LocMain.Text(
                key,
                LocTimeUtils.GetLocalizedTimeIntervalText(Math.Ceiling(left / unit) * unit.TotalSeconds, false)
            );
    }

    public void OnEvent(PackagesUpdatedEvent eventData) => IntroductionsChanged.Trigger();
}
