using Lexaloo.Wire;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>The network account: name, picture and whatever else players tell of themselves.</summary>
internal sealed class ProfileRequests : IBackendFeature
{
    private const int ShortestName = 5;
    private const int LongestName = 24;
    private const int LongestText = 100;

    /// <summary>With what nobody sees, which is taken out of it.</summary>
    private const int LongestSent = 1000;

    private static readonly HashSet<string> Plain =
    [
        "first_name",
        "last_name",
        "gender",
        "age",
        "locale",
        "city",
        "state",
        "zip",
        "country_code",
        "consent_for_ads",
    ];

    private const string NoFrame = "profile_frame_none";

    public void Map(Routes routes) =>
        routes.Plain.Put(
            "networkaccount/profiles",
            Change,
            longTexts: true,
            changes: HubletChangedElsewhereResponse.Player
        );

    public static Location? LocationOf(Profile profile) =>
        profile is { City: null, State: null, Zip: null, CountryCode: null }
            ? null
            : new Location
            {
                City = profile.City,
                State = profile.State,
                Zip = profile.Zip,
                CountryCode = profile.CountryCode,
            };

    private static Reply Change(Call call)
    {
        var stored = call.Data.All($"select profile from players where id = {call.Player.Value}", row =>
            (byte[])row[0]
        );
        if (stored is not [var json])
            return Reply.Refuse(404);
        if (call.Question.ReadObject()["profile"] is not JObject changes)
            return Reply.Refuse(400);
        var profile = BackendJson.Read<JObject>(json)!;
        foreach (var (key, value) in changes)
        {
            if (Plain.Contains(key))
                profile[key] = value is JValue { Value: string text } ? Clean(text) : value;
            else if (ChangeOther(call, profile, key, value) is { } refusal)
                return refusal;
        }
        var changed = BackendJson.Write(profile);
        var all = Question.Read<Profile>(changed);
        if (!IsFair(all))
            return Reply.Refuse(422);
        call.Data.Run($"update players set profile = {changed} where id = {call.Player.Value}");
        all.Image = Photos.AddressOf(call, all.Image);
        return Reply.With(new NetworkAccountUpdateProfileResponse { Profile = all });
    }

    private static string Clean(string text) =>
        text.Length <= LongestSent
            ? VisibleText.Clean(text)
            : throw new BadHttpRequestException("A text of the profile is too long.");

    private static Reply? ChangeOther(Call call, JObject profile, string key, JToken? value)
    {
        switch (key)
        {
            case "profile_frame_id":
                if ($"{value}" is not ("" or NoFrame) && !call.Feature<Wallet>().Has(call, call.Player, $"{value}"))
                    return Reply.Refuse(422);
                profile[key] = $"{value}";
                return null;
            case "username":
                return Rename(call, $"{value}");
            case "image":
                profile["image"] = Photos.Keep(call, FromBase64($"{(value as JObject)?["content"]}"));
                return null;
            case "password":
                return SetPassword(call, $"{(value as JObject)?["newPassword"]}");
            default:
                return Reply.Refuse(422);
        }
    }

    private static Reply? Rename(Call call, string wish)
    {
        var name = Clean(wish);
        if (VisibleText.LengthOf(name) < ShortestName || !VisibleText.Fits(name, LongestName))
            return Reply.Refuse(422);
        // By this word the client knows that it isn't free.
        if (PlayerNames.IsTaken(call, name, except: call.Player))
            return Reply.Refuse(422, new { username = "taken" });
        call.Data.Run($"update players set name = {name} where id = {call.Player.Value}");
        return null;
    }

    private static Reply? SetPassword(Call call, string password)
    {
        if (password.Length is < 5 or > 256)
            return Reply.Refuse(422);
        if (call.Question.PasswordHash is not { } hash)
            return call.Question.Hash(password);
        call.Data.Run($"update accounts set password = {hash} where id = {call.Player.Value}");
        return null;
    }

    private static byte[] FromBase64(string text)
    {
        var content = new byte[text.Length];
        return Convert.TryFromBase64String(text, content, out var length)
            ? content[..length]
            : throw new BadHttpRequestException("The picture can't be read.");
    }

    private static bool IsFair(Profile profile) =>
        profile.Age is null or (>= 0 and <= 130)
        && VisibleText.Fits(profile.FirstName ?? "", LongestName)
        && VisibleText.Fits(profile.LastName ?? "", LongestName)
        && new[]
        {
            profile.Gender,
            profile.City,
            profile.State,
            profile.Zip,
            profile.CountryCode,
            profile.Locale,
            profile.ProfileFrameID,
        }.All(text => (text?.Length ?? 0) <= LongestText);
}
