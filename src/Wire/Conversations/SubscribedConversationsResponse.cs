/*
 * Lists a player's conversations in short form, each with its subscribers, unread count and last
 * message in place of all messages.
 */
using Brisko.Core.Util;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>All conversations of a player.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class SubscribedConversationsResponse
{
    public List<SubscribedConversation>? Info { get; set; }

    /// <summary>
    /// The outer type's attribute doesn't reach nested types. Without its own, this one would
    /// follow the serializer's general settings for names and nulls.
    /// </summary>
    [JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
    public sealed class SubscribedConversation
    {
        public string? ConvId { get; set; }
        public double CreationTime { get; set; }
        public double ModifiedTime { get; set; }
        /// <summary>
        /// Null means that no count was sent, which isn't the same as 0.
        /// </summary>
        public int? UnreadMsgCount { get; set; }
        public List<Pid>? Subscribers { get; set; }
        public ConversationMessageResponse? LastMessage { get; set; }
    }
}
