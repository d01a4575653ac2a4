using System.Numerics;
using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Goals;

public sealed class AchievementsTest : IDisposable
{
    private TestApp _app = new(static table => table.AddProfilesAndBelow().AddStore().AddThemes().AddGoals());

    public AchievementsTest()
    {
        _ = _app.Get<ExternalAssetManager>();
        _ = _app.Get<AchievementsUIManager>();
        _app.Play();
        _app.Until(() => _app.Get<AchievementsManager>().MaxLevel > 0);
        _app.Until(() => _app.Get<ExvoManager>().CurrentState.Value == ExvoManager.State.NetworkDataAvailable);
        _app.Get<FeatureProgressionManager>().OverrideUnlockFeature(MilestoneFeatureNames.Achievements);
        // Else hints lie over the first tier.
        _app.Get<AchievementsManager>().MarkAchievementTierCompleteFtueSeen();
    }

    private HqxId Player => _app.Get<UserManager>().CurrentUserId;

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Who_leaves_his_new_tiles_by_the_back_key_sees_his_new_frame_all_the_same()
    {
        var economy = _app.Get<EconomyManager>();
        _app.Until(() => economy.GetCoinProductModel("tileset_paper") is not null);
        _app.Get<DialogManager>()
            .SpawnDialogWithData<AchievementsRewardUnlockViewModel>(
                new List<CoinProductModel>
                {
                    economy.GetCoinProductModel("tileset_paper")!,
                    economy.GetCoinProductModel("profile_frame_unicorn")!,
                }
            );
        _app.Run(2);
        Assert.True(_app.Stage.HasText("Play with them"));
        _app.Get<BackButtonManager>().BackButtonStack.OnBackButton();
        _app.Run(1);
        Assert.True(_app.Stage.HasText("Unicorn"));
        _app.Get<BackButtonManager>().BackButtonStack.OnBackButton();
        _app.Run(1);
        Assert.False(_app.Get<DialogManager>().HasDialogs);
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(12, true)]
    public void Who_has_looked_around_by_himself_is_not_introduced_to_it(int seconds, bool knowsIt)
    {
        _app.Get<DialogManager>().SpawnDialogWithData<AchievementsScreenViewModel>();
        _app.Run(seconds);
        _app.Get<DialogManager>().DialogStack.Dismiss();
        _app.Run(1);
        Assert.Equal(knowsIt, _app.Get<AchievementsManager>().AchievementLaunchFTUEShown);
    }

    [Fact]
    public void Who_reaches_a_tier_gets_its_pages_and_whoever_fills_a_book_can_wear_its_frame()
    {
        Reach(tiers: 2);
        _app.Get<DialogManager>().SpawnDialogWithData<AchievementsScreenViewModel>();
        for (var tier = 1; tier <= 2; tier++)
        {
            _app.Until(() => _app.Stage.Has("WellDone"));
            _app.Run(1);
            Assert.True(_app.Stage.HasText($"+{tier * 10} pages"));
            _app.Stage.Tap("AchievementReached/Screen/Panel/Ok");
            _app.Run(1);
        }
        _app.Until(() => _app.Stage.HasText("Level 2!"));
        _app.Run(1);
        _app.Stage.Tap("Take");
        _app.Until(() => _app.Get<UserManager>().CurrentUser!.Profile!.ProfileFrameId == "profile_frame_unicorn");
        _app.Run(2);
        Assert.Equal(
            ("Level 2", "0 of 50 pages"),
            (_app.Stage.Text("Header/Middle/Level/Level"), _app.Stage.Text("Header/Middle/Level/Pages"))
        );
        Assert.Equal(0, _app.Get<AchievementsManager>().ListBadgeCount);

        // Each prize has its dialogs once.
        _ = _app.Get<AchievementsUIManager>().ClaimUnclaimedAchievements();
        _app.Run(2);
        Assert.False(_app.Stage.Has("WellDone") || _app.Stage.Has("Take"));
    }

    [Fact]
    public void Pages_whose_claim_gets_lost_wait_for_the_next_time()
    {
        Reach(tiers: 1);
        using var log = new RecordedLog();
        _app.Answers.Lost = request =>
            request.RequestId.Contains("claim", StringComparison.Ordinal) ? Loss.Request : Loss.Nothing;
        var claim = _app.Get<AchievementsUIManager>().ClaimUnclaimedAchievements();
        _app.Until(() => claim.IsCompleted);
        Assert.Equal((false, 0), (_app.Stage.Has("WellDone"), _app.Get<AchievementsManager>().Pages));
        _app.Answers.Lost = null;
        _ = _app.Get<AchievementsUIManager>().ClaimUnclaimedAchievements();
        _app.Until(() => _app.Stage.Has("WellDone"));
        Assert.Equal(10, _app.Get<AchievementsManager>().Pages);
    }

