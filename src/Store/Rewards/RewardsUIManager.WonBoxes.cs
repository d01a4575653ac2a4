using Brisko.Core.Tasks;

namespace Lexaloo.Store;

// A box can be won before the back end has told of it.
public sealed partial class RewardsUIManager : IEventSubscriber<InventoryUpdatedEvent>
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    private readonly List<(Func<MysteryBoxModel?> Find, RewardsShow? Show)> _expected = [];

    /// <summary>By who has found the box, which is there no longer as soon as the back end has opened it.</summary>
    private readonly Dictionary<Func<MysteryBoxModel?>, Task<bool>> _found = [];

    /// <summary>Ends when the back end tells next what the player has.</summary>
    private TaskCompletionSource _news = new();

    /// <summary>
    /// Opens a box that the player has won. If it isn't there yet, he learns that it waits, and it opens by itself later.
    /// </summary>
    /// <param name="find">None as long as the back end hasn't told of it. The same method each time for the same box.</param>
    /// <returns>Whether he has seen what was in it.</returns>
    public async Task<bool> OpenWonBox(Func<MysteryBoxModel?> find, RewardsShow? show = null)
    {
        if (find() is null && _found.TryGetValue(find, out var opening) && !opening.IsCompleted)
            return await opening;
        var isAllTold = find() is not null || await AskWhatWaits(find).WrapWithLoadingPage(_dialogs);
        if (find() is { } box)
            return await Open(find, box, show);
        if (isAllTold)
        {
            Log<RewardsUIManager>.Warn("Another device has opened a box already.");
            return false;
        }
        _expected.Add((find, show));
        await _dialogs.SpawnStandardDialog(PrizeWaitsDialog).UntilClosed();
        return false;
    }

    public void OnEvent(InventoryUpdatedEvent eventData)
    {
        foreach (var box in _expected.FindAll(static one => one.Find() is not null))
        {
            _expected.Remove(box);
            OpenLater(box.Find, box.Show).DoNotAwait(Log<RewardsUIManager>.Instance);
        }
        var news = _news;
        _news = new();
        news.SetResult();
    }

    protected override void InitializeAfterHydrate() => Events.Add<InventoryUpdatedEvent>(this);

    /// <summary>The back end often tells of the box by itself, long before it could be asked.</summary>
    /// <returns>Whether it knows all that the player has done, and has told what he has won by it.</returns>
    private async Task<bool> AskWhatWaits(Func<MysteryBoxModel?> find)
    {
        var answer = Ask();
        var end = Task.WhenAny(answer, TaskUtil.Delay(Patience));
        while (find() is null && !end.IsCompleted)
            await Task.WhenAny(end, _news.Task);
        return answer.IsCompleted && await answer;

        async Task<bool> Ask()
        {
            await _outbox.WhenAsked;
            return await _economy.FetchCurrentUserInventory() && !_outbox.HasSomethingToSend;
        }
    }

    private async Task OpenLater(Func<MysteryBoxModel?> find, RewardsShow? show)
    {
        var player = _player;
        await _dialogs.WhenNothingIsOpen();
        // The player may have opened it meanwhile.
        if (player == _player && find() is { } box)
            await Open(find, box, show);
    }

    private Task<bool> Open(Func<MysteryBoxModel?> find, MysteryBoxModel box, RewardsShow? show) =>
        _found[find] = ClaimMysteryBoxAndSurfaceRewards(box, show);
}
