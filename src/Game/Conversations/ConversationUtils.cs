using System.Globalization;
using Brisko.Core.Util;

namespace Lexaloo.Game;

/// <summary>What the id of a conversation tells.</summary>
public static class ConversationUtils
{
    private const char PvpConversationIdSeparator = ':';

    /// <summary>Both players have the same.</summary>
    public static string GetConversationId(Pid one, Pid other) =>
        string.Create(
            CultureInfo.InvariantCulture,
            $"{Math.Min(one.Value, other.Value)}{PvpConversationIdSeparator}{Math.Max(one.Value, other.Value)}"
        );

    /// <summary>The one who isn't the player; none in a conversation of another kind.</summary>
    public static Pid? GetPartner(string conversationId, Pid player) =>
        conversationId.Split(PvpConversationIdSeparator) is [var one, var other]
        && long.TryParse(one, NumberStyles.None, CultureInfo.InvariantCulture, out var first)
        && long.TryParse(other, NumberStyles.None, CultureInfo.InvariantCulture, out var second)
        && first != second
        && (first == player.Value || second == player.Value)
            ? new Pid(first == player.Value ? second : first)
            : null;
}
