using Brisko.Core.Net;
using Lexaloo.Backend;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class ProfileTest : IDisposable
{
    // The beginnings of files, with their sizes.
    private const string Jpeg = "FFD8 FFE00004FFC0 FFC00011080100010003";
    private const string WideJpeg = "FFD8 FFE00004FFC0 FFC20011080010010103";
    private const string Png = "89504E470D0A1A0A 0000000D49484452 0000010000000100";
    private const string HighPng = "89504E470D0A1A0A 0000000D49484452 0000000100002710";

    private readonly LocalBackend _backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend });
    private readonly Phone _ann;
    private readonly Phone _ben;

    public ProfileTest()
    {
        _ann = new Phone(_backend);
        _ben = new Phone(_backend);
    }

    [Theory]
    [InlineData("en_US", "^[A-Z][a-z]+[A-Z][a-z]+$")]
    [InlineData("de_DE", "^[A-Z][a-z]+$")]
    [InlineData("fr_FR", "^[A-Z][a-z]+D(e|es|u)[A-Z][a-z]+$")]
    public async Task Whoever_plays_as_a_guest_is_called_by_words_of_the_own_language(string locale, string pattern)
    {
        await _ann.Begin();
        var (_, user) = await _ann.Ask(
            WebMethod.Post,
            $"hqx/sessions/create?locale={locale}",
            new { guest_user = true }
        );
        Assert.Matches(pattern, (string)user.name);
    }

    [Fact]
    public async Task Others_see_the_country_of_a_player_and_no_more()
    {
        await _ann.Play();
        await _ben.Play();
        object profile = new
        {
            gender = "f",
            age = 30,
            country_code = "DE",
            zip = "10115",
            first_name = "Ann",
        };
        await _ann.Ask(WebMethod.Put, "networkaccount/profiles", new { profile });
        var own = (JObject)(await _ann.Ask(WebMethod.Get, "hqx/users/matching_hqxids?hqx_ids=1100")).Answer[0];
        var seen = (JObject)(await _ben.Ask(WebMethod.Get, "hqx/users/matching_hqxids?hqx_ids=1100")).Answer[0];
        Assert.Equal(
            ("Ann", "f", 30, "10115"),
            (own["first_name"], own["gender"], own["age"], own["location"]!["zip"])
        );
        Assert.Equal("Ann", seen["first_name"]);
        Assert.Equal("""{"countryCode":"DE"}""", seen["location"]!.ToString(Formatting.None));
        Assert.All(["gender", "age", "consent_for_ads"], field => Assert.Null((string?)seen[field]?.ToString()));
    }

    [Fact]
    public async Task Others_hear_who_is_back_and_whom_both_have_played()
    {
        using var cat = new Phone(_backend);
        await _ann.Play();
        await _ben.Play();
        await cat.Play();
        foreach (var phone in (Phone[])[_ann, _ben])
            await phone.Ask(WebMethod.Post, "hqx/games", new { create_type = "Any", opponent_id = 1102 });
        _backend.Do(call => call.Data.Run($"update players set active = {call.Unix - 15 * 86400} where id = 1101"));
        await _ben.Ask(WebMethod.Post, "hqx/sessions/create", new { });
        var seen = (await _ann.Ask(WebMethod.Get, "hqx/users/matching_hqxids?hqx_ids=1101")).Answer[0];
        Assert.Equal(1102, (int)((JArray)seen.mutual_opponents).Single());
        Assert.NotNull((string?)seen.reactivated_times["WordGame"]);
    }

    [Fact]
    public async Task A_new_player_has_a_name_and_a_picture_that_others_see()
    {
        await _ann.Play();
        await _ben.Play();
        var (_, seen) = await _ben.Ask(WebMethod.Get, "hqx/users/matching_hqxids?hqx_ids=1100,1101,77");
        Assert.Equal((3, 1100, 1101), ((int)seen.Count, (int)seen[0].id, (int)seen[1].id));
        // Clients forget what they knew of whoever isn't here.
        Assert.Equal(
            ("Deleted\u00a0player", "", ""),
            ((string)seen[2].name, (string)seen[2].first_name, (string)seen[2].image)
        );
        Assert.Equal(2_000_100, (int)seen[0].brisko_account_id);
        Assert.NotEqual((string)seen[0].name, (string)seen[1].name);
        Assert.NotEqual((string)seen[0].image, (string)seen[1].image);
        Assert.StartsWith(_backend.Address, (string)seen[0].image);
        var (_, named) = await _ann.Ask(WebMethod.Get, $"hqx/users?name={seen[1].name}");
        Assert.Equal(1101, (int)named.id);
    }

    [Theory]
    [InlineData("Mamie Hélène", 1100)]
    [InlineData("mamie helene", 1100)]
    [InlineData("MAMIE HÉLÈNE", 1100)]
    [InlineData("Leonie", 1102)]
    [InlineData("léonie", 1101)]
    [InlineData("Hélène", null)]
    [InlineData("", null)]
    public async Task Others_find_a_name_without_its_accents(string text, int? found)
    {
        using var cat = new Phone(_backend);
        await _ann.Play();
        await _ben.Play();
        await cat.Play();
        await Change(_ann, new { username = "Mamie Hélène" });
        await Change(_ben, new { username = "Léonie" });
        await Change(cat, new { username = "Leonie" });
        var (status, seen) = await _ann.Ask(WebMethod.Get, $"hqx/users?name={Uri.EscapeDataString(text)}");
        Assert.Equal(found, status == 200 ? (int)seen.id : null);
    }

    [Fact]
    public async Task Who_has_not_moved_yet_has_statistics_too()
    {
        await _ann.Play();
        var (status, all) = await _ann.Ask(WebMethod.Get, "hqx/stats/user?id=1100");
        Assert.Equal((200, 0), (status, (int)all["1100"]["totalMoves"]));
    }

    [Fact]
    public async Task A_changed_profile_comes_back_whole()
    {
        await _ann.Play();
        await Change(
            _ann,
            new
            {
                username = "Annabel",
                city = "Rome",
                age = 30,
            }
        );
        var photo = BytesOf(Jpeg);
        var image = new { type = "image/jpg", content = Convert.ToBase64String(photo) };
        var (_, answer) = await Change(_ann, new { first_name = "Ann", image });
        var profile = answer["profile"]!;
        Assert.Equal(
            ("Ann", "Rome", 30),
            ((string?)profile["first_name"], (string?)profile["city"], (int)profile["age"]!)
        );
        using var client = new HttpClient();
        Assert.Equal(photo, await client.GetByteArrayAsync($"{profile.image}?width=100&height=100"));

        await _ben.Play();
        var (status, refusal) = await Change(_ben, new { first_name = "Ben", username = "ANNABEL" });
        Assert.Equal((422, "taken"), (status, (string)refusal.username));
        (_, answer) = await Change(_ben, new { last_name = "B" });
        Assert.Null(answer.profile.first_name);
    }

    [Theory]
    [InlineData("Mia", "Keller", "K.")]
    [InlineData("Mia", "van der Vaart", "V.")]
    [InlineData("", "Keller", "Keller")]
    public async Task Others_get_as_much_of_a_last_name_as_they_see(string first, string last, string shown)
    {
        var (ann, _) = (await _ann.Play(), await _ben.Play());
        await Change(_ann, new { first_name = first, last_name = last });
        Assert.Equal((last, shown), (await Read(_ann), await Read(_ben)));

        async Task<string> Read(Phone phone) =>
            (string)(await phone.Ask(WebMethod.Get, $"hqx/users/matching_hqxids?hqx_ids={ann}")).Answer[0].last_name;
    }

    [Theory]
    [InlineData(Jpeg, 200)]
    [InlineData(Png, 200)]
    [InlineData(WideJpeg, 400)]
    [InlineData(HighPng, 400)]
    [InlineData("FFD8FF010203", 400)]
    public async Task Pictures_are_as_small_as_the_game_makes_them(string file, int expected)
    {
        await _ann.Play();
        async Task<int> Upload(byte[] bytes) =>
            (await Change(_ann, new { image = new { content = Convert.ToBase64String(bytes) } })).Status;
        Assert.Equal(expected, await Upload(BytesOf(file)));
        Assert.Equal(400, await Upload([.. BytesOf(file), .. new byte[300_000]]));

        // One that is there from earlier days.
        var (_, answer) = await Change(_ann, new { image = new { content = Convert.ToBase64String(BytesOf(Jpeg)) } });
        _backend.Do(call => call.Data.Run($"update photos set content = {BytesOf(file)}"));
        using var client = new HttpClient();
        var shown = await client.GetAsync((string)answer.profile.image);
        Assert.Equal(expected == 200, shown.IsSuccessStatusCode);
    }

    [Fact]
    public async Task Players_set_what_is_theirs_and_nothing_else()
    {
        await _ann.Play();
        await _ann.Ask(
            WebMethod.Put,
            "hqx/update",
            new
            {
                referral_tier = "2",
                level = 99,
                locale = "de",
            }
        );
        await _ann.Ask(WebMethod.Put, "hqx/users/1100", new { user = new { leaderboard_show_user = false } });
        var (_, data) = await _ann.Ask(WebMethod.Get, "hqx/user_data");
        Assert.Equal((2, false), ((int)data.referral_tier, (bool)data.leaderboard_show_user));
        Assert.Equal(1, (int)data.level);
        Assert.Equal(400, (await _ann.Ask(WebMethod.Put, "hqx/update", new { referral_tier = "much" })).Status);
        Assert.Equal(422, (await _ann.Ask(WebMethod.Put, "hqx/users/1101", new { user = new { } })).Status);
    }

    public void Dispose()
    {
        _ann.Dispose();
        _ben.Dispose();
        _backend.Dispose();
    }

    private static byte[] BytesOf(string digits) => Convert.FromHexString(digits.Replace(" ", ""));

    private static Task<(int Status, dynamic Answer)> Change(Phone phone, object profile) =>
        phone.Ask(WebMethod.Put, "networkaccount/profiles", new { profile });
}
