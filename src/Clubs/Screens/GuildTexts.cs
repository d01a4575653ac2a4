namespace Lexaloo.Clubs;

/// <summary>How clubs are described.</summary>
public static class GuildTexts
{
    /// <summary>"12 / 30"</summary>
    public static string MembersOf(GuildModel guild, GuildsManager guilds) =>
        $"{guild.MemberCount} / {guilds.MaxMembersPerGuild(guild)}";

    /// <summary>The first line of the description.</summary>
    public static string MottoOf(GuildModel guild) => guild.Description.Split('\n')[0].Trim();

    public static string CountryOf(string? code) =>
        code is null or GuildsUtils.InternationalCountryCode
            ? LocMain.Text("guilds_create_guild_region_international")
            : LocUtils.GetCountryLocalizedDisplayName(code) ?? code;
}
