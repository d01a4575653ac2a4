using Brisko.Core.JsonUtil;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Hublet;

namespace Brisko.Plenk.Services.Guilds;

/// <summary>Hears of it by the real-time connection.</summary>
public sealed class HubletGuildsNotifier : GuildsNotifierBase
{
    private const string ServiceName = "guilds";

    private static readonly Dictionary<string, GuildNotificationType> Types = new()
    {
        ["inviteJoinGuild"] = GuildNotificationType.InvitationReceived,
        ["requestJoinGuild"] = GuildNotificationType.RequestReceived,
        ["refuseJoinGuild"] = GuildNotificationType.RequestRefused,
        ["joinGuild"] = GuildNotificationType.PlayerJoined,
        ["leaveGuild"] = GuildNotificationType.PlayerLeft,
        ["ejectFromGuild"] = GuildNotificationType.PlayerEjected,
        ["addGuildRole"] = GuildNotificationType.RoleAdded,
        ["removeGuildRole"] = GuildNotificationType.RoleRemoved,
        ["attributes"] = GuildNotificationType.AttributesChanged,
        ["extendedAttributes"] = GuildNotificationType.ExtendedAttributesChanged,
        ["guildMeta"] = GuildNotificationType.MetaAttributesChanged,
    };

    private readonly HubletClientBase _client;

    public HubletGuildsNotifier(HubletClientBase client)
    {
        _client = client;
        client.SetHandler(ServiceName, OnMessageReceived);
    }

    protected override void Dispose(bool disposing) => _client.RemoveHandler(ServiceName);

    private void OnMessageReceived(string text)
    {
        if (Json.Deserialize(text) is Dictionary<string, object?> told)
            ProcessGuildsCommand(told);
        else
            Log<HubletGuildsNotifier>.Error(
                "Ignoring Guilds message received that could not be parsed. The JSON could be malformed. Found JSON: {0}",
                text
            );
    }

    private void ProcessGuildsCommand(Dictionary<string, object?> told)
    {
        var name = CollectionsUtil.GetString(told, "type") ?? "";
        if (!Types.TryGetValue(name, out var type))
        {
            Log<HubletGuildsNotifier>.Warn("unexpected guilds notification type: {0}", name);
            return;
        }
        var settings = CollectionsUtil.GetDictionaryOrDefault(told, "settings");
        Notify(
            new GuildNotification(
                type,
                new GuildId(CollectionsUtil.GetLong(told, "guildId")),
                IdOf(told, told.ContainsKey("actor") ? "actor" : "playerId"),
                CollectionsUtil.GetLong(told, "timestamp")
            )
            {
                Sender = IdOf(told, "sender"),
                Role = CollectionsUtil.GetString(told, "role"),
                Member = CollectionsUtil.GetDictionary(told, "memberData") is { } member
                    ? GuildMemberView.Parse(member)
                    : null,
                Attributes = CollectionsUtil.GetDictionary(settings, "attributes") is { } attributes
                    ? GuildAttributes.Parse(attributes)
                    : null,
                Settings = settings,
            }
        );
    }

    private static Pid IdOf(Dictionary<string, object?> told, string key) =>
        CollectionsUtil.GetLong(told, key) is > 0 and var id ? new Pid(id) : default;
}
