namespace Lexaloo.Ui;

/// <param name="Dialog">None for a hint, or for several dialogs one after the other.</param>
public sealed record ShownPopup(DialogController? Dialog = null);
