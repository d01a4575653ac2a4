using Brisko.Plenk.Services.Guilds;

namespace Lexaloo.Clubs;

// What players read when the back end doesn't do what they want with a club.
public sealed partial class GuildsUIManager
{
    /// <summary>Says the reason. Whoever isn't in his club any more is told that by itself, and nothing else.</summary>
    public DialogController? TellRefusal(GuildErrorException refusal)
    {
        Log<GuildsUIManager>.Warn("A club didn't change: {0}", refusal.Message);
        if (refusal.GuildError is GuildError.GuildIsFull or GuildError.GuildNotFound or GuildError.GuildIsInactive)
            RefreshRecommendations().DoNotAwait(Log<GuildsUIManager>.Instance);
        return refusal.GuildError switch
        {
            GuildError.GuildIsFull => _dialogs.SpawnStandardDialog("ClubsFullDialog"),
            GuildError.GuildNotFound or GuildError.GuildIsInactive => _dialogs.SpawnStandardDialog("ClubsGoneDialog"),
            GuildError.PlayerNotInGuild => null,
            // Where others could be joined or founded, he sees the one that has taken him.
            GuildError.PlayerInAnotherGuild when _guilds.IsInGuild => null,
            GuildError.Internal or GuildError.PlayerInAnotherGuild => _dialogs.SpawnFailureDialog(
                _guilds.WhenMembershipKnown
            ),
            // The leader has changed that meanwhile.
            GuildError.PermissionDenied => _dialogs.SpawnStandardDialog("ClubsNoRightDialog"),
            GuildError.GuildMemberNotFound => _dialogs.SpawnStandardDialog("ClubsMemberGoneDialog"),
            _ => _dialogs.SpawnStandardErrorDialog(),
        };
    }
}
