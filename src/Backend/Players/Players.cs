using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Players;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Everybody who plays here, as others see them and as they have set it.</summary>
internal sealed class Players : IBackendFeature
{
    internal const string GameType = "WordGame";

    /// <summary>Who has it can swap letters within a move.</summary>
    internal const int GameVersion = 1;

    /// <summary>What clients may set of a player's data.</summary>
    private static readonly HashSet<string> OwnSettings =
    [
        "autostart_friend_opt_out",
        "chat_push_notifications_enabled",
        "custom_tiles_inventory_ftue_completed",
        "daily_goals_milestone1_seen",
        "dedid_adozav_lifetime_desperate_buy_used",
        "dedid_adozav_seen_ftue",
        "enabled_locales",
        "leaderboard_show_user",
        "locale",
        "playing_now_opt_out",
        "referral_tier",
        "seen_guild_leaderboards",
        "solo_challenge_push_notifications_enabled",
        "user_should_be_facebook_authenticated",
        "word_of_the_day_push_notifications_enabled",
        "your_turn_only_push_notifications_enabled",
    ];

    public IReadOnlyList<string> Schema =>
        [
            """
                create table players (
                    id integer primary key references accounts on delete cascade,
                    name text not null unique collate nocase,
                    created integer not null,
                    active integer not null,
                    profile blob not null,
                    settings blob not null
                )
                """,
        ];

    public void Map(Routes routes)
    {
        // This is how somebody who has an account comes into the game.
        routes.Plain.Post("hqx/sessions/create", Begin);
        routes.Hqx.Get("users", ShowNamed);
        routes.Hqx.Get("users/matching_hqxids", call =>
            ShowAll(call, call.Question.QueryList("hqx_ids"), id => new HqxId(id))
        );
        routes.Hqx.Get("users/matching_brisko_account_ids", call =>
            ShowAll(
                call,
                call.Question.QueryList("brisko_account_ids"),
                id => Accounts.PlayerOf(new Pid(id)),
                withBlocked: call.Question.Query("include_blocked_users") is "True"
            )
        );
        routes.Hqx.Get("user_data", call => ShowData(call));
        routes.Hqx.Put("update", call => Set(call, call.Question.ReadObject()));
        routes.Hqx.Put("users/{id}", SetUser);
        routes.Status("Players", call => call.Data.All($"select id, name from players", ToStatusRow));
    }

    /// <returns>Null for who has come into the game.</returns>
    public static Reply? RefuseUnknown(Call call) =>
        call.Data.Number($"select 1 from players where id = {call.Player.Value}") == null ? Reply.Refuse(404) : null;

    /// <returns>That of his games; the request's for who has never chosen one.</returns>
    public LocaleCode LanguageOf(Call call, HqxId player) =>
        Find(call, player)?.Locale is { IsValid: true } own ? own.Value : call.Language;

    /// <returns>All in which he plays, and none for a practice partner, who plays in any.</returns>
    public static IReadOnlyList<LocaleCode> LanguagesOf(Call call, HqxId player)
    {
        var settings = call
            .Data.All($"select settings from players where id = {player.Value}", static row => (byte[])row[0])
            .Select(BackendJson.Read<UserUpdateFields>)
            .SingleOrDefault();
        StringEnum<LocaleCode>[] known = [settings?.Locale ?? default, .. settings?.EnabledLocales ?? []];
        return
        [
            .. known
                .Select(static locale => locale.Value == LocaleCode.GB ? LocaleCode.EN : locale.Value)
                .Where(static locale => locale != LocaleCode.Invalid)
                .Distinct(),
        ];
    }

