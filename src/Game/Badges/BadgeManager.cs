/*
 * Keeps a stored map from badge ids to looks, and gives profiles the badges they hold. Fetched
 * badges go through MergeBadgeUserData, which updates the map and the profile one badge at a time,
 * then announces the whole map and saves it. UpdateBadge and UpdateBadgeForProfile do neither by
 * themselves, so changes made through them alone are not yet saved.
 */
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Knows what all badges look like that the player has come across.</summary>
public sealed class BadgeManager : InjectableBaseWithModel<BadgeManagerModel>
{
    private readonly IBadgeService _service;

    public BadgeManager(ConfigManager config, IBadgeService service)
    {
        _service = service;
        Init(config);
    }

    public BadgeModel? GetBadgeModelById(int badgeId) => Model.BadgeMap.GetValueOrDefault(badgeId);

    /// <returns>Whether the player's profile has them now.</returns>
    public async Task<bool> FetchBadgesForUser(UserModel user)
    {
        var answer = await _service.FetchBadgesForUser(user.HqxId);
        if (answer is { IsSuccessful: true, ResponseValue: { } told })
        {
            // A good answer for a user without a profile gives false without a log entry, and its
            // badges aren't put into the map either.
            if (user.Profile is not { } profile)
                return false;
            MergeBadgeUserData(profile, told.Badges);
            return true;
        }
        Log<BadgeManager>.Error("The badges of {0} didn't come: {1}", user.HqxId, answer.ErrorInfo);
        return false;
    }

    public void MergeBadgeUserData(ProfileModel profile, IReadOnlyCollection<BadgeUserDataResponse>? badges)
    {
        // An empty or missing list changes nothing: it doesn't clear the profile's badges, and no
        // event goes out.
        if (badges is not { Count: > 0 })
            return;
        foreach (var badge in badges)
            UpdateBadgeForProfile(profile, badge, badge.InventoryItem?.AwardedAt);
        // Once after the loop, so listeners see the finished map and not each step.
        TellBadges();
        Save();
    }

    /// <summary>A profile has got a badge. Without a profile, only the badge is remembered.</summary>
    public void UpdateBadgeForProfile(ProfileModel? profile, Badge? badge, string? awardedAt)
    {
        if (UpdateBadge(badge) is { } model)
            profile?.AddBadgeData(model, awardedAt);
    }

    public BadgeModel? UpdateBadge(Badge? badge)
    {
        if (badge is null)
            return null;
        // A known badge is updated in place; an unknown one starts from BadgeMap.CreateEntry.
        var model = Model.BadgeMap.GetOrAddEntry(badge.BadgeId);
        model.UpdateBadge(badge);
        return model;
    }

    /// <summary>
    /// Announces the stored badges right away, so listeners needn't wait for the first fetch.
    /// </summary>
    protected override void InitializeAfterHydrate() => TellBadges();

    private void TellBadges() => GameEventBus.Instance.Dispatch(new OnBadgesFetchedEvent(Model.BadgeMap.Values));
}
