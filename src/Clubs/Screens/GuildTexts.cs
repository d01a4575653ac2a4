namespace Lexaloo.Clubs;

/// <summary>How clubs are described.</summary>
public static class GuildTexts
{
    /// <summary>"12 / 30"</summary>
    public static string MembersOf(GuildModel guild, GuildsManager guilds) =>
        $"{guild.MemberCount} / {guilds.MaxMembersPerGuild(guild)}";

    /// <summary>The first line of the description.</summary>
    public static string MottoOf(GuildModel guild) => guild.Description.Split('\n')[0].Trim();

    /// <summary>Why this one: friends who play there, else what it says of itself, else how many it has.</summary>
    /// <param name="known">Of whom the offer says so anyway.</param>
    public static string OfferOf(GuildModel guild, GuildsManager guilds, UserModel? known = null) =>
        FriendsOf([.. guilds.FriendsIn(guild).Where(friend => friend != known)]) is { Length: > 0 } friends ? friends
        : MottoOf(guild) is { Length: > 0 } motto ? motto
        : SizeOf(guild, guilds);

    /// <summary>Among games, where nobody expects one: "Club · members: 12 / 30"</summary>
    public static string ClubOfferOf(GuildModel guild, GuildsManager guilds) =>
        LocMain.NamedText("guilds_offer_members", new() { ["count"] = MembersOf(guild, guilds) });

    /// <summary>For a button that leads into a club with one tap.</summary>
    /// <param name="unknownKey">What it says while nobody knows into which.</param>
    public static string JoinTextOf(GuildModel? guild, string unknownKey) =>
        guild is null
            ? LocMain.Text(unknownKey)
            : LocMain.NamedText("guilds_join_named", new() { ["name"] = guild.Name });

    public static string SizeOf(GuildModel guild, GuildsManager guilds) =>
        LocMain.NamedText("guilds_card_members", new() { ["count"] = MembersOf(guild, guilds) });

    /// <summary>"Ann and Ben play here"; empty without friends there.</summary>
    public static string FriendsOf(IReadOnlyList<UserModel> friends) =>
        friends switch
        {
            [] => "",
            [var one] => LocMain.Text("guilds_friends_one", one.DisplayName),
            [var one, var other] => LocMain.Text("guilds_friends_two", one.DisplayName, other.DisplayName),
            [var one, ..] => LocMain.Text("guilds_friends_more", one.DisplayName, friends.Count - 1),
        };

    public static string CountryOf(string? code) =>
        code is null or GuildsUtils.InternationalCountryCode
            ? LocMain.Text("guilds_create_guild_region_international")
            : LocUtils.GetCountryLocalizedDisplayName(code) ?? code;
}
