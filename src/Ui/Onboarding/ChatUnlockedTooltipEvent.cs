using Lexaloo.Common.Events;

namespace Lexaloo.Ui;

/// <summary>Asks the board to point at the chat.</summary>
public sealed class ChatUnlockedTooltipEvent : SingletonEvent<ChatUnlockedTooltipEvent>;
