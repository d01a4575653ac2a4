using Brisko.Core.Tasks;

namespace Lexaloo.Store;

// A box can be won before the back end has told of it.
public sealed partial class RewardsUIManager : IEventSubscriber<InventoryUpdatedEvent>
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    private readonly List<(Func<MysteryBoxModel?> Find, RewardsShow? Show)> _expected = [];

    /// <summary>The show of the last one. Nobody finds a box any more as soon as the back end has opened it.</summary>
    private Task<bool>? _lastWon;

    /// <summary>Ends when the back end tells next what the player has.</summary>
    private TaskCompletionSource _news = new();

    /// <summary>
    /// Opens a box that the player has won. If it isn't there yet, he learns that it waits, and it opens by itself later.
    /// </summary>
    /// <param name="find">None as long as the back end hasn't told of it.</param>
    /// <returns>Whether he has seen what was in it.</returns>
    public async Task<bool> OpenWonBox(Func<MysteryBoxModel?> find, RewardsShow? show = null)
    {
        if (find() is null && _lastWon is { IsCompleted: false } running)
        {
            var isSeen = await running;
            if (find() is null)
                return isSeen;
        }
        var isAllTold = find() is not null || await AskWhatWaits(find).WrapWithLoadingPage(_dialogs);
        if (find() is { } box)
            return await OpenWonBox(box, show);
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
            await OpenWonBox(box, show);
    }

    private Task<bool> OpenWonBox(MysteryBoxModel box, RewardsShow? show) =>
        _lastWon = ClaimMysteryBoxAndSurfaceRewards(box, show);
}
