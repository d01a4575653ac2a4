namespace Lexaloo.Ui;

/// <summary>Where the player is. It may be known long after that has gone, and holds nothing of it.</summary>
/// <param name="Dialogs">
/// Lie over the screen, the top one first. A screen that is opened again is the same place, any other dialog is another one.
/// </param>
/// <param name="Screen">A board is the same place only until he leaves it.</param>
internal readonly record struct Place(object[] Dialogs, object? Screen)
{
    /// <summary>Nothing lies there that didn't then. He may have gone back a step.</summary>
    public bool IsWithin(Place earlier) => Dialogs.Length == 0 || earlier.Dialogs.Contains(Dialogs[0]);

    public bool HasSameScreen(Place other) => Equals(Screen, other.Screen);
}
