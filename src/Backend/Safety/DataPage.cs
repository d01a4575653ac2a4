using System.Globalization;
using Lexaloo.Common.Localisation;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Tells a player what is stored about him. It opens for whoever has the number and the PIN.</summary>
internal sealed class DataPage : IBackendFeature
{
    private const int YoungestAge = 18;

    public void Map(Routes routes) => routes.Plain.Get("pages/data", Show, open: true);

    private static Reply Show(Call call)
    {
        var id = Accounts.PlayerOf(new Pid(call.Question.QueryNumber("player") ?? 0));
        if (
            !Pins.IsPin(call, id, call.Question.Query("token"))
            || call.Feature<Players>().Find(call, id) is not { } player
            || Players.ProfileOf(call, id) is not { } profile
        )
            return Reply.Refuse(403);
        var since = DateTimeOffset.FromUnixTimeSeconds(player.CreatedAtTimestamp ?? 0);
        var texts = call.Options.Content.ReadClientTexts();
        var culture = CultureInfo.GetCultureInfo(call.Language.ToString());
        return Page.With(
            Row("name", player.Name),
            Row("email", call.Data.Text($"select email from accounts where id = {id.Value}") ?? call.Text("data_none")),
            Row("since", since.ToString("D", culture)),
            Row("profile", Join(profile.FirstName, profile.LastName, profile.City)),
            // The youngest one that players can choose stands for all below, too.
            Row("age", profile.Age == YoungestAge ? Text("edit_profile_under_eighteen") : $"{profile.Age}"),
            Row("gender", InGame("edit_profile_gender_", profile.Gender)),
            Row("country", Join(profile.State, InGame("country_name_key_", profile.CountryCode))),
            Row("postcode", profile.Zip),
            Count("pictures", $"select count(*) from photos where player = {id.Value}"),
            Row(
                "languages",
                string.Join(
                    ", ",
                    player.EnabledLocales?.Select(locale => LocUtils.GetOwnLanguageName(locale.Value)) ?? []
                )
            ),
            Count("games", $"select count(*) from seats where player = {id.Value}"),
            Count("words", $"select count(*) from played_words where player = {id.Value}"),
            Count("messages", $"select count(*) from talk_messages where sender = {id.Value}"),
            Count("blocked", $"select count(*) from blocks where player = {id.Value}"),
            Count("purchases", $"select count(*) from orders where player = {id.Value} and receipt is not null"),
            Count("things", $"select count(*) from inventory where player = {id.Value}"),
            // Each login adds an install. Of earlier ones nobody knows the device.
            Count(
                "devices",
                $"select count(distinct iif(device = '', id, device)) from installs where player = {id.Value}"
            ),
            Page.Paragraph(call.Text("data_about"))
        );

        static string Join(params string?[] parts) =>
            string.Join(' ', parts.Where(static part => part is { Length: > 0 }));

        string? InGame(string key, string? code) =>
            code is { Length: > 0 } ? Text(key + code.ToLowerInvariant()) : null;

        string Text(string key) => texts.Find(call.AskedLanguage, key);

        PageBlock Row(string what, string? value) =>
            Page.Row(call.Text($"data_{what}"), value is { Length: > 0 } ? value : "–");

        PageBlock Count(string what, FormattableString sql) =>
            Row(what, (call.Data.Number(sql) ?? 0).ToString("N0", culture));
    }
}
