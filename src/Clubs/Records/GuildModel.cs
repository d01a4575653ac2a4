using Brisko.Core.Util;
using Lexaloo.Common.Enumerations;

namespace Lexaloo.Clubs;

/// <summary>What the app knows of a club. <see cref="GuildsManager"/> has one for each, and tells it what is new.</summary>
public sealed class GuildModel(GuildId guildId)
{
    private readonly Dictionary<Pid, GuildMemberModel> _members = [];

    public GuildId GuildId { get; } = guildId;
    public string Name { get; private set; } = "";

    /// <summary>The first line stands in lists.</summary>
    public string Description { get; private set; } = "";
    public GuildInviteStatus InviteStatus { get; private set; }
    public string CountryCode { get; private set; } = GuildsUtils.InternationalCountryCode;
    public int Level { get; private set; }
    public int AdditionalMaxMembers { get; private set; }
    public GuildMetaData Meta { get; } = new();

    /// <summary>False while only single changes have come.</summary>
    public bool HasUpdatedData { get; private set; }

    public string? GuildIcon => Meta.GuildProfile?.GuildIcon;

    /// <summary>None before the whole club was fetched.</summary>
    public IReadOnlyCollection<GuildMemberModel> Members => _members.Values;

    /// <summary>What was heard last, from lists also of clubs whose members have changed since they were fetched.</summary>
    public int MemberCount { get; private set; }

    public GuildMemberModel? GuildCreator =>
        _members.Values.FirstOrDefault(static member => member.Roles.Contains(GuildRole.Creator));

    public GuildMemberModel? FindMember(Pid player) => _members.GetValueOrDefault(player);

    /// <summary>The whole club: who isn't told is no member any more.</summary>
    internal void Update(GuildFullData data)
    {
        _members.Clear();
        foreach (var member in data.Members?.Members ?? [])
            Take(member);
        Update(data.Guild!);
        TellMembers();
    }

    /// <summary>A club without its members.</summary>
    internal void Update(GuildData data)
    {
        HasUpdatedData = true;
        CountryCode = data.ExtendedAttributes?.CountryCode ?? CountryCode;
        if (data.Meta is { } meta)
            Update(meta);
        Update(data.Attributes ?? new());
    }

    /// <summary>What is missing stays.</summary>
    internal void Update(GuildAttributesData looks)
    {
        Name = looks.Name ?? Name;
        Description = looks.Description ?? Description;
        InviteStatus = looks.InviteStatus.ValidOrDefault(InviteStatus);
        Level = looks.Level ?? Level;
        AdditionalMaxMembers = looks.AdditionalMaxMembers ?? AdditionalMaxMembers;
        MemberCount = looks.MemberCount ?? MemberCount;
        GameEventBus.Instance.Dispatch(new GuildModifiedEvent(GuildId));
    }

    internal void Update(GuildExtendedAttributesData more) => CountryCode = more.CountryCode ?? CountryCode;

    internal void Update(GuildMetaData meta)
    {
        Meta.Update(meta);
        GameEventBus.Instance.Dispatch(new GuildMetaUpdatedEvent(GuildId));
    }

    internal void Update(GuildMemberData member)
    {
        Take(member);
        TellMembers();
    }

    internal void RemoveMember(Pid player)
    {
        if (_members.Remove(player))
            TellMembers();
    }

    private void Take(GuildMemberData member)
    {
        var model = new GuildMemberModel(member.PlayerId, member.JoinDate);
        model.Roles.UnionWith((member.Roles ?? []).EnumerateValidEntries());
        _members[member.PlayerId] = model;
    }

    private void TellMembers()
    {
        var before = MemberCount;
        MemberCount = _members.Count;
        GameEventBus.Instance.Dispatch(new GuildMemberListUpdatedEvent(GuildId));
        // Lists of clubs and their pages show how many there are, and not who.
        if (MemberCount != before)
            GameEventBus.Instance.Dispatch(new GuildModifiedEvent(GuildId));
    }
}
