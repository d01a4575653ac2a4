using Brisko.Core.ErrorHandling;

namespace Brisko.Plenk.Services.Common;

/// <summary>
/// Whether the client can speak for somebody, which services check before they ask anything. A player speaks for
/// himself; the app must say for whom it does.
/// </summary>
public static class ServicesPreconditions
{
    public static PreconditionsResult HasUserAuth(ServiceClientBase? client) =>
        Preconditions.True(client is { HasUserAuth: true }, "serviceClient has user auth.");

    public static PreconditionsResult HasInternalAuth(ServiceClientBase? client) =>
        Preconditions.True(client is { HasInternalAuth: true }, "serviceClient has internal auth.");

    public static PreconditionsResult HasUserOrInternalAuth(ServiceClientBase? client)
    {
        var isPresent = Preconditions.NotNull(client, "serviceClient");
        return isPresent
            ? Preconditions.True(
                client!.HasUserAuth || client.HasInternalAuth,
                "serviceClient has user or internal auth."
            )
            : isPresent;
    }

    /// <param name="id">The player or account for whom the app speaks.</param>
    public static PreconditionsResult HasUserOrInternalAuth<TId>(ServiceClientBase? client, TId? id)
        where TId : struct
    {
        var hasAuth = HasUserOrInternalAuth(client);
        if (!hasAuth)
            return hasAuth;
        return client!.HasUserAuth ? Preconditions.NullStruct(id) : Preconditions.NotNullStruct(id);
    }
}