    /// <summary>A record of the player for everybody, with more in it for himself.</summary>
    /// <returns>Null when there is none.</returns>
    public UserResponse? Find(Call call, HqxId id)
    {
        var rows = call.Data.All(
            $"select name, created, active, profile, settings from players where id = {id.Value}",
            row => (row.GetString(0), row.GetInt64(1), row.GetInt64(2), (byte[])row[3], (byte[])row[4])
        );
        if (rows is not [var (name, created, active, profileJson, settingsJson)])
            return null;
        var profile = BackendJson.Read<Profile>(profileJson)!;
        var settings = BackendJson.Read<UserUpdateFields>(settingsJson)!;
        var user = new UserResponse
        {
            Id = id,
            BriskoAccountId = Accounts.PidOf(id),
            Name = name,
            FirstName = profile.FirstName ?? "",
            LastName = LastNameFor(call, id, profile),
            Image = Photos.AddressOf(call, profile.Image),
            ProfileFrameID = profile.ProfileFrameID,
            CreatedAtTimestamp = created,
            LastPlayedTime = active,
            LastActiveAtTimes = new() { [GameType] = $"{active}" },
            Locale = settings.Locale,
            EnabledLocales = settings.EnabledLocales,
            SupportedGameVersion = GameVersion,
            Location = profile.CountryCode is { Length: > 0 } country ? new() { CountryCode = country } : null,
        };
        if (settings.Locale is { } locale)
            user.UserLocales = new() { [GameType] = locale };
        if (settings.EnabledLocales is { } enabled)
            user.UserEnabledLocales = new() { [GameType] = enabled };
        if (id == call.Player)
        {
            user.Login = call.Data.Text($"select email from accounts where id = {id.Value}");
            (user.Gender, user.Age, user.ConsentForAds) = (profile.Gender, profile.Age, profile.ConsentForAds);
            user.Location = ProfileRequests.LocationOf(profile);
        }
        call.Tell(new PlayerShown(user));
        return user;
    }

    /// <summary>Others get no more of it than they are shown, and can't search by the rest.</summary>
    private static string LastNameFor(Call call, HqxId id, Profile profile) =>
        profile is not { FirstName.Length: > 0, LastName: { } last } || id == call.Player || Partners.Has(id)
            ? profile.LastName ?? ""
            : PersonName.ShortenLast(last);

    /// <summary>What others get of whoever isn't here any more. It says everything anew, so that no client keeps what it knew.</summary>
    public UserResponse FindOrGone(Call call, HqxId id) =>
        Find(call, id)
        ?? new()
        {
            Id = id,
            BriskoAccountId = Accounts.PidOf(id),
            Name = call.Text("deleted_player"),
            FirstName = "",
            LastName = "",
            Image = "",
            // Nobody is to be asked for a game with him.
            IsDeleted = true,
            EnabledLocales = [],
        };

    /// <summary>As others read it.</summary>
    public string ShownNameOf(Call call, HqxId id)
    {
        var user = FindOrGone(call, id);
        return PersonName.Shorten(PersonName.Full(user.FirstName, user.LastName, user.Name));
    }

    /// <summary>Whatever the player tells of himself; none when he isn't here.</summary>
    public static Profile? ProfileOf(Call call, HqxId id) =>
        call.Data.All($"select profile from players where id = {id.Value}", row => (byte[])row[0]) is [var profile]
            ? BackendJson.Read<Profile>(profile)
            : null;

    /// <summary>Notes that the player is there.</summary>
    public static void SetActive(Call call, HqxId player)
    {
        Acquaintances.Welcome(call, player);
        // Whoever began while the clock was ahead began today, once it has been put right.
        call.Data.Run(
            $"update players set active = {call.Unix}, created = min(created, {call.Unix}) where id = {player.Value}"
        );
    }

    /// <param name="since">Now, if it isn't given.</param>
    public void Add(
        Call call,
        HqxId id,
        string name,
        Profile profile,
        UserUpdateFields settings,
        DateTimeOffset? since = null
    ) =>
        call.Data.Run(
            $"""
            insert into players values (
                {id.Value}, {name}, {(since ?? call.Now).ToUnixTimeSeconds()}, {call.Unix},
                {BackendJson.Write(profile)}, {BackendJson.Write(settings)}
            )
            """
        );

    private Reply Begin(Call call)
    {
        if (RefuseUnknown(call) != null)
        {
            var image = Portraits.Unused(call);
            var language = call.Language.WrapStringEnum();
            var settings = new UserUpdateFields { Locale = language, EnabledLocales = [language] };
            Add(call, call.Player, PlayerNames.Unused(call), new Profile { Image = image }, settings);
            Terms.Accept(call);
        }
        SetActive(call, call.Player);
        return Reply.With(Find(call, call.Player)!);
    }

