using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Game;

namespace Lexaloo.Tests.People;

/// <summary>A season in which a player can earn two stickers. One of them waits for him.</summary>
internal sealed class SeasonPass : IRewardsPassManager
{
    public IEnumerable<string> StickerRewards { get; private set; } =
    ["sticker_waving_hand", "sticker_rare", "sticker_rarer"];

    public IEnumerable<string> FrameRewards => [];

    public bool HasVipForCurrentSeason => false;

    public Task WhenSeasonKnown => Task.CompletedTask;

    public bool IsForSale(string package) => true;

    public long TimeLeftInCurrentSeason => 3 * 24 * 60 * 60;

    public bool DetermineProductIsClaimable(string productId) => productId == "sticker_rare";

    public void End()
    {
        StickerRewards = [];
        GameEventBus.Instance.Dispatch(MyProfileInventoryEvents.Instance);
    }
}
