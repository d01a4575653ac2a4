namespace Lexaloo.Ui;

/// <param name="Dialog">None for a hint, or for several dialogs one after the other.</param>
/// <param name="WhenMissed">It may come once more, as the player has had no time to read it.</param>
public sealed record ShownPopup(DialogController? Dialog = null, Action? WhenMissed = null);
