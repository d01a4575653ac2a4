/*
 * Tells which kind of change a GuildNotification reports; the values count up from zero.
 */
namespace Brisko.Plenk.Services.Guilds;

public enum GuildNotificationType
{
    InvitationReceived,
    RequestReceived,
    RequestRefused,
    PlayerJoined,
    PlayerLeft,
    PlayerEjected,
    RoleAdded,
    RoleRemoved,
    AttributesChanged,
    ExtendedAttributesChanged,
    MetaAttributesChanged,
}
