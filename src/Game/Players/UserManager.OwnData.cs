using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Game;

// What the back end knows of the player alone.
public sealed partial class UserManager
{
    /// <summary>The player wants to be told of nothing but his turn.</summary>
    public bool HearsOnlyOfTurns => CurrentUser?.UserData.YourTurnOnlyPushNotificationsEnabled == true;

    /// <summary>Ends once all of it has come since the login.</summary>
    public Task WhenUserData => _userData.WhenAnswered;

    /// <returns>Whether it came.</returns>
    public Task<bool> FetchAllUserData() => _userData.Begin();

    /// <summary>Also what others see of him, and whom he has blocked. Ends once all of it has come.</summary>
    public async Task FetchOwnData()
    {
        var player = CurrentUser;
        await Task.WhenAll(_ownData.Select(static request => request.BeginAndAwait()));
        if (player == CurrentUser && player?.Profile?.Email is { Length: > 0 } email && email != _login.IrvoEmail)
            await _login.RefreshAccount();
    }

    /// <summary>For who needs only a part.</summary>
    /// <param name="fetchType">Names who asks. Without one nothing is fetched by <paramref name="force"/>.</param>
    /// <returns>Whether it came, or is as it was lately.</returns>
    public async Task<bool> FetchUserData(string fetchType, UserDataFieldSet fieldSet, bool force = false)
    {
        using var request = _profiles.OwnChanges.Begin();
        var answer = await _userDataService.Fetch(fieldSet, fetchType, force);
        if (!answer.IsSuccessful)
        {
            Log<UserManager>.Error("FetchUserData faulted. Error: {0}", answer.ErrorInfo.Message);
            return false;
        }
        if (answer.ResponseValue is { } data)
            Take(data);
        return true;
    }

    /// <summary>Changes one value, here at once and then at the back end.</summary>
    /// <returns>Whether the back end took it.</returns>
    public async Task<bool> SetAndPersistUserData(UserDataField key, object value, bool skipServerUpdate = false)
    {
        if (CurrentUser is not { } self)
            return false;
        using var request = _profiles.OwnChanges.Begin();
        var name = key.GetEnumStringValue();
        var change = JsonConvert.SerializeObject(new Dictionary<string, object> { [name] = value });
        _profiles.OwnChanges.Make(() => LexaJsonSerializer.TryMerge(self.UserData, change));
        Save();
        if (skipServerUpdate)
            return true;
        var text = value is bool flag ? (flag ? "1" : "0") : ConvertInvariant.ToString(value);
        var answer = await _userDataService.SetUserData(key, text);
        if (!answer.IsSuccessful)
        {
            Log<UserManager>.Error("Failed to SetAndPersistUserData field {0} with value {1}", name, text);
            return false;
        }
        if (answer.ResponseValue is { } data)
            Take(data);
        return true;
    }

    /// <summary>Changes languages and notifications, here at once and then at the back end.</summary>
    /// <param name="includeToken">Also tells where push notifications reach this device.</param>
    /// <returns>Whether the back end took them.</returns>
    public async Task<bool> UpdateCurrentUserFields(UserUpdateFields fields, bool includeToken = false)
    {
        if (CurrentUser is not { } self)
            return false;
        using var request = _profiles.OwnChanges.Begin();
        _profiles.OwnChanges.Make(() =>
        {
            self.EnabledLocales = fields.EnabledLocales ?? self.EnabledLocales;
            self.Locale = fields.Locale ?? self.Locale;
            Told<UserUpdateFields>.TakeOver(fields, self.UserData);
        });
        Save();
        return includeToken
            ? (await _userDataService.UpdateUserDataWithToken(fields)).IsSuccessful
            : (await _userService.UpdateUser(fields, self.HqxId)).IsSuccessful;
    }

    /// <returns>Whether the back end took it.</returns>
    public async Task<bool> SetConsentForAds(bool value) =>
        CurrentUserProfile.Value is { } profile
        && await _profiles.UpdateProfile(profile, new Dictionary<string, object?> { ["consent_for_ads"] = value })
            is not null;

    public void UpdateCurrentUserFromGamesResponse(GameFetchCurrentUserResponse response)
    {
        if (CurrentUser is not { } self)
            return;
        HashSet<HqxId> apart = [.. self.BlockedByUsers];
        self.MergeDataResponse(response);
        _profiles.OwnChanges.MakeAgain();
        Save();
        apart.SymmetricExceptWith(self.BlockedByUsers);
        if (apart.Count > 0)
            TellOfReach(apart);
        GameEventBus.Instance.Dispatch(new CurrentUserGamesFetchUpdatedEvent(response));
    }

    public void UpdateCurrentUserFavoriteFriends(IEnumerable<Pid> favorites)
    {
        if (CurrentUser is not { } self)
            return;
        List<Pid> ids = [.. favorites];
        _profiles.OwnChanges.Make(() => self.UserData.FavoriteFriendsIds = ids);
        Save();
    }

    private void Take(UserDataResponse data)
    {
        if (CurrentUser is not { } self)
            return;
        self.MergeDataResponse(data);
        _profiles.OwnChanges.MakeAgain();
        Save();
        GameEventBus.Instance.Dispatch(new CurrentUserHqxDataLoadedEvent(data));
        UpdateRecentOpponents(self, data.RecentOpponents?.Keys.ToHashSet()).DoNotAwait(Log<UserManager>.Instance);
    }

    /// <summary>Once a day, and only all of them.</summary>
    private void TrackFriends()
    {
        if (!_areRecentOpponentsLoaded.Value || TimeUtils.IsToday(Model.LastAsnTrackedDate))
            return;
        UserTaxonomy.TrackASN([.. Friends], _login.IsLoggedInToFacebook, _login.FacebookId is { Length: > 0 });
        Model.LastAsnTrackedDate = TimeUtils.ServerDateTime();
        Save();
    }

    /// <param name="opponents">None where they were not asked for.</param>
    private async Task UpdateRecentOpponents(CurrentUserModel self, HashSet<HqxId>? opponents)
    {
        if (opponents is not null)
        {
            foreach (var user in GetUsers(opponents))
                user.AddToGroup(UserGroup.RecentOpponents);
            PruneGroup(UserGroup.RecentOpponents, opponents);
            if (opponents.Count > 0)
                await FetchUsersAndProfilesByHqxIds(UserGroup.RecentOpponents, opponents);
        }
        if (self != CurrentUser)
            return;
        _areRecentOpponentsLoaded.Value = true;
        UpdateReadiness();
        TrackFriends();
    }

    private async Task<bool> FetchOwnRecord()
    {
        var succeeded = await FetchByHqxIds([CurrentUserId], 0);
        return succeeded && CurrentUser?.Profile is not null;
    }

    private async Task<bool> FetchUserStats()
    {
        var player = CurrentUser;
        var succeeded = await _stats.FetchUserStats([CurrentUserId]);
        // Without an answer, those that are stored will do.
        if (player is not null && player == CurrentUser)
            _areStatsLoaded = true;
        UpdateReadiness();
        return succeeded;
    }
}
