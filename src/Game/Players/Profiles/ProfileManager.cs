using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>The profiles of all players that are known, by their accounts.</summary>
public sealed class ProfileManager : InjectableBaseWithModel<ProfileManagerModel>
{
    private readonly INetworkAccountService _service;
    private readonly BadgeManager _badges;

    public ProfileManager(INetworkAccountService service, BadgeManager badges)
    {
        (_service, _badges) = (service, badges);
        Init(badges);
    }

    public ProfileModel? GetProfile(Pid id) => Model.ProfileMap.GetValueOrDefault(id);

    public ProfileModel GetOrAddProfile(Pid id) => Model.ProfileMap.GetOrAddEntry(id);

    public ProfileModel CreateOrUpdateProfileModelFromResponse(UserResponse response)
    {
        var profile = GetOrAddProfile(response.BriskoAccountId);
        profile.UpdateFromResponse(response);
        if (response.LatestBadges is { } badges)
        {
            profile.BadgeCount = response.BadgeCount;
            _badges.MergeBadgeUserData(profile, badges);
        }
        return profile;
    }

    /// <summary>Changes the profile of whoever is logged in.</summary>
    /// <param name="updatedFields">Only what changes, under the keys of <see cref="Profile"/>.</param>
    /// <param name="onRefused">Gets what the back end says about a refusal.</param>
    public async Task<NetworkAccountUpdateProfileResponse?> UpdateProfile(
        ProfileModel profile,
        IReadOnlyDictionary<string, object?> updatedFields,
        Action<string?>? onRefused = null
    )
    {
        if (updatedFields.Count == 0)
        {
            Log<ProfileManager>.Warn("UpdateProfile called with empty fields!");
            return null;
        }
        var answer = await _service.UpdateProfile(updatedFields);
        if (!answer.IsSuccessful)
        {
            onRefused?.Invoke(answer.Response?.Text);
            return null;
        }
        if (answer.ResponseValue is { } updated)
        {
            profile.UpdateFromProfileUpdateResponse(updated);
            Save();
        }
        return answer.ResponseValue;
    }

    public void SetPersistenceFilter(Func<ProfileModel, bool> filter)
    {
        Model.ProfileMap.SetPersistenceFilter((_, profile) => filter(profile));
        Save();
    }

    public void Prune(IReadOnlySet<Pid> idsToKeep) => Model.ProfileMap.Prune(idsToKeep);
}