    [Fact]
    public void One_tap_on_the_map_brings_what_waits_for_all_levels_and_each_thing_can_be_put_on()
    {
        for (var pages = 0; pages < 170; pages += 10)
            _app.Backend.Do(call => call.Feature<Wallet>().Give(call, Player, "achievement_pages_10", $"gift {pages}"));
        _app.Get<EconomyManager>().FetchCurrentUserInventory();
        _app.Until(() => _app.Get<AchievementsManager>().UnclaimedLevelUps.Any());
        _ = _app.Get<AchievementsUIManager>().ClaimUnclaimedAchievements();
        _app.Until(() => _app.Stage.HasText("Level 4!"));
        _app.Run(1);
        _app.Stage.Tap("Later");
        _app.Run(1);
        _app.Get<DialogManager>().SpawnDialogWithData<AchievementsScreenViewModel>();
        _app.Run(1);
        _app.Get<DialogManager>().DialogStack.GetDialog<AchievementsScreenViewModel>()!.ShowMap();
        _app.Run(1);
        _app.TakeAll("AchievementLevel_07/Claim", "Play with them");
        _app.Stage.Tap(text: "Play with them");
        _app.Run(1);
        _app.Stage.Tap(text: "Put it on");
        _app.Until(() => _app.Get<UserManager>().CurrentUser!.Profile!.ProfileFrameId == "profile_frame_unicorn");
        Assert.Equal("tileset_paper", _app.Get<CustomTilesManager>().EquippedTilesetId);
        Assert.Empty(_app.Get<EconomyManager>().UnclaimedAchievementRewardsItems());

        _app.Run(1);
        _app.Stage.Tap("AchievementLevel_07/Book");
        _app.Run(1);
        Assert.Contains("Yours since", _app.Stage.Text("AchievementBook/Screen/Panel/Since"));
    }

    [Fact]
    public void Who_comes_straight_to_the_map_sees_himself_rise_there()
    {
        for (var pages = 0; pages < 170; pages += 10)
            _app.Backend.Do(call => call.Feature<Wallet>().Give(call, Player, "achievement_pages_10", $"gift {pages}"));
        _app.Get<EconomyManager>().FetchCurrentUserInventory();
        _app.Until(() => _app.Get<AchievementsManager>().UnclaimedLevelUps.Any());
        var line = new TaskCompletionSource();
        _app.Answers.Held = request =>
            request.RequestId.Contains("claim", StringComparison.Ordinal) ? line.Task : Task.CompletedTask;
        _app.Get<DialogManager>().SpawnDialogWithData<AchievementsScreenViewModel>();
        _app.Until(() => _app.Stage.CanTap("MapView"));
        _app.Stage.Tap("MapView");
        _app.Until(() => _app.Stage.Has("AchievementLevel_10/You"));
        line.SetResult();
        _app.Until(() => _app.Stage.HasText("Level 4!"));
        _app.Run(1);
        _app.Stage.Tap("Later");
        _app.Run(1);
        Assert.True(_app.Stage.Has("AchievementLevel_07/You"));
    }

    [Fact]
    public void On_a_new_device_nothing_is_new_that_its_player_had_before()
    {
        _app.Backend.Do(call => call.Tell(new Achieved(Player, AchievementFact.DailyGoals, 50)));
        for (var pages = 0; pages < 50; pages += 10)
            _app.Backend.Do(call => call.Feature<Wallet>().Give(call, Player, "achievement_pages_10", $"gift {pages}"));
        var player = Player;
        SwitchDevice();
        var achievements = _app.Get<AchievementsManager>();
        Assert.Equal(player, PlayAgain());
        _app.Until(() => achievements is { MaxLevel: > 0, PlayerLevel: > 1 });
        _app.Run(1);
        Assert.Equal(_app.Get<EconomyManager>().UnclaimedAchievementRewardsItems().Count(), achievements.MapBadgeCount);
        Assert.Contains(achievements.Achievements, static one => one.CompletedTierCount > 0);
        Assert.DoesNotContain(achievements.Achievements, one => achievements.IsNew(one, 1));
    }

    [Fact]
    public void On_a_new_device_pages_dont_wait_for_those_with_whom_their_player_has_played()
    {
        Reach(tiers: 1);
        SwitchDevice();
        _app.Answers.Answer("get_user_data", """{"level":1,"xp_to_next_level":20,"recent_opponents":{"987002":5}}""");
        var (data, opponents) = (new TaskCompletionSource(), new TaskCompletionSource());
        _app.Answers.Held = request =>
            request.RequestId == "get_user_data" ? data.Task
            : request.Parameters?["hqx_ids"] == "987002" ? opponents.Task
            : Task.CompletedTask;
        var (flow, economy) = (_app.Get<AchievementsUIManager>(), _app.Get<EconomyManager>());
        PlayAgain();
        _app.Until(() => economy.UnclaimedAchievements().Any());
        _ = flow.ClaimUnclaimedAchievements();
        data.SetResult();
        _app.Until(() => _app.Stage.HasText("+10 pages"));
    }

