using System.Globalization;
using System.Web;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Game;

public static class ProfileUtils
{
    private const string StatesCountry = "US";

    /// <summary>Asks for the picture in the size in which it is shown.</summary>
    /// <returns>None for what is no address.</returns>
    public static Uri? GetProfilePicUrl(string imageUrl, int size)
    {
        if (!Uri.TryCreate(imageUrl, UriKind.Absolute, out var address))
            return null;
        var query = HttpUtility.ParseQueryString(address.Query);
        // Setting by key replaces a width or height that the address already has, and leaves its
        // other parameters.
        query["width"] = query["height"] = size.ToString(CultureInfo.InvariantCulture);
        return new UriBuilder(address) { Query = query.ToString() }.Uri;
    }

    /// <returns>State and country, as far as the player tells them.</returns>
    public static string GetLocation(Location? location, bool isCurrentUser)
    {
        var (country, state) = (location?.CountryCode, location?.State);
        // The state counts only together with the country US, and its bare code is shown when no
        // name is known. Country "US" with a state gives two places, state first; "FR" with a
        // state gives the country alone.
        string?[] places =
        [
            country == StatesCountry && state is not null
                ? LocUtils.GetUSStateDisplayNameForCode(state) ?? state
                : null,
            country is { Length: > 0 } ? LocUtils.GetCountryLocalizedDisplayName(country) : null,
        ];
        places = [.. places.Where(static place => !string.IsNullOrEmpty(place))];
        return places.Length > 0
            ? string.Join(", ", places)
            : LocMain.Text(isCurrentUser ? "profile_user_add_location" : "profile_user_no_location");
    }

    public static string GetJoinYear(ProfileModel? profile) =>
        WriteJoinDate(profile, "lx_user_playing_since", static date => $"{date:yyyy}");

    public static string GetJoinDay(ProfileModel? profile) =>
        WriteJoinDate(profile, "lx_user_playing_since_day", static date =>
            LocTimeUtils.GetLocalizedDate(date, isShort: true)
        );

    /// <summary>For the player himself.</summary>
    public static string GetLocationAndJoinDate(ProfileModel? profile, Location? location) =>
        $"{GetLocation(location, isCurrentUser: true)} | {GetJoinYear(profile)}";

    /// <summary>
    /// The time is turned to local time before it is written, so the year can depend on the device:
    /// 1 January 2020, 00:30 UTC, gives 2019 in New York.
    /// </summary>
    private static string WriteJoinDate(ProfileModel? profile, string key, Func<DateTime, string> write) =>
        profile?.CreatedAtTimestamp is { } created
            ? LocMain.Text(key, write(TimeUtils.Epoch.AddSeconds(created).ToLocalTime()))
            : "";
}
