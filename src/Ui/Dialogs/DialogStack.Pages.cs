using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lightbox;

namespace Lexaloo.Ui;

// How pages follow each other.
public sealed partial class DialogStack
{
    /// <summary>A page that shows more while it comes can be touched meanwhile.</summary>
    private static readonly TimeSpan LongestWay = TimeSpan.FromSeconds(0.4);

    /// <summary>How many pages come or go.</summary>
    private int _ways;

    /// <summary>The player is on his way until then, and touches nothing.</summary>
    internal void TakeNoTapsUntil(Task end)
    {
        Wait().DoNotAwait(Log<DialogStack>.Instance);

        async Task Wait()
        {
            _ways++;
            IgnoreTaps();
            await Task.WhenAny(end, TaskUtil.Delay(LongestWay));
            _ways--;
            IgnoreTaps();
        }
    }

    private void IgnoreTaps()
    {
        if (!_isOver)
            Touches.Ignore<DialogStack>(_ways > 0);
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
        await whenNextIsThere();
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
