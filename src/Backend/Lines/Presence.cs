using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Who is there, and who was when.</summary>
internal sealed class Presence : IBackendFeature
{
    private const int LongestMessage = 1000;

    public void Map(Routes routes)
    {
        routes.Hqx.Post("users/presence", call => Reply.With(TimesOf(call, call.Question.QueryList("ids"))));
        routes.On<PlayerShown>(
            (call, news) =>
            {
                if (call.IsOnline(news.User.Id) && !Blocks.AreApart(call, call.Player, news.User.Id))
                    news.User.LastPlayedTime = call.Unix;
            }
        );
        routes.Line("friendlist", Follow);
        routes.Line("ochat", Pass);
    }

    /// <summary>When each of the players was last there.</summary>
    public static Dictionary<HqxId, long> TimesOf(Call call, IEnumerable<string> ids)
    {
        var times = new Dictionary<HqxId, long>();
        var apart = Blocks.ApartFrom(call, call.Player);
        foreach (var id in ids.Select(text => new HqxId(text)))
            if (
                !apart.Contains(id)
                && call.Data.Number($"select active from players where id = {id.Value}") is { } active
            )
                times[id] = Partners.Has(id) || call.IsOnline(id) ? call.Unix : active;
        return times;
    }

    private static void Follow(Call call, Line line, string text)
    {
        // There is room for 32,000 numbers in a line, and everybody waits while they are looked at.
        var friends = LineText
            .Field(text, "add")
            .Split(',', FriendLine.MostFriends + 1)
            .Take(FriendLine.MostFriends)
            .Distinct()
            .Select(static id => long.TryParse(id, out var number) && number > 0 ? new Pid(number) : default)
            .Select(Accounts.PlayerOf)
            .Where(static friend => !friend.IsEmpty());
        call.Follow(line, [.. friends.Except(Blocks.ApartFrom(call, line.Player))]);
    }

    /// <summary>Hands on what one client tells another, such as that its player is typing.</summary>
    private static void Pass(Call call, Line line, string text)
    {
        var to = Accounts.PlayerOf(new Pid(LineText.Field(text, "to")));
        var message = LineText.Rest(text, "msg");
        if (message.Length <= LongestMessage && call.Tell(new LinePassed(line.Player, to, message)) == null)
            call.SendLine(to, $"ichat  {Accounts.PidOf(line.Player)} {Accounts.PidOf(to)} {message}");
    }
}
