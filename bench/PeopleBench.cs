using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Client.Gallery;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Wire;
using Lightbox;
using Newtonsoft.Json;

namespace Lexaloo.Bench;

/// <summary>The friends tab of somebody who knows 2,000 players, and a leaderboard of 30.</summary>
internal static class PeopleBench
{
    private const int Known = 2000;
    private const int OnBoard = 30;

    public static void Run()
    {
        var clock = new ManualClock();
        using var stage = new Stage(clock, new Host(new Device("Bench", 375, 812, 160)));
        using var app = new SampleApp();
        var root = ModelRoot.Instance!;
        var (users, friends, search) = (root.UserManager, root.FriendsScreenManager, root.UserSearchUIManager);
        while (!friends.IsInitialized.Value || !search.IsInitialized.Value)
            Frame();
        var now = TimeUtils.ServerUnix();
        users.MergeUserResponses(
            Enumerable
                .Range(1, Known)
                .Select(number => new UserResponse
                {
                    Id = new HqxId(10_000 + number),
                    BriskoAccountId = new Pid(10_000 + number),
                    Name = $"player{number}",
                    FirstName = $"Somebody {number}",
                    LastPlayedTime = now - number * TimeUtils.MinuteInSeconds,
                }),
            UserGroup.RecentOpponents
        );
        var store = new UserManagerModel();
        foreach (var user in users.Friends)
            store.UsersByHqxId.Add(user.HqxId, user);
        var stored = JsonConvert.SerializeObject(store, LexaJsonSerializer.LocalStorageSettings);
        Measure.Case($"people: {Known} players ({stored.Length / 1024} KB) read at the start", () =>
            LexaJsonSerializer.TryFill(new UserManagerModel(), stored, LexaJsonSerializer.LocalStorageSettings)
        );
        Measure.Case($"people: all sections of {Known} friends", () => friends.MakeSections());
        var text = 0;
        Measure.Case($"people: a search among {Known} friends", () => search.Search($"{text++ % 100}"));

        LeaderboardUserModel[] places =
        [
            .. Enumerable
                .Range(0, OnBoard)
                .Select(static rank => new LeaderboardUserModel(new(10_001 + rank), rank, 900 - rank)),
        ];
        var row = Content.Load<SceneObject>("people/LeaderboardCell").WaitInPlace()!;
        var screen = DesignScreen.Make();
        Measure.Case($"people: {OnBoard} rows of a leaderboard", () =>
        {
            foreach (var place in places)
            {
                var cell = row.Clone(screen);
                cell.Get<RewardedLeaderboardsCellViewModel>()!.Initialize(place, 0);
                cell.Destroy();
            }
        });

        void Frame()
        {
            clock.Advance(1 / 60.0);
            stage.RunFrame();
        }
    }
}
