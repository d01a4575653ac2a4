/*
 * Holds a reader for each topic that the back end may send, and turns its JSON into an event. Add
 * wraps the record type and the event factory in an action on the text;
 * HubletMessageHandlerLexaloo hands these actions to the client, and also calls Announce directly
 * for lines without a topic here.
 */
using System.Collections.Concurrent;
using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;
using Lexaloo.Common.Json;
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>What the back end tells by itself, and the events that it becomes. Each feature adds its own topics.</summary>
public static class HubletTopics
{
    private static readonly ConcurrentDictionary<string, Action<string>> Topics = [];

    internal static IReadOnlyDictionary<string, Action<string>> All => Topics;

    /// <summary>
    /// Adding a topic again replaces its earlier reader.
    /// </summary>
    public static void Add<TRecord, TEvent>(string topic, Func<TRecord, TEvent> happened)
        where TEvent : class, IEvent => Topics[topic] = message => Announce(message, happened);

    internal static void Announce<TRecord, TEvent>(string message, Func<TRecord, TEvent> happened)
        where TEvent : class, IEvent
    {
        TRecord? record;
        try
        {
            record = LexaJsonSerializer.ReadResponse<TRecord>(message);
        }
        catch (JsonException e)
        {
            Log<HubletMessageHandlerLexaloo>.Error(e, "{0} can't be read", typeof(TRecord).Name);
            return;
        }
        // JSON that says just null can be read without an exception and still give no record. The
        // event is made outside the try, so a JsonException from there is not logged as an
        // unreadable message.
        if (record is null)
            Log<HubletMessageHandlerLexaloo>.Error("There is no {0} in {1}", typeof(TRecord).Name, message);
        else
            GameEventBus.Instance.Dispatch(happened(record));
    }
}
