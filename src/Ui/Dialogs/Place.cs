namespace Lexaloo.Ui;

/// <summary>Where the player is.</summary>
/// <param name="Dialog">Lies over the screen. A screen that is opened again is the same place, any other dialog is another one.</param>
internal readonly record struct Place(object? Dialog, NavigationRouteModel? Visit)
{
    /// <summary>Among his games, with nothing open.</summary>
    public bool IsAtGames => Dialog is null && (Visit is null || Visit.IsToGames);

    /// <summary>A board is the same place only until he leaves it.</summary>
    public bool HasSameScreen(Place other) =>
        Visit == other.Visit
        || Visit?.RouteName == other.Visit?.RouteName && !NavigationManager.IsRouteGameboard(Visit);
}
