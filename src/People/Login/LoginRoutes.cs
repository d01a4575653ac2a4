/*
 * Bundles the routes of one login, so that the code that navigates needn't know where the login
 * began. From picks one of three fixed sets by the navigation root, and each set ends in the route
 * that going back leads to.
 */
namespace Lexaloo.People;

/// <summary>The screens of a login, which lead back to where it began.</summary>
internal sealed record LoginRoutes(
    NavigationRoute Email,
    NavigationRoute Code,
    NavigationRoute Password,
    NavigationRoute Back
)
{
    private static readonly LoginRoutes AtTitle = new(
        NavigationRoute.LoginEmail,
        NavigationRoute.LoginPromptAuthCode,
        NavigationRoute.LoginEmailPassword,
        NavigationRoute.Login
    );

    private static readonly LoginRoutes InApp = new(
        NavigationRoute.LoginEmailGuestAuth,
        NavigationRoute.LoginPromptAuthCodeGuestAuth,
        NavigationRoute.LoginEmailPasswordGuestAuth,
        NavigationRoute.Games
    );

    private static readonly LoginRoutes AtBoard = new(
        NavigationRoute.LoginEmailGuestAuthGameboard,
        NavigationRoute.LoginPromptAuthCodeGuestAuthGameboard,
        NavigationRoute.LoginEmailPasswordGuestAuthGameboard,
        NavigationRoute.Chat
    );

    /// <summary>
    /// Any root other than Login and App gets the routes of the board, a newly added one included.
    /// </summary>
    public static LoginRoutes From(NavigationRoot root) =>
        root switch
        {
            NavigationRoot.Login => AtTitle,
            NavigationRoot.App => InApp,
            _ => AtBoard,
        };
}
