namespace Lexaloo.Ui;

public static class LoadingPageExtensions
{
    public static DialogController? ShowLoadingPage(
        this DialogManager dialogManager,
        bool animateSpinner = true,
        bool showText = true
    ) => dialogManager.SpawnDialogWithData<LoadingPageViewModel>(animateSpinner, showText);

    /// <summary>Shows the loading page until this is disposed.</summary>
    public static DialogScope LoadingPageScope(
        this DialogManager dialogManager,
        bool animateSpinner = true,
        bool showText = true
    ) => new(dialogManager.ShowLoadingPage(animateSpinner, showText));

    /// <summary>Shows the loading page until the task has ended, however it ends. For what is there already none comes.</summary>
    public static async Task<T> WrapWithLoadingPage<T>(this Task<T> task, DialogManager dialogManager)
    {
        using DialogScope? page = task.IsCompleted ? null : dialogManager.LoadingPageScope();
        return await task;
    }

    /// <inheritdoc cref="WrapWithLoadingPage{T}"/>
    public static async Task WrapWithLoadingPage(this Task task, DialogManager dialogManager)
    {
        using DialogScope? page = task.IsCompleted ? null : dialogManager.LoadingPageScope();
        await task;
    }
}
