using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json;
using Lexaloo.Common.Time;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Game;

// What the back end knows of the player alone.
public sealed partial class UserManager
{
    /// <summary>The last of each kind.</summary>
    private readonly Dictionary<UserDataFieldSet, Task<ServiceClientResult<UserDataResponse>>> _userDataQuestions = [];

    /// <summary>The player wants to be told of nothing but his turn.</summary>
    public bool HearsOnlyOfTurns => CurrentUser?.UserData.YourTurnOnlyPushNotificationsEnabled == true;

    /// <param name="fetchType">Names who asks. Without one nothing is fetched by <paramref name="force"/>.</param>
    /// <returns>Whether it came, or is as it was lately.</returns>
    public async Task<bool> FetchUserData(
        string fetchType,
        bool force = false,
        UserDataFieldSet fieldSet = UserDataFieldSet.All
    )
    {
        using var request = _profiles.OwnChanges.Begin();
        var answer = await (_userDataQuestions[fieldSet] = AskForUserData(fieldSet, fetchType, force));
        if (!answer.IsSuccessful)
        {
            Log<UserManager>.Error("FetchUserData faulted. Error: {0}", answer.ErrorInfo.Message);
            return false;
        }
        if (answer.ResponseValue is { } data)
            await HandleUserDataFetchSuccess(data);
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
            await HandleUserDataFetchSuccess(data);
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
        self.MergeDataResponse(response);
        Save();
        GameEventBus.Instance.Dispatch(new CurrentUserGamesFetchUpdatedEvent(response));
    }

    public void UpdateCurrentUserFavoriteFriends(IEnumerable<Pid> favorites)
    {
        if (CurrentUser is not { } self)
            return;
        self.UserData.FavoriteFriendsIds = [.. favorites];
        Save();
    }

    /// <summary>Whoever asks while the same is on its way follows: that answer may not know of the latest.</summary>
    private async Task<ServiceClientResult<UserDataResponse>> AskForUserData(
        UserDataFieldSet fieldSet,
        string fetchType,
        bool force
    )
    {
        var player = CurrentUser;
        if (_userDataQuestions.TryGetValue(fieldSet, out var earlier))
            await Task.WhenAny(earlier);
        return player == CurrentUser
            ? await _userDataService.Fetch(fieldSet, fetchType, force)
            : ServiceClientUtils.LoggedOut<UserDataResponse>();
    }

    private async Task HandleUserDataFetchSuccess(UserDataResponse data)
    {
        if (CurrentUser is not { } self)
            return;
        self.MergeDataResponse(data);
        _profiles.OwnChanges.MakeAgain();
        Save();
        GameEventBus.Instance.Dispatch(new CurrentUserHqxDataLoadedEvent(data));
        if (data.RecentOpponents is { } opponents)
            await UpdateRecentOpponents([.. opponents.Keys]);
        _areRecentOpponentsLoaded.Value = CurrentUser == self;
        UpdateReadiness();
        TrackFriends();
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

    private async Task UpdateRecentOpponents(HashSet<HqxId> opponents)
    {
        foreach (var user in GetUsers(opponents))
            user.AddToGroup(UserGroup.RecentOpponents);
        PruneGroup(UserGroup.RecentOpponents, opponents);
        if (opponents.Count > 0)
            await FetchUsersAndProfilesByHqxIds(UserGroup.RecentOpponents, opponents);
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
