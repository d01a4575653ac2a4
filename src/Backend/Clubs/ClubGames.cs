using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Practice partners play with the people of their clubs: they take up wishes for a game, and have some too.</summary>
internal sealed class ClubGames : IBackendFeature
{
    private const string TakeUpTask = "clubs.take_up_game";
    private const string AskTask = "clubs.ask_for_game";

    /// <summary>As clients name games that begin so.</summary>
    private const string CreateType = "ClubRequested";

    private static readonly TimeSpan FirstWish = TimeSpan.FromMinutes(3);

    public void Map(Routes routes)
    {
        routes.On<MessageWritten>(
            static (call, news) =>
            {
                if (
                    news.Message.Meta?.Type.Value == MessageType.GuildStartGameRequest
                    && GuildTalk.GuildOf(news.Talk) is { } club
                )
                    call.Later(
                        call.Now.AddSeconds(call.Chance.Next(10, 45)),
                        TakeUpTask,
                        new
                        {
                            club = club.Value,
                            player = call.Player.Value,
                            asked = call.Unix,
                        }
                    );
            }
        );
        routes.On<ClubJoined>(
            static (call, news) =>
            {
                if (!Partners.Has(news.Player) && Clubs.FindMember(call, news.Club, news.Player) is { } member)
                    AskLater(call, news.Club, member, FirstWish);
            }
        );
        routes.Due(TakeUpTask, TakeUp);
        routes.Due(AskTask, Ask);
    }

    private static (GuildId Club, HqxId Player) Read(Call call)
    {
        var task = call.Question.ReadObject();
        return (new GuildId((long)task["club"]!), new HqxId((long)task["player"]!));
    }

    /// <summary>A partner without a game with the player opens one, and begins, unless somebody was faster.</summary>
    private static void TakeUp(Call call)
    {
        var (club, player) = Read(call);
        if (
            Clubs.FindMember(call, club, player) is null
            || HasGame(call, player, (long?)call.Question.ReadObject()["asked"] ?? call.Unix)
            || FindFreePartner(call, club, player) is not { } partner
        )
            return;
        var language = call.Feature<Players>().Find(call, player)!.UserLocales?.Values.FirstOrDefault() ?? default;
        var wish = new CreateGameParams
        {
            CreateType = CreateType,
            Game = new(new GameDataModel { GameLang = language }),
        };
        call.Feature<GameBook>().Open(call, partner, player, wish, out _);
    }

    /// <summary>Once a day for each person, and never two partners at once.</summary>
    private static void Ask(Call call)
    {
        var (club, player) = Read(call);
        if (
            Clubs.FindMember(call, club, player) is not { } member
            // Whoever has left and come back is asked anew since then.
            || call.Question.ReadObject()["joined"] is { } joined && (long)joined != member.Joined
        )
            return;
        AskLater(call, club, member, TimeSpan.FromHours(call.Chance.Next(18, 30)));
        var talk = GuildTalk.IdOf(club)!;
        var open = call.Unix - call.Setting("ClubsRequestGameCooldown", 0) / 1000;
        if (
            Conversations.WritersOf(call, talk, MessageType.GuildStartGameRequest, open).Any(Partners.Has)
            || FindFreePartner(call, club, player) is not { } partner
        )
            return;
        call.Feature<Conversations>()
            .Tell(
                call,
                talk,
                new() { Type = new(MessageType.GuildStartGameRequest), GuildId = club.Value },
                call.Feature<Players>().Find(call, partner)!.Name!,
                partner
            );
    }

    private static void AskLater(Call call, GuildId club, ClubMember member, TimeSpan pause) =>
        call.Later(
            call.Now + pause,
            AskTask,
            new
            {
                club = club.Value,
                player = member.Player.Value,
                joined = member.Joined,
            }
        );

    /// <summary>Whether another member has begun a game with the player since he asked.</summary>
    private static bool HasGame(Call call, HqxId player, long asked) =>
        call.Data.Number(
            $"""
            select 1 from seats join games on id = game
            where player = {player.Value} and seat > 0 and create_type = {CreateType} and created >= {asked}
            """
        ) != null;

    private static HqxId? FindFreePartner(Call call, GuildId club, HqxId player)
    {
        var free = Clubs
            .MembersOf(call, club)
            .Select(static member => member.Player)
            .Where(member => Partners.Has(member) && !GameStore.HasRunning(call, player, member))
            .ToArray();
        return free.Length == 0 ? null : free[call.Chance.Next(free.Length)];
    }
}
