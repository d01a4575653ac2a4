/*
 * Carries a link from its parameters to the place that it names. Process reads it, lets
 * FindHandlerId choose a row and FindHandler wait for the manager behind it, and passes both on to
 * ExecuteDeepLinkViaHandler. A link without a handler may still be a page from a mail or belong to
 * the web store. _wish holds the link that is being followed, so that a repeat is dropped and a
 * different link takes its place.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Lexaloo.App;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Newtonsoft.Json;

namespace Lexaloo.Game;

// From what a link says to the place where it leads.
public sealed partial class DeepLinkManager
{
    /// <summary>Nobody sees at once that a link is followed, and many click twice.</summary>
    private static readonly TimeSpan DoubleClick = TimeSpan.FromSeconds(1);

    /// <summary>
    /// Null when no link is followed and the last one is at least a second old.
    /// </summary>
    private Wish? _wish;

    // However it ends, the start of the game has waited for it long enough.
    private async Task Process(
        DeepLinkParameters parameters,
        Func<Task<(DeepLinkParameters, Dictionary<string, string?>)>> read
    )
    {
        var isHandled = false;
        try
        {
            (parameters, var query) = await read();
            // A row whose manager never registers ends in the else branch, just like no row at
            // all.
            if (FindHandlerId(query) is { } id && await FindHandler(id) is { } handler)
            {
                await ExecuteDeepLinkViaHandler(handler, parameters);
                isHandled = true;
            }
            else
            {
                isHandled = HandleLinkWithNoHandler(parameters.Link);
            }
        }
        catch (Exception e)
        {
            Log<DeepLinkManager>.Error(e, "The link {0} failed", parameters.Link);
        }
        if (isHandled)
            DeepLinkTaxonomy.TrackDeepLink(parameters);
        else
            Log<DeepLinkManager>.Error("Unrecognized deep link {0}", parameters.Link);
        _isLaunchActivityComplete.Value = true;
    }

    /// <summary>The row that says most about the link wins: a value, then a parameter with any value, then none.</summary>
    private DeepLinkHandler? FindHandlerId(Dictionary<string, string?> query) =>
        (
            from row in _protoDatabase.GetDataByType<ProtoDeepLink>().Values
            where row.Action == query.GetValueOrDefault("lx_action")
            let value = query.GetValueOrDefault(row.TargetParameterName ?? "")
            let rank = string.IsNullOrEmpty(row.TargetParameterName) ? 1
            : value is null ? 0
            : string.IsNullOrEmpty(row.TargetParameterValue) ? 2
            : row.TargetParameterValue == value ? 3
            : 0
            where rank > 0
            orderby rank descending
            select (DeepLinkHandler?)row.DeepLinkHandler
        ).FirstOrDefault();

    /// <summary>While the game starts, one may still come.</summary>
    private async Task<IDeepLinkHandler?> FindHandler(DeepLinkHandler id)
    {
        // The end of the launch stops the wait, so a handler that never comes gives null.
        while (!_handlers.ContainsKey(id) && !_isLaunchActivityComplete.Value)
        {
            var count = _registrations.Value;
            // A registration of any id wakes the loop, which then looks again for its own.
            await Task.WhenAny(_registrations.WhenCounterReached(count + 1), WhenLaunchDeeplinkHandled);
        }
        return _handlers.GetValueOrDefault(id);
    }

    private async Task ExecuteDeepLinkViaHandler(IDeepLinkHandler handler, DeepLinkParameters parameters)
    {
        // The parameters as text are what makes two links the same.
        var wish = new Wish(JsonConvert.SerializeObject(parameters));
        // Returns before the try, so a repeat neither disturbs the first one nor makes the helpers
        // clean up.
        if (wish.Link == _wish?.Link)
            return;
        // Runs from the start of the work, not its end: a link done in 0.3 seconds is remembered
        // for 0.7 more, one that took 3 seconds no longer.
        var doubleClick = TaskUtil.Delay(DoubleClick);
        // Stops an earlier link that still waits. One that has passed the check below runs on.
        _wish?.Replace();
        _wish = wish;
        try
        {
            // Not awaited yet, so that the helpers can wait alongside the preparation and see when
            // it ends.
            var ready = Prepare(handler, parameters);
            // The player may ask for something else meanwhile.
            var end = Task.WhenAny(ready, wish.WhenReplaced);
            // Any helper can call the link off with false; the finally block still runs.
            foreach (var helper in _helpers)
                if (!await helper.WaitForDeepLink(parameters, end))
                    return;
            await end;
            if (wish.WhenReplaced.IsCompleted)
                return;
            // WhenAny doesn't throw when the preparation fails. This does, and Process logs it.
            await ready;
            // At a start the login ends what was begun before it.
            using var deed = BeginDeed?.Invoke();
            // Asked only now, when the handler is initialized and knows what the link is about.
            var goal = handler.GoalOf(parameters);
            foreach (var helper in _helpers)
                if (!await helper.MakeWay(parameters, goal))
                    return;
            await handler.ExecuteDeepLink(parameters);
        }
        finally
        {
            // Popups, for one, wait for this.
            foreach (var helper in _helpers)
                await PostProcess(helper, parameters);
            // Not awaited, so that Process needn't sit out the rest of the second.
            Forget(wish, doubleClick).DoNotAwait(Log<DeepLinkManager>.Instance);
        }
    }

    private async Task Forget(Wish wish, Task doubleClick)
    {
        await doubleClick;
        // A newer link may have taken the place meanwhile, and must not be forgotten with the old
        // one.
        if (wish == _wish)
            _wish = null;
    }

    private async Task Prepare(IDeepLinkHandler handler, DeepLinkParameters parameters)
    {
        // Helpers take their turns in order of registration, and all of them come before the
        // handler.
        foreach (var helper in _helpers)
            await helper.PrepareForDeepLinkExecution(parameters);
        await handler.WhenInitialized;
        await handler.WhenKnown(parameters);
    }

    private static async Task PostProcess(IDeepLinkHelper helper, DeepLinkParameters parameters)
    {
        // Called from a finally block: an exception here would hide the one from the link and keep
        // the remaining helpers from their turn.
        try
        {
            await helper.PostProcessDeepLink(parameters);
        }
        catch (Exception e)
        {
            Log<DeepLinkManager>.Error(e, "{0} failed after a link", helper.GetType().Name);
        }
    }

    private bool HandleLinkWithNoHandler(string? link)
    {
        // A page from a mail never reaches the store. Without a platform it counts as not handled.
        if (PageOf(link) is { } page && DeepLinkDomains.IsOf(page, Domains.Mail))
            return _platform?.OpenOutside(page) == true;
        return link is not null && _webStore() is { } store && store.IsQstoreLink(link) && store.HandleDeepLink(link);
    }

    /// <summary>The link that is followed.</summary>
    private sealed class Wish(string link)
    {
        private readonly TaskCompletionSource _replaced = new();

        public string Link => link;

        public Task WhenReplaced => _replaced.Task;

        /// <summary>
        /// May be called again without harm, as TrySetResult doesn't throw.
        /// </summary>
        public void Replace() => _replaced.TrySetResult();
    }
}
