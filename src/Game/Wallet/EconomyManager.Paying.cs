using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Observables;

namespace Lexaloo.Game;

// The one way to pay.
public sealed partial class EconomyManager
{
    /// <summary>
    /// Whether the player has so much, for who asks him something before he pays. Right after a login that isn't told yet, and
    /// he may try.
    /// </summary>
    /// <inheritdoc cref="Expect"/>
    public async Task<bool> CanPay(Price price) =>
        HasFetchedInventorySinceColdLaunch.IsAwaited || await ShowWait(Expect(price));

    /// <summary>
    /// Has the back end sell something. If it refuses, another device may have spent the coins, so the purse is looked into
    /// once more. All of it is one wait.
    /// </summary>
    /// <returns>Nothing more has to be said to who has too little.</returns>
    public Task<Verdict> Pay(Price price, Func<Task<Verdict>> buy) => ShowWait(PayNow(price, buy));

    /// <param name="coinsLeft">As the answer has them, if it does.</param>
    /// <inheritdoc cref="Pay(Price, Func{Task{Verdict}})"/>
    public Task<Verdict> Pay<T>(Price price, Func<Task<ServiceClientResult<T>>> buy, Func<T, int?> coinsLeft)
        where T : class => Pay(price, async () =>
        {
            var answer = await buy();
            if (answer.ResponseValue is { } paid && coinsLeft(paid) is { } coins && UpdateCoinBalance(coins))
                Save();
            return answer.Verdict;
        });

    /// <summary>The player looks for more by himself, or has too little.</summary>
    public void ShowMore(Price price)
    {
        if (price.ShowMore is { } show)
            show();
        else
            _store()?.Show(price.Context, price.Source, price.Product, price.LeadsToStore);
    }

    private static Task<T> ShowWait<T>(Task<T> wait)
    {
        if (!wait.IsCompleted)
            GameEventBus.Instance.Dispatch(new ChangeUnderWayEvent(wait));
        return wait;
    }

    private async Task<Verdict> PayNow(Price price, Func<Task<Verdict>> buy)
    {
        await HasFetchedInventorySinceColdLaunch.WhenNotAwaited();
        if (!price.MayBePaid && !await Expect(price))
            return Verdict.Explained;
        var verdict = await ChangePurse(buy);
        if (verdict != Verdict.Refused)
            return verdict;
        await WhenPurseKnown();
        return await Expect(price) ? Verdict.Refused : Verdict.Explained;
    }

    private bool Has(Price price) =>
        (price.Product == StoreCoinProductId ? CoinBalance : GetRemainingUses(price.Product)) >= price.Count;

    /// <remarks>
    /// He waits for what is still on its way to his purse. If he has too little even then, he is shown where there is more.
    /// </remarks>
    private async Task<bool> Expect(Price price)
    {
        if (!Has(price) && !_inventory.WhenAnswered.IsCompleted)
            await WhenEnough(price);
        if (Has(price))
            return true;
        ShowMore(price);
        return false;
    }

    private async Task WhenEnough(Price price)
    {
        var enough = new TaskCompletionSource();
        var news = new EventSubscriptions();
        news.Add<CoinBalanceUpdatedEvent>(Look);
        news.Add<InventoryBalanceUpdatedEvent>(Look);
        await Task.WhenAny(enough.Task, WhenPurseKnown());
        news.End();

        void Look()
        {
            if (Has(price))
                enough.TrySetResult();
        }
    }

    private Task WhenPurseKnown() =>
        _patience.Await(Task.WhenAny(_inventory.WhenAnswered, _isOnline.WhenValueIsFalseAsync()));

    /// <summary>
    /// What is told of the purse meanwhile may know the change already, and doesn't count: after the last such answer the back
    /// end is asked how everything stands.
    /// </summary>
    private Task<T> ChangePurse<T>(Func<Task<T>> change) =>
        _inventory.Change(() =>
        {
            // Nothing goes out before the change is over, but whoever needs the purse knows that there will be news.
            Begin(_inventory);
            return change();
        });
}
