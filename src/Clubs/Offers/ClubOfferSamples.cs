/*
 * Sets up states of the club offers for display: each sample brings the player and his clubs into
 * one condition, then shows a template through Show. LogIn is the shared first step for those that
 * need a player without further preparation.
 */
using Brisko.Core.Tasks;

namespace Lexaloo.Clubs;

internal static class ClubOfferSamples
{
    [Sample]
    public static async Task AmongFriends(ModelRoot root)
    {
        await ClubScreenSamples.Join(root);
        await Show("clubs/ClubWidget");
    }

    [Sample]
    public static async Task NoneYet(ModelRoot root)
    {
        await LogIn(root);
        await Show("clubs/ClubWidget");
    }

    /// <summary>As long as nobody has said whether the player has a club.</summary>
    [Sample]
    public static async Task Awaited(ModelRoot root)
    {
        await LogIn(root);
        // Only after LogIn, which waits for the membership to be known; outdating it earlier would
        // be undone by that wait.
        root.GuildsManager.IsMembershipKnown.Outdate();
        await Show("clubs/ClubWidget");
    }

    [Sample]
    public static async Task AfterGame(ModelRoot root)
    {
        await LogIn(root);
        await root.GuildsUIManager.FetchMoreRecommendationsAsync();
        // The steps build on each other: the recommendations give an id, the id the full club, and
        // the club its members, of whom the first plays the opponent.
        var guild = await root.GuildsManager.FetchGuildFullAsync(
            root.GuildsUIManager.RecommendationsForDiscover[0].GuildId
        );
        await root.GuildsManager.FetchPlayersInGuildAsync(guild);
        var opponent = root.GuildsManager.GetGuildMembers(guild)[0];
        // The cell finds its club through the opponent's account, so that link is fetched before
        // the card is shown.
        await root.GuildsManager.FetchPlayersAndFullGuildAsync([opponent.BriskoAccountId]);
        await Show("clubs/ClubAfterGame", opponent, null);
    }

    private static async Task LogIn(ModelRoot root)
    {
        await ClubScreenSamples.LogIn(root);
        await root.GuildsManager.WhenMembershipKnown;
    }

    private static Task Show(string template, params object?[] data)
    {
        var card = PanelScreen.Show(Content.Load<SceneObject>(template).WaitInPlace()!);
        card.Get<ViewModelBase>()!.Initialize(data);
        return TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }
}
