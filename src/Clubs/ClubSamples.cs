/*
 * Signs in as a guest, creates a guild and starts to leave it. Each step is awaited before the
 * next, except the leaving itself.
 */
namespace Lexaloo.Clubs;

internal static class ClubSamples
{
    [Sample]
    public static async Task Leave(ModelRoot root)
    {
        await root.GuildsUIManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.UserManager.WhenCurrentUser;
        await root.GuildsManager.CreateGuildAsync("Anteaters", "", GuildInviteStatus.Open, "bee", "ZZ");
        _ = root.GuildsUIManager.LeaveCurrentGuild();
    }
}
