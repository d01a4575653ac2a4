using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A player wants to tell others something. Who listens may refuse, or change the message.</summary>
internal sealed record MessageWritten(string Talk, IReadOnlyList<HqxId> Members, ConversationMessageResponse Message);
