using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests;

/// <summary>What tests in clubs begin with.</summary>
internal static class ClubPlay
{
    extension(TestGame game)
    {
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
            game.Tap("ClubRules/Ok");
            return guilds.CurrentGuild!.GuildId;
        }

        public HqxId NewPlayer(string name)
        {
            HqxId player = default;
            game.Backend.Do(call =>
            {
                player = call.Feature<Accounts>().Create(call);
                call.Feature<Players>().Add(call, player, name, new(), new());
            });
            return player;
        }

        public HqxId NewMember(GuildId club, string name)
        {
            var player = game.NewPlayer(name);
            game.Backend.Do(call => BackendClubs.Join(call, BackendClubs.Find(call, club)!, player)).Finish();
            return player;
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
