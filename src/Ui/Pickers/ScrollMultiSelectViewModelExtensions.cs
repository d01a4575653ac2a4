namespace Lexaloo.Ui;

public static class ScrollMultiSelectViewModelExtensions
{
    /// <param name="resultHandler">Gets what is chosen when the player is done, in the order of the options.</param>
    public static DialogController? ShowScrollMultiSelector(
        this DialogManager dialogManager,
        IReadOnlyList<string> options,
        IReadOnlyList<string> initialSelectedOptions,
        Action<IReadOnlyList<string>> resultHandler,
        bool enableHapticFeedback
    ) =>
        dialogManager.SpawnDialogWithData<ScrollMultiSelectViewModel>(
            options,
            initialSelectedOptions,
            resultHandler,
            enableHapticFeedback
        );
}
