using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.ObservableFramework;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lightbox;

namespace Lexaloo.Ui;

// How pages follow each other.
public sealed partial class DialogStack
{
    /// <summary>A page that shows more while it comes can be touched meanwhile.</summary>
    private static readonly TimeSpan LongestWay = TimeSpan.FromSeconds(0.4);

    private readonly Observable<int> _ways = new(0);

    /// <summary>How many pages come or go. Until the player has arrived, he touches nothing.</summary>
    public IReadOnlyObservable<int> Ways => _ways;

    /// <summary>The player is on his way until then.</summary>
    internal void TakeNoTapsUntil(Task end)
    {
        Wait().DoNotAwait(Log<DialogStack>.Instance);

        async Task Wait()
        {
            _ways.Value++;
            await Task.WhenAny(end, TaskUtil.Delay(LongestWay));
            _ways.Value--;
        }
    }

    /// <summary>
    /// A page has closed for all who wait for that as soon as it was left: what they open next finds it still there. It goes
    /// behind the next one, or over what lies below.
    /// </summary>
    private async Task LeavePage(DialogBase page)
    {
        await Task.Yield();
        if (page.IsAlive())
            page.DialogState.Value = DialogLifecycle.Closed;
        while (isNextLoading())
            await Task.Yield();
        if (!page.IsAlive())
            return;
        if (AllDialogs.TakeWhile(dialog => dialog != page).FirstOrDefault(IsNext) is { } next)
        {
            await next.DialogState.WhenValueIsAsync(static state => state > DialogLifecycle.AnimatingIn);
            EndLeave(page);
            return;
        }
        var gone = new TaskCompletionSource();
        page.Gone += gone.SetResult;
        Hide(page);
        await gone.Task;
    }

    private bool IsNext(DialogBase dialog) => dialog.IsPage && IsStaying(dialog);
}