    [Fact]
    public void Each_level_has_a_book_and_no_frame_is_given_twice()
    {
        var map = _app.Get<AchievementsMapManager>().Sections;
        Assert.Equal(_app.Get<AchievementsManager>().MaxLevel, map.Count);
        Assert.Equal(Enumerable.Range(1, map.Count).Reverse(), map.Select(section => section.LevelNumber));
        Assert.All(map, section => Assert.NotNull(section.Emblem));
        Assert.All(map.SkipLast(1), section => Assert.NotNull(section.RewardImage));
        var frames = map.Where(section => section.IsRewardProfileFrame).Select(section => section.RewardId).ToList();
        Assert.Equal(frames.Distinct(), frames);
    }

    [Fact]
    public void What_counts_a_lifetime_says_so_once_and_whenever_it_is_asked()
    {
        const string hint = "Every game you have ever played counts here.";
        _app.Get<DialogManager>().SpawnDialogWithData<AchievementsScreenViewModel>();
        _app.Until(() => _app.Stage.HasText(hint));
        _app.Until(() => !_app.Stage.HasText(hint));
        _app.Get<DialogManager>().ForceCloseAllDialogs();
        _app.Run(1);

        _app.Get<DialogManager>().SpawnDialogWithData<AchievementsScreenViewModel>();
        _app.Run(3);
        Assert.False(_app.Stage.HasText(hint));
        _app.Stage.Tap("Achievement_01/Face/Lifetime");
        _app.Run(1);
        Assert.True(_app.Stage.HasText(hint));
    }

    [Fact]
    public void What_was_added_is_marked_until_its_player_has_seen_the_list()
    {
        var achievements = _app.Get<AchievementsManager>();
        _app.Until(() => achievements.Achievements.Count > 0);
        var added = achievements.Achievements[^1].Id;
        _app.Choose(ExvoOptimizations.Achievements, ("new_achievement_ids", $"[{added}]"));
        Assert.Equal(1, achievements.ListBadgeCount);
        _app.Get<DialogManager>().SpawnDialogWithData<AchievementsScreenViewModel>();
        _app.Run(1);
        Assert.Equal([added], achievements.Achievements.Where(one => achievements.IsNew(one, 1)).Select(one => one.Id));
        // The mark stands out above its card, and the first one is marked.
        var (mark, list) = (_app.Stage.Find("Achievement_01/Face/New").Box!, _app.Stage.Find("Panel/List").Box!);
        Assert.InRange(list.ToLocal(mark.ToWorld(new Vector3(0, mark.Area.Top, 0))).Y, 0, list.Area.Top);
        _app.Get<DialogManager>().ForceCloseAllDialogs();
        _app.Run(1);
        Assert.Equal(0, achievements.ListBadgeCount);
    }

    [Fact]
    public void Friends_stand_at_their_levels_on_the_map_and_those_one_plays_with_before_others()
    {
        UserGroup[] groups = [UserGroup.RecentOpponents, UserGroup.FacebookFriends, UserGroup.CurrentOpponents];
        foreach (var (index, group) in groups.Index())
            _app.Get<UserManager>()
                .MergeUserResponses(
                    [
                        new UserResponse
                        {
                            Id = new HqxId(9001 + index),
                            BriskoAccountId = new Pid(9001 + index),
                            Level = 2,
                        },
                    ],
                    group
                );
        _app.Get<DialogManager>().SpawnDialogWithData<AchievementsScreenViewModel>();
        _app.Run(1);
        var screen = _app.Get<DialogManager>().DialogStack.GetDialog<AchievementsScreenViewModel>()!;
        screen.ShowMap();
        _app.Run(1);
        var friends = screen
            .Object.Below<AchievementsMapGenreSectionViewModel>()
            .ToDictionary(static level => level.LevelNumber, static level => level.FriendsProfiles.ToList());
        Assert.Equal([9003, 9002, 9001], friends[2].Select(static friend => friend.HqxId.Value));
        Assert.Empty(friends[1]);
    }

    private void SwitchDevice()
    {
        var account = _app.Preferences.GetString("brisko_accounts_v2_7", "");
        _app = _app.Restart(onNewDevice: true);
        _app.Preferences.SetString("brisko_accounts_v2_7", account);
        _ = _app.Get<ExternalAssetManager>();
    }

    private HqxId PlayAgain()
    {
        var player = _app.Play();
        _app.Get<FeatureProgressionManager>().OverrideUnlockFeature(MilestoneFeatureNames.Achievements);
        return player;
    }

    private void Reach(int tiers)
    {
        _app.Backend.Do(call =>
        {
            for (var tier = 1; tier <= tiers; tier++)
                call.Feature<Wallet>()
                    .AddClaimable(
                        call,
                        Player,
                        $"achievement_pages_{tier * 10}",
                        $"achievement 12 tier {tier}",
                        new()
                        {
                            ClaimType = new(ClaimType.AchievementComplete),
                            AchievementId = 12,
                            AchievementTierIndex = tier,
                        }
                    );
        });
        _app.Get<EconomyManager>().FetchCurrentUserInventory();
        _app.Until(() => _app.Get<AchievementsManager>().ListBadgeCount > 0);
    }
}
