using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

/// <summary>The player sees another screen.</summary>
public sealed class DidNavigateEvent(NavigationRouteModel toRoute, NavigationRouteModel? fromRoute) : IEvent
{
    public NavigationRouteModel ToRoute => toRoute;

    public NavigationRouteModel? FromRoute => fromRoute;
}
