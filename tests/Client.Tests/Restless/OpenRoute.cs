/*
 * Reports a breach when navigation rests on a dialog's route, but no dialog in the stack has the
 * id that the route names. Before login there is none.
 */
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>The screen to which the way back belongs is open.</summary>
internal sealed class OpenRoute(RestlessGuest guest) : IPromise
{
    public int Patience => 3;

    public string? FindBreach() =>
        guest.Root is { NavigationManager: { IsNavigating.Value: false, CurrentRoute.Value: { } route } } root
        && route.IsDialogNavigationRoute
        && root.DialogManager.DialogStack.AllDialogs.All(dialog => dialog.TemplateData?.Id != route.Route.DialogId)
            ? $"He is at {route.RouteName}, which isn't open."
            : null;
}
