using Brisko.EventBus.Interfaces;
using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>The player is about to be led to another screen. It may still come to nothing.</summary>
/// <param name="fromNavRoute">None at the first time.</param>
public sealed class WillNavigateEvent(
    NavigationRouteModel toNavRoute,
    NavigationRouteModel? fromNavRoute,
    bool willRootChange
) : IEvent
{
    public NavigationRouteModel ToNavRoute => toNavRoute;

    public NavigationRouteModel? FromNavRoute => fromNavRoute;

    public bool WillRootChange => willRootChange;

    public bool IsChangingToRoot(NavigationRoot root) => willRootChange && toNavRoute.Route.Root == root;

    public bool IsChangingFromRoot(NavigationRoot root) => willRootChange && fromNavRoute?.Route.Root == root;
}
