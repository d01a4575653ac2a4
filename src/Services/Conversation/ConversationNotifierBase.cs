namespace Brisko.Plenk.Services.Conversation;

/// <summary>Tells at once what happens in the conversations of the player.</summary>
public abstract class ConversationNotifierBase : IDisposable
{
    public event EventHandler<ConversationNotification>? Notified;

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected abstract void Dispose(bool disposing);

    protected void Notify(ConversationNotification notification) => Notified?.Invoke(this, notification);
}
