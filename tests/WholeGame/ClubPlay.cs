using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests;

/// <summary>What tests in clubs begin with.</summary>
internal static class ClubPlay
{
    extension(TestGame game)
    {
        /// <summary>A new guest looks at the clubs, as after ten moves.</summary>
        public void OpenClubs()
        {
            game.Open();
            game.Tap("Guest");
            // What a new player lacks is noted first, and would lock the clubs again.
            game.Until(static () =>
                ModelRoot.Instance!.FtueFlagManager.GetFeatureFlagState(MilestoneFeatureNames.Clubs) is not null
                && ModelRoot.Instance!.ExvoManager.CurrentState.Value == ExvoManager.State.NetworkDataAvailable
            );
            ModelRoot.Instance!.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
            game.Until(static () => ModelRoot.Instance!.GuildsManager.IsFeatureUnlocked());
            GameEventBus.Instance.Dispatch(new FeatureMilestoneUpdatedEvent([MilestoneFeatureNames.Clubs]));
            game.Tap("ClubsHomeTab");
        }

        /// <summary>Taps through the pages of a gift as they come.</summary>
        public void CloseRewards()
        {
            game.Until(static () => Find() is not null);
            game.Until(static () =>
            {
                if (Find() is { ShowNext: true } or { ShowOk: true })
                    Find()!.GoToNext();
                return Find() is null;
            });

            static RewardsDialogViewModel? Find() =>
                ModelRoot.Instance?.DialogManager.DialogStack.GetDialog<RewardsDialogViewModel>();
        }

        /// <summary>What the player is told when trophies fly for the first time.</summary>
        public void CloseTrophyIntroduction()
        {
            game.Tap("TrophyIntro/Ok");
            game.Until(() => game.Stage.HasText("Got it"));
            game.Tap("TrophyIntro/Ok");
        }

        /// <summary>A guest who looks at the club that he has founded. All that greets him has been seen.</summary>
        public GuildId OpenWithClub(string name, string motto = "", GuildInviteStatus door = GuildInviteStatus.Open)
        {
            game.Open();
            game.Tap("Guest");
            var guilds = ModelRoot.Instance!.GuildsManager;
            game.Until(() => ModelRoot.Instance!.FtueFlagManager.FlagDataReady.Value && guilds.IsMembershipKnown.Value);
            game.Until(() => game.Backend.Switchboard.IsOnline(ModelRoot.Instance!.LoginManager.HqxId));
            var founded = guilds.CreateGuildAsync(name, motto, door, "bee", "ZZ");
            game.Until(() => founded.IsCompleted && guilds.IsFeatureUnlocked());
            game.Tap("ClubsHomeTab");
            game.Tap("ClubFounded/Ok");
            return guilds.CurrentGuild!.GuildId;
        }

        /// <summary>Enters a word in the daily puzzle.</summary>
        public void Guess(string word)
        {
            game.Until(() => game.Stage.Has("PuzzleScreen/Keys"));
            game.Settle();
            var puzzle = ModelRoot.Instance!.GuildsDailyPuzzleManager;
            var guesses = puzzle.CurrentGame.Guesses.Count;
            foreach (var letter in word)
                game.Stage.Type($"{letter}");
            game.Until(() => puzzle.CurrentGame.CurrentGuess == word);
            game.Until(() =>
            {
                // While the answer to the last one is on its way, nothing is taken.
                if (puzzle.CurrentGame.Guesses.Count == guesses)
                    game.Stage.Tap("Foot/Guess");
                return puzzle.CurrentGame.Guesses.Count > guesses;
            });
        }

        /// <summary>Now, for the leagues.</summary>
        public void EndLeagueWeek() =>
            game
                .Backend.Do(static call =>
                {
                    LeagueWeeks.SetPlayed(call, call.Unix);
                    call.Data.Run($"update league_week set ends = {call.Unix}");
                    call.Feature<LeagueWeeks>().Look(call);
                })
                .Finish();

        public HqxId NewPlayer(string name, LocaleCode language = LocaleCode.EN)
        {
            HqxId player = default;
            game.Backend.Do(call =>
            {
                player = call.Feature<Accounts>().Create(call);
                call.Feature<Players>().Add(call, player, name, new(), new() { Locale = new(language) });
            });
            return player;
        }

        public HqxId NewMember(GuildId club, string name, LocaleCode language = LocaleCode.EN)
        {
            var player = game.NewPlayer(name, language);
            game.Backend.Do(call => BackendClubs.Join(call, BackendClubs.Find(call, club)!, player)).Finish();
            return player;
        }

        /// <summary>The player does so on another device, of which this one hears by the real-time connection.</summary>
        public void JoinElsewhere(string club)
        {
            var player = ModelRoot.Instance!.LoginManager.HqxId;
            game.Backend.Do(call =>
                    BackendClubs.Join(
                        call,
                        BackendClubs.Found(call, club, new(), "bee", BackendClubs.NoCountry),
                        player
                    )
                )
                .Finish();
        }

        public void WriteInClub(GuildId club, HqxId player, string text) =>
            game
                .Backend.Do(call =>
                    call.Feature<Conversations>()
                        .Tell(call, GuildTalk.IdOf(club)!, new() { Type = new(MessageType.Plaintext) }, text, player)
                )
                .Finish();
    }
}
