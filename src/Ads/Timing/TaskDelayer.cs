/*
 * Starts waiting on construction and calls the method once, unless Cancel came first. Cancel only
 * sets a flag, which is read after the full delay.
 */
using Brisko.Core.Tasks;

namespace Brisko.Ads.Engine;

/// <summary>Does something once, a little later.</summary>
internal sealed class TaskDelayer
{
    private bool _isOver;

    public TaskDelayer(double seconds, Action method) => Run(TimeSpan.FromSeconds(seconds), method);

    public void Cancel() => _isOver = true;

    private async void Run(TimeSpan delay, Action method)
    {
        await TaskUtil.Delay(delay);
        if (_isOver)
            return;
        _isOver = true;
        method();
    }
}
