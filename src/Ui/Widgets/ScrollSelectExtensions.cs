namespace Lexaloo.Ui;

public static class ScrollSelectExtensions
{
    /// <param name="selected">The place of what is chosen already; -1 for nothing.</param>
    /// <param name="resultHandler">Gets the place of what the player chooses.</param>
    public static DialogController? ShowScrollSelector(
        this DialogManager dialogs,
        IReadOnlyList<string> options,
        int selected,
        Action<int> resultHandler
    ) => dialogs.SpawnDialogWithData<ScrollSelectViewModel>(options, selected, resultHandler);
}
