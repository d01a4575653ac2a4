/*
 * Sets up states of the friends panel and its dialogs to look at, one for each method marked as a
 * sample. Show logs in, puts up the panel and waits for its sections; Meet then adds invented
 * friends. The sample of all friends needs no panel and calls LogIn and Meet by itself.
 */
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Lexaloo.Common.Time;

namespace Lexaloo.People;

internal static class FriendSamples
{
    /// <summary>
    /// The times run from now over minutes, 26 hours and 3 days to 30 days, and the names go beyond
    /// ASCII and short lengths, so the lists have different cases to show. Meet picks one person by
    /// position, so the order matters.
    /// </summary>
    private static readonly (string Name, int MinutesAgo)[] People =
    [
        ("Maya", 0),
        ("Σοφία", 1),
        ("Émile", 50),
        ("Jonas von und zu Hohenlohe-Langenburg", 26 * 60),
        ("Дарья", 3 * 24 * 60),
        ("👾 Zed 👾", 30 * 24 * 60),
    ];

    [Sample]
    public static Task NewPlayer(ModelRoot root) => Show(root);

    [Sample]
    public static async Task Friends(ModelRoot root)
    {
        await Show(root);
        Meet(root);
        // FriendsScreenManager makes its sections only after Meet has returned, and the wait
        // leaves it time for that.
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task Favorites(ModelRoot root)
    {
        await Show(root);
        Meet(root);
        // Copied first, so that the loop doesn't depend on Friends staying unchanged while hearts
        // are given.
        foreach (var friend in root.UserManager.Friends.Take(2).ToList())
            root.FavoriteFriendsManager.AddOrRemovePendingFriend(friend, null);
        // FriendsScreenManager listens for this and makes its sections anew.
        GameEventBus.Instance.Dispatch(FavoriteFriendsButtonToggledEvent.Instance);
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static void WhatHeartsDo(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<FavoriteFriendsFtueOverlayViewModel>();

    [Sample]
    public static void AboutFavorites(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<FavoriteFriendsInfoDialogViewModel>();

    [Sample]
    public static async Task All(ModelRoot root)
    {
        await LogIn(root);
        Meet(root);
        root.DialogManager.SpawnDialogWithData<AllFriendsScreenViewModel>();
    }

    /// <summary>Makes friends of some people. With the second the player has a streak.</summary>
    internal static void Meet(ModelRoot root)
    {
        var now = TimeUtils.ServerUnix();
        // The ids run from 9001 to 9006, the same number for both kinds. Jonas last played 26 * 60
        // = 1560 minutes before now, which is 93600 seconds.
        var friends = root.UserManager.MergeUserResponses(
            People.Select(
                (person, index) =>
                    new UserResponse
                    {
                        Id = new HqxId(9001 + index),
                        BriskoAccountId = new Pid(9001 + index),
                        Name = $"player{index}",
                        FirstName = person.Name,
                        LastPlayedTime = now - person.MinutesAgo * TimeUtils.MinuteInSeconds,
                    }
            ),
            UserGroup.CurrentOpponents
        );
        // Index 1 is the person with id 9002, as long as the merged users come back in the order
        // given.
        StreakSamples.Burn(root, [friends[1].HqxId], 12);
    }

    internal static async Task LogIn(ModelRoot root)
    {
        // Each step is awaited before the next begins, with the managers ready before the session
        // starts.
        await Task.WhenAll(root.FriendsScreenManager.WhenInitialized, root.StreaksUIManager.WhenInitialized);
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.UserManager.WhenCurrentUserRecentOpponents;
    }

    private static async Task Show(ModelRoot root)
    {
        await LogIn(root);
        var panel = PanelScreen.Show(Content.Load<SceneObject>("people/FriendsPanel").WaitInPlace()!);
        var tab = root.Plenk.Get<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("FriendsHomeTab");
        panel.Get<FriendsScreenViewModel>()!.Initialize(tab);
        // Looks every 50 milliseconds and goes on for as long as there are fewer than two
        // sections.
        while (root.FriendsScreenManager.Sections.Count < 2)
            await TaskUtil.Delay(TimeSpan.FromSeconds(0.05));
    }
}
