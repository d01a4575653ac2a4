using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <param name="Country">"ZZ" for none.</param>
/// <param name="Row">The row of a club that practice partners keep; none for one that a person has founded.</param>
internal sealed record Club(
    GuildId Id,
    string Name,
    string Description,
    string Shield,
    string Country,
    GuildInviteStatus Door,
    int MemberCount,
    string? Row
)
{
    /// <summary>Clubs don't grow beyond it, but the clients' limits go by it.</summary>
    private const int Level = 1;

    public bool IsFull(Call call) => MemberCount >= MostMembers(call);

    /// <summary>Whether who asks may know who is in it. A secret one tells only its members and those whom it invites.</summary>
    public bool ShowsMembers(Call call) =>
        Door != GuildInviteStatus.Secret
        || Clubs.FindMember(call, Id, call.Player) is not null
        || ClubWaiting.IsInvited(call, Id, call.Player);

    /// <summary>As everybody sees it. Features add what they know of it.</summary>
    public GuildData ToData(Call call)
    {
        var meta = new GuildMetaData { GuildProfile = new() { GuildIcon = Shield } };
        call.Tell(new ClubShown(Id, meta));
        return new()
        {
            GuildId = Id,
            Attributes = new()
            {
                Name = Name,
                Description = DescriptionFor(call),
                InviteStatus = Door.WrapStringEnum(),
                MemberCount = MemberCount,
                AdditionalMaxMembers = 0,
                Level = Level,
            },
            ExtendedAttributes = new() { CountryCode = Country },
            Meta = meta,
        };
    }

    /// <summary>What who isn't invited may know of a secret one.</summary>
    public GuildData ToStrangers() =>
        new()
        {
            GuildId = Id,
            Attributes = new() { Name = Name, InviteStatus = Door.WrapStringEnum() },
            Meta = new() { GuildProfile = new() { GuildIcon = Shield } },
        };

    private static int MostMembers(Call call) =>
        call.Options.Content.Settings.TryGetValue("ClubsMaxMembersPerLevel", out var levels)
        && Newtonsoft
            .Json.JsonConvert.DeserializeObject<Dictionary<string, int>>(levels)!
            .TryGetValue($"{Level}", out var most)
            ? most
            : Clubs.UsualMembers;

    /// <summary>Partners say it in the language of who asks, until a person who leads their club writes something else.</summary>
    public string DescriptionFor(Call call) =>
        Row is not null && Description == "" ? call.Text($"club_{Row}") : Description;
}
