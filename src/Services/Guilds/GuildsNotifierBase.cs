namespace Brisko.Plenk.Services.Guilds;

/// <summary>Tells at once what happens in the player's guild, and who invites him into another.</summary>
public abstract class GuildsNotifierBase : IDisposable
{
    public event EventHandler<GuildNotification>? Notified;

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected abstract void Dispose(bool disposing);

    protected void Notify(GuildNotification notification) => Notified?.Invoke(this, notification);
}
