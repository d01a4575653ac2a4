/*
 * Keeps the state of the player who is logged in: what UserModel holds, and a UserDataResponse
 * that gathers the answers of the back end. The merge methods and UpdateEnergy change this object
 * and its UserData in place. The lists of ids are read from UserData at each call, so they show a
 * merge at once and are empty while UserData has none.
 */
using Brisko.Core.Util;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Time;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>The player who is logged in, with what others don't see.</summary>
public sealed class CurrentUserModel : UserModel
{
    public CurrentUserModel() { }

    public CurrentUserModel(HqxId id, Pid account, UserFlavor flavor)
        : base(id, flavor) => BriskoAccountId = account;

    /// <summary>All that the back end has told so far.</summary>
    public UserDataResponse UserData { get; set; } = new();

    public CurrentUserType Type { get; set; }

    [JsonIgnore]
    public override bool IsCurrentUser => true;

    [JsonIgnore]
    public IReadOnlyCollection<Pid> FavoriteFriendsIds => UserData.FavoriteFriendsIds ?? [];

    [JsonIgnore]
    public IReadOnlyCollection<HqxId> BlockedByUsers => UserData.BlockedByUsers ?? [];

    /// <summary>
    /// Without a move the type is New, whatever the date says. With lapserDays at 14, a last action
    /// 15 days ago gives Lapser and one 13 days ago gives Current.
    /// </summary>
    public void UpdateCurrentUserType(DateTime lastGameActionDate, int lapserDays, bool hasMadeMove) =>
        Type =
            !hasMadeMove ? CurrentUserType.New
            : lastGameActionDate < TimeUtils.ServerDateTime().AddDays(-lapserDays) ? CurrentUserType.Lapser
            : CurrentUserType.Current;

    public void MergeDataResponse(UserDataResponse response)
    {
        // Nobody has accepted terms without a number.
        if (response.CurrentEulaId == 0)
            response.CurrentEulaId = null;
        Told<UserDataResponse>.TakeOver(response, UserData);
        // These are set on the model itself; where the answer has null, the value known before
        // stays.
        EnabledLocales = response.EnabledLocales ?? EnabledLocales;
        Suspicious = response.Suspicious ?? Suspicious;
        Level = response.Level ?? Level;
    }

    /// <summary>
    /// Ids, name and the two flags are overwritten with whatever the answer has; only Suspicious
    /// and BlockedByUsers outlive a null.
    /// </summary>
    public void MergeDataResponse(GameFetchCurrentUserResponse response)
    {
        HqxId = response.Id;
        BriskoAccountId = new Pid(response.BriskoAccountId);
        Name = response.Name;
        UserData.LeaderboardShowUser = response.LeaderboardShowUser;
        UserData.ShouldShowCoinCap = response.ShouldShowCoinCap;
        Suspicious = response.Suspicious ?? Suspicious;
        UserData.BlockedByUsers = response.BlockedByUsers ?? UserData.BlockedByUsers;
    }

    public void UpdateEnergy(EnergyFetchEnergyResponse response) =>
        Told<EnergyFetchEnergyResponse>.TakeOver(response, UserData);
}
