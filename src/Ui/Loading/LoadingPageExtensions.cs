namespace Lexaloo.Ui;

public static class LoadingPageExtensions
{
    /// <summary>
    /// The player waits for it, however it ends. Changes at the back end that a tap sets off need none of this, but for what
    /// is fetched with them.
    /// </summary>
    public static async Task<T> WrapWithLoadingPage<T>(this Task<T> task, DialogManager dialogs)
    {
        await ((Task)task).WrapWithLoadingPage(dialogs);
        return await task;
    }

    /// <inheritdoc cref="WrapWithLoadingPage{T}"/>
    public static async Task WrapWithLoadingPage(this Task task, DialogManager dialogs)
    {
        using PlayerWait? wait = task.IsCompleted ? null : dialogs.Waits.Begin();
        await task;
    }
}
