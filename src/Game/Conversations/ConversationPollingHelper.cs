/*
 * Runs at most one polling loop, started by the constructor or a change of the line, which ends by
 * itself once the line is up or the helper is disposed.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.ObservableFramework;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Game;

/// <summary>Fetches again and again while the real-time connection is down, until it is disposed.</summary>
public sealed class ConversationPollingHelper : IDisposable
{
    private readonly IReadOnlyObservable<bool>? _line;
    private readonly TimeSpan _interval;
    private readonly Func<Task> _fetch;
    private Task _polling = Task.CompletedTask;
    private bool _isOver;

    /// <param name="line">Whether the connection is up; none where there never is one.</param>
    public ConversationPollingHelper(IReadOnlyObservable<bool>? line, TimeSpan interval, Func<Task> fetch)
    {
        (_line, _interval, _fetch) = (line, interval, fetch);
        _line?.Changed += OnLineChanged;
        OnLineChanged(this, EventArgs.Empty);
    }

    /// <summary>
    /// Without a line the value is null, which isn't true, so polling goes on until disposal.
    /// </summary>
    private bool IsNeeded => !_isOver && _line?.Value != true;

    public void Dispose()
    {
        _isOver = true;
        _line?.Changed -= OnLineChanged;
    }

    private void OnLineChanged(object? sender, EventArgs? e)
    {
        // A loop still in its delay when the line drops again simply goes on.
        if (!IsNeeded || !_polling.IsCompleted)
            return;
        _polling = Poll();
        _polling.DoNotAwait(Log<ConversationPollingHelper>.Instance);
    }

    private async Task Poll()
    {
        while (IsNeeded)
        {
            await TaskUtil.Delay(_interval);
            // The line may have come back during the delay.
            if (IsNeeded)
                await _fetch();
        }
    }
}
