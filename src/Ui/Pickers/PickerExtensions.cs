namespace Lexaloo.Ui;

public static class PickerExtensions
{
    /// <param name="initialSelectedIndex">The place of what is chosen already.</param>
    /// <param name="resultHandler">
    /// Gets each text, with its place, at which the player comes to rest, and the last one again when he is done.
    /// </param>
    public static DialogController? ShowScrollSelector(
        this DialogManager dialogManager,
        IReadOnlyList<string> options,
        int initialSelectedIndex,
        Action<string?, int> resultHandler,
        bool enableHapticFeedback
    ) =>
        dialogManager.SpawnDialogWithData<ScrollSelectViewModel>(
            options,
            initialSelectedIndex,
            resultHandler,
            enableHapticFeedback
        );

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
