namespace Lexaloo.App;

/// <summary>The part of the app that a route belongs to.</summary>
public enum NavigationRoot
{
    None = 0,
    Login = 1,
    App = 2,
    Gameboard = 3,
}