    private Reply ShowNamed(Call call)
    {
        return
            PlayerNames.Find(call, call.Question.Query("name") ?? "") is { } known
            && !Blocks.AreApart(call, call.Player, known)
            ? Reply.With(Find(call, known)!)
            : Reply.Refuse(404);
    }

    private Reply ShowAll(Call call, string[] ids, Func<long, HqxId> toPlayer, bool withBlocked = true)
    {
        var hidden = withBlocked ? [] : Blocks.ApartFrom(call, call.Player);
        return Reply.With(
            ids.Select(id => long.TryParse(id, out var number) ? toPlayer(number) : HqxId.Empty)
                .Where(id => !id.IsEmpty() && !hidden.Contains(id))
                .Select(id => FindOrGone(call, id))
                .ToList()
        );
    }

    private Reply ShowData(Call call)
    {
        var json = SettingsOf(call);
        var data = BackendJson.Read<UserDataResponse>(json)!;
        data.WordOfTheDayPushNotificationsEnabled = BackendJson
            .Read<UserUpdateFields>(json)!
            .WordOfTheDayPushNotificationsEnabled;
        data.CurrentTime = call.Unix;
        call.Tell(new PlayerDataShown(data));
        return Reply.With(data);
    }

    private static byte[] SettingsOf(Call call) =>
        call.Data.All($"select settings from players where id = {call.Player.Value}", row => (byte[])row[0])[0];

    /// <summary>What a player has switched on and off.</summary>
    public static UserUpdateFields WishesOf(Call call, HqxId player) =>
        call.Data.All($"select settings from players where id = {player.Value}", row => (byte[])row[0])
            is [var settings]
            ? BackendJson.Read<UserUpdateFields>(settings)!
            : new();

    private Reply SetUser(Call call)
    {
        if (call.Question.PathNumber("id") != call.Player.Value)
            return Reply.Refuse(422);
        return call.Question.ReadObject()["user"] is JObject user ? Set(call, user) : Reply.Refuse(400);
    }

    /// <summary>The whole data comes back, since what is missing there counts as empty.</summary>
    private Reply Set(Call call, JObject changes)
    {
        if (
            changes.TextAt("locale") is { } locale
            && !StringEnumExtensions.TryParseStringEnum<LocaleCode>(locale, out _)
        )
            return Reply.Refuse(400);
        var stored = SettingsOf(call);
        var all = BackendJson.Read<JObject>(stored)!;
        foreach (var (key, value) in changes)
            if (OwnSettings.Contains(key))
                all[key] = ReadSetting(key, value);
        var changed = BackendJson.Write(all);
        // Nothing is kept that couldn't be read again.
        Question.Read<UserDataResponse>(changed);
        Question.Read<UserUpdateFields>(changed);
        // Each start sends what is known already.
        if (!changed.AsSpan().SequenceEqual(stored))
        {
            call.Data.Run($"update players set settings = {changed} where id = {call.Player.Value}");
            call.TellElsewhere(HubletChangedElsewhereResponse.Player);
        }
        return ShowData(call);
    }

    private static JToken? ReadSetting(string key, JToken? value) =>
        (key, value) switch
        {
            // Everybody gets them.
            ("enabled_locales", JArray locales) => new JArray(
                locales
                    .Select(static locale => $"{locale}".StringEnumOrDefault<LocaleCode>())
                    .Where(static locale => locale != LocaleCode.Invalid)
                    .Distinct()
                    .Select(static locale => locale.GetEnumStringValue())
            ),
            // A client that changes one flag writes it as a number in a text.
            (not "referral_tier", JValue { Value: "0" or "1" } flag) => $"{flag.Value}" == "1",
            _ => value,
        };

    private static StatusRow ToStatusRow(Row row) =>
        new(row.GetString(1), Accounts.NumbersOf(new HqxId(row.GetInt64(0))));
}
