/*
 * Reads the goals and limits of the tiered referral experiment, picks the friends who have been
 * away, and invites them. Invite makes two links, one for a letter and one for a notification,
 * hands both to the service, and saves the friend's id only after success. That saved set then
 * drives HasInvitedUser and the order of GetFriendList. The number of friends brought comes from
 * the user's data and isn't counted here.
 */
using System.Globalization;
using Lexaloo.Common.Time;

namespace Lexaloo.People;

/// <summary>Counts the friends whom the player has brought, and knows whom else he could bring back.</summary>
public sealed class TieredReferralManager : InjectableBaseWithModel<TieredReferralManagerModel>, IGamesListFeature
{
    private const int MaxFriendListCap = 100;
    /// <summary>
    /// Stands in when the experiment gives a negative number of days.
    /// </summary>
    private const int UsualLapsedDays = 14;

    private readonly ReferralService _service;
    private readonly ExvoManager _experiments;
    private readonly UserManager _users;
    private readonly EconomyManager _economy;
    private readonly MysteryBoxManager _boxes;
    private readonly DynamicLinkManager _links;
    private readonly ConfigManager _config;

    public TieredReferralManager(
        ReferralService service,
        ExvoManager experiments,
        UserManager users,
        EconomyManager economy,
        MysteryBoxManager boxes,
        DynamicLinkManager links,
        ConfigManager config
    )
    {
        (_service, _experiments, _users, _economy) = (service, experiments, users, economy);
        (_boxes, _links, _config) = (boxes, links, config);
        Init(experiments, users, economy, boxes, links, config);
    }

    /// <summary>
    /// Links are needed as well as the experiment, since Invite gives up without them.
    /// </summary>
    public bool IsEnabled => _links.AreDynamicLinksAvailable && Optimization.IsOn();

    /// <summary>The steps, from the first to the last.</summary>
    public IReadOnlyList<TierGoalReward> Tiers =>
        [
            .. from step in Optimization?.GetJSONVariable<Dictionary<int, string>>("tier_goal_reward") ?? []
            orderby step.Key
            select new TierGoalReward(step.Key, step.Value),
        ];

    /// <summary>
    /// 0 while nobody is logged in.
    /// </summary>
    public int FriendsBrought => _users.CurrentUser?.UserData.ReferralTier ?? 0;

    /// <summary>Boxes that the player has won and not opened.</summary>
    public IReadOnlyList<MysteryBoxModel> UnclaimedBoxes =>
        [
            .. _boxes.GetUnclaimedMysteryBoxes(ClaimType.TieredReferrals),
            .. _boxes.GetUnclaimedMysteryBoxes(ClaimType.ReferralsReward),
        ];

    public GamesListSectionType SectionType => GamesListSectionType.TieredReferrals;

    /// <summary>
    /// The single item is the number of friends brought; when the feature is off there is none.
    /// </summary>
    public IReadOnlyList<object> Items => IsEnabled ? [FriendsBrought] : [];

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.TieredReferrals);

    /// <summary>Friends who haven't played for long. Those whom the player has invited come last.</summary>
    public IReadOnlyList<UserModel> GetFriendList()
    {
        // A missing value counts as 0 and stays 0; only a negative one is replaced, so -1 becomes
        // 14. The comparison is strict: at 14, a friend away for 15 days is listed and one away
        // for exactly 14 is not.
        var days = Optimization?.GetOrDefaultVariable("lapsed_threshold_in_day", 0) ?? 0;
        days = days < 0 ? UsualLapsedDays : days;
        // The first 100 matches are taken before sorting. False sorts before true, so the
        // uninvited lead, and as OrderBy is stable, both groups keep the order of Friends.
        return
        [
            .. _users
                .Friends.Where(friend =>
                    _users.GetUserLastActiveElapsedTime(friend.HqxId) / TimeUtils.DayInSeconds > days
                )
                .Take(MaxFriendListCap)
                .OrderBy(HasInvitedUser),
        ];
    }

    public bool HasInvitedUser(UserModel user) => Model.InvitedFriendsIds.Contains(user.HqxId);

    /// <summary>Has the back end write to a friend.</summary>
    /// <returns>Whether it does.</returns>
    public async Task<bool> Invite(UserModel friend)
    {
        // Kept to notice a change of account during the awaits below, since the links carry the
        // current user's id and name.
        var player = _users.CurrentUser;
        // The links are made one after the other, and a null or empty one stops the invitation
        // before anything is sent.
        if (
            await GetReferralLink(forPushNotification: false) is not { Length: > 0 } letter
            || await GetReferralLink(forPushNotification: true) is not { Length: > 0 } notification
            || player != _users.CurrentUser
        )
            return false;
        var answer = await _service.SendEmailAndPn(letter, notification, friend.HqxId);
        // Checked again after sending, so that the friend isn't written into the list of another
        // player.
        if (!answer.IsSuccessful || player != _users.CurrentUser)
            return false;
        Model.InvitedFriendsIds.Add(friend.HqxId);
        Save();
        return true;
    }

    /// <summary>
    /// Both links carry the same data about the sender; only the one for the notification fills
    /// lx_kingdom and lx_phylum, which are null for the letter.
    /// </summary>
    private Task<string?> GetReferralLink(bool forPushNotification) =>
        _links.GenerateShortUrl(
            new DynamicLinkParameters(
                new Dictionary<string, string?>
                {
                    ["display_name"] = _users.CurrentUser?.FirstName,
                    ["no_ads_user"] = _economy.HasNoAds().ToString(CultureInfo.InvariantCulture),
                    ["user_agent"] = _service.UserAgent,
                    ["userid"] = _users.CurrentUserId.ToString(),
                    ["lx_class"] = "tiered_referrals",
                    ["lx_feature"] = "referrals",
                    ["lx_kingdom"] = forPushNotification ? "click" : null,
                    ["lx_phylum"] = forPushNotification ? "push_notification" : null,
                }
            )
            {
                Campaign = "referrals",
                SocialImageLink = _config.CurrentConfiguration.LexalooInviteImageURL,
            }
        );
}
