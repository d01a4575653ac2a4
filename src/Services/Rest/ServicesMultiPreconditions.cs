using Brisko.Core.ErrorHandling;

namespace Brisko.Plenk.Services.Common;

/// <summary>The checks of <see cref="ServicesPreconditions"/> beside others, for whoever tells all that is wrong at once.</summary>
public static class ServicesMultiPreconditions
{
    public static PreconditionsResult HasUserAuth(this ref MultiPreconditions checks, ServiceClientBase? client) =>
        checks.CheckForFailure(ServicesPreconditions.HasUserAuth(client));

    public static PreconditionsResult HasInternalAuth(this ref MultiPreconditions checks, ServiceClientBase? client) =>
        checks.CheckForFailure(ServicesPreconditions.HasInternalAuth(client));

    public static PreconditionsResult HasUserOrInternalAuth(
        this ref MultiPreconditions checks,
        ServiceClientBase? client
    ) => checks.CheckForFailure(ServicesPreconditions.HasUserOrInternalAuth(client));

    public static PreconditionsResult HasUserOrInternalAuth<TId>(
        this ref MultiPreconditions checks,
        ServiceClientBase? client,
        TId? id
    )
        where TId : struct => checks.CheckForFailure(ServicesPreconditions.HasUserOrInternalAuth(client, id));
}
