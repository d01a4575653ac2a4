namespace Lexaloo.Ui;

/// <summary>Where the player is.</summary>
/// <param name="Dialogs">
/// Lie over the screen, the top one first. A screen that is opened again is the same place, any other dialog is another one.
/// </param>
internal readonly record struct Place(object[] Dialogs, NavigationRouteModel? Visit)
{
    /// <summary>Among his games, with nothing open.</summary>
    public bool IsAtGames => Dialogs.Length == 0 && Visit?.IsToGames != false;

    /// <summary>Nothing lies there that didn't then. He may have gone back a step.</summary>
    public bool IsWithin(Place earlier) => Dialogs.Length == 0 || earlier.Dialogs.Contains(Dialogs[0]);

    /// <summary>A board is the same place only until he leaves it.</summary>
    public bool HasSameScreen(Place other) =>
        Visit == other.Visit
        || Visit?.RouteName == other.Visit?.RouteName && !NavigationManager.IsRouteGameboard(Visit);
}
