using Brisko.EventBus.Interfaces;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Game;

/// <summary>The back end has something to tell the player, wherever he looks.</summary>
public sealed record PushReceivedHubletEvent(JObject Payload) : IEvent;
