using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.People;

namespace Lexaloo.Tests;

// What others know of the player, and what he has switched on.
internal sealed partial record Belonging
{
    public static readonly Belonging OwnName = new(
        "new name",
        static root => root.UserManager.CurrentUser?.Name == AccountDeeds.Name ? 1 : 0,
        static (call, player) => call.Feature<Players>().Find(call, player)?.Name == AccountDeeds.Name ? 1 : 0
    );

    public static readonly Belonging Country = new(
        "Albanian",
        static root => root.UserManager.CurrentUserProfile.Value?.Location?.CountryCode == "AL" ? 1 : 0,
        static (call, player) => Players.ProfileOf(call, player)?.CountryCode == "AL" ? 1 : 0
    );

    public static readonly Belonging Address = new(
        "address",
        static root => root.LoginManager.IsGuestUser ? 0 : 1,
        static (call, player) =>
            call.Data.Number($"select count(*) from accounts where id = {player.Value} and email is not null") ?? 0
    );

    public static readonly Belonging Languages = new(
        "languages",
        static root => root.SettingsManager.NumLocalesEnabled,
        static (call, player) => Players.WishesOf(call, player).EnabledLocales?.Count ?? 0
    );

    public static readonly Belonging ChatNotices = new(
        "notices of messages",
        static root => root.SettingsManager.SettingCurrentlyEnabled(SettingsListItem.ChatNotifs) ? 1 : 0,
        static (call, player) => Players.WishesOf(call, player).ChatPushNotificationsEnabled == false ? 0 : 1
    );

    public static readonly Belonging PersonalAds = new(
        "personal ads",
        static root => root.SettingsManager.SettingCurrentlyEnabled(SettingsListItem.PersonalizationSettings) ? 1 : 0,
        static (call, player) => Players.ProfileOf(call, player)?.ConsentForAds == true ? 1 : 0
    );

    public static readonly Belonging ShownStyles = new(
        "shown tile styles",
        static root =>
            root.SettingsManager.SettingCurrentlyEnabled(SettingsListItem.DisplayTileStyles)
            && root.CustomTilesManager.IsDisplayEnabled
                ? 1
                : 0,
        static (call, player) => call.Data.Number($"select is_shown from worn_tiles where player = {player.Value}") ?? 1
    );

    public static readonly Belonging Hearts = new(
        "hearts",
        static root => root.FavoriteFriendsManager.FavoriteFriendsVrids.Count,
        static (call, player) => call.Data.Number($"select count(*) from favorites where player = {player.Value}") ?? 0
    );
}
