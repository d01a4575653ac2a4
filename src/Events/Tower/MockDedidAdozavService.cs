using Brisko.Plenk.Services.Common;

namespace Lexaloo.Events;

/// <summary>Stands in for the back end in the gallery, so that one can climb there. Nothing is paid, kept or given.</summary>
/// <param name="find">How the climb stands.</param>
internal sealed class MockDedidAdozavService(Func<DedidAdozavUserGoalData> find, Random chance) : IDedidAdozavService
{
    private const int CardsOfLevel = 4;
    private const int RescueCost = 1;

    private static readonly string[] Prizes =
    [
        EconomyManager.MysteryBoxCoinProductId,
        EconomyManager.StoreSwapPlusProductId,
        EconomyManager.StoreWordFinderProductId,
        EconomyManager.StoreHeatMapProductId,
        EconomyManager.GuildsCoin,
    ];

    public Task<ServiceClientResult<DedidAdozavUserGoalData>> PaidEntry(TowerEntry entry, int cost) =>
        Answer(level: 1, []);

    public Task<ServiceClientResult<DedidAdozavUserGoalData>> Select(int level, int card)
    {
        var now = find();
        DedidAdozavRewardWithQuantity[] cards = [.. Enumerable.Range(0, CardsOfLevel).Select(_ => Draw(level))];
        if (level > 1 && now.ProtectedLevels == 0 && !now.SafeLevels.Contains(level))
            cards[chance.Next(CardsOfLevel)] = new() { Id = DedidAdozavRewardWithQuantity.Bust };
        var isBust = cards[card].Id == DedidAdozavRewardWithQuantity.Bust;
        return Answer(
            isBust ? level
                : level < now.NumberOfLevels ? level + 1
                : 0,
            isBust ? now.Rewards : [.. now.Rewards, cards[card]],
            answer =>
            {
                (answer.CardsLevel, answer.SelectedCard, answer.Cards) = (level, card, [.. cards]);
                (answer.IsBust, answer.DesperateBuyCost) = (isBust, isBust ? RescueCost : 0);
            }
        );
    }

    public Task<ServiceClientResult<DedidAdozavUserGoalData>> DesperateBuy(TowerRescue rescue) =>
        Answer(find().CurrentLevel, find().Rewards, static answer => answer.ProtectedLevels = 2);

    public Task<ServiceClientResult<DedidAdozavUserGoalData>> Complete(bool? isBust) =>
        Answer(level: 0, find().IsBust ? [] : find().Rewards);

    private DedidAdozavRewardWithQuantity Draw(int level) =>
        new() { Id = Prizes[chance.Next(Prizes.Length)], Quantity = 1 + chance.Next(level) };

    private Task<ServiceClientResult<DedidAdozavUserGoalData>> Answer(
        int level,
        List<DedidAdozavRewardWithQuantity> rewards,
        Action<DedidAdozavUserGoalData>? change = null
    )
    {
        var now = find();
        var answer = new DedidAdozavUserGoalData
        {
            CurrentLevel = level,
            NumberOfLevels = now.NumberOfLevels,
            SafeLevels = now.SafeLevels,
            GrandPrizePreview = now.GrandPrizePreview,
            Rewards = rewards,
            Celebration = "dedid_adozav_celeb_moment_great",
            DesperateBuyProtectedLevels = 2,
        };
        change?.Invoke(answer);
        return Task.FromResult(new ServiceClientResult<DedidAdozavUserGoalData>(answer, null, null));
    }
}
