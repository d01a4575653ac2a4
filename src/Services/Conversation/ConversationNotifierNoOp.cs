namespace Brisko.Plenk.Services.Conversation;

/// <summary>For apps without a real-time connection.</summary>
public sealed class ConversationNotifierNoOp : ConversationNotifierBase
{
    protected override void Dispose(bool disposing) { }
}
