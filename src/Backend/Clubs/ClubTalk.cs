using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>That of a club, in which all members take part.</summary>
internal sealed class ClubTalk : TalkKind
{
    public override bool Is(string id) => GuildTalk.GuildOf(id) is not null;

    public override IReadOnlyList<HqxId> MembersOf(Call call, string id) =>
        [.. Clubs.MembersOf(call, GuildTalk.GuildOf(id)!.Value).Select(static member => member.Player)];
}
