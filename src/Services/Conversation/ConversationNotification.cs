using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Conversation;

/// <param name="Type">What happened, as "message", "invite" or "blockUsers".</param>
/// <param name="Sender">Whose doing it was; 0 when nobody says so.</param>
/// <param name="Data">All that is told, by the keys of the service.</param>
public sealed record ConversationNotification(
    string Type,
    string ConversationId,
    Pid Sender,
    DateTime Time,
    IReadOnlyDictionary<string, object?> Data
);
