using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>Shows the screens of one part of the app.</summary>
public interface INavigationRouter
{
    NavigationRoot NavigationRoot { get; }

    bool ValidateRoute(NavigationRouteModel route);

    /// <returns>Whether the screen is shown.</returns>
    Task<bool> NavigateTo(NavigationRouteModel route);
}
