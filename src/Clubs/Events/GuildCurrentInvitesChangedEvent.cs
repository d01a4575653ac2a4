namespace Lexaloo.Clubs;

/// <summary>The player has other invitations than before.</summary>
public sealed class GuildCurrentInvitesChangedEvent : SingletonEvent<GuildCurrentInvitesChangedEvent>;
