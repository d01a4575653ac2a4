using Lexaloo.Common.Time;

namespace Lexaloo.Clubs;

// How members ask each other for games, in the club's talk.
public sealed partial class GuildsManager
{
    /// <summary>Tells when the player can ask again, and when a request ends.</summary>
    public Moments GameRequestTimes { get; }

    public bool CanRequestGame =>
        !_games.IsAtMaxGames && GameRequestTimes.HasComeMS(LastRequestGameTime + Config.ClubsRequestGameCooldownMillis);

    /// <summary>How long the player has to wait.</summary>
    public TimeSpan RequestGameCooldown =>
        TimeSpan.FromMilliseconds(TimeUtils.MillisUntil(LastRequestGameTime + Config.ClubsRequestGameCooldownMillis));

    private long LastRequestGameTime => _remote.Model.LastRequestGameTimeInMillis.Value ?? 0;

    /// <summary>Whoever wants to play can answer until the player may ask again.</summary>
    public void RequestGame()
    {
        _talks.SendNewMessage(
            GuildTalk.IdOf(CurrentValidGuildId)!,
            _users.CurrentUser!.DisplayName,
            MessageType.GuildStartGameRequest
        );
        _remote.Model.LastRequestGameTimeInMillis.Value = TimeUtils.ServerUnixMS();
        GuildsTaxonomy.TrackGameRequested();
    }

    public void AcceptedRequestGame(ConversationMessageResponse message)
    {
        if (message.MessageId is not { } id)
            return;
        var accepted = _remote.Model.AcceptedGameRequestMap;
        var oldest = TimeUtils.ServerUnixMS() - Config.ClubsRequestGameCooldownMillis;
        foreach (var ended in accepted.Where(one => one.Value < oldest).ToList())
            accepted.Remove(ended.Key);
        accepted[id] = TimeUtils.ServerUnixMS();
        GameEventBus.Instance.Dispatch(new GuildGameRequestAcceptedEvent(id));
    }

    public bool HasAcceptedGameRequest(long? messageId) =>
        messageId is { } id && _remote.Model.AcceptedGameRequestMap.ContainsKey(id);

    /// <summary>Whether a member has begun a game with the player since he asked for one.</summary>
    public bool HasFoundGame(ConversationMessageResponse request) =>
        _games.Games.Any(game => game.IsAskedFor && game.CreatedAtTimestamp >= request.CreationTime);

    /// <summary>It ends also when the one who asks leaves the club.</summary>
    public bool IsRequestGameMessageExpired(ConversationMessageResponse message) =>
        message.Meta?.Type.Value == MessageType.GuildStartGameRequest
        && (
            CurrentGuild is not null && !IsPlayerInGuild(message.Pid)
            || GameRequestTimes.HasComeMS(GetRequestGameMessageExpirationTimestampMillis(message))
        );

    public long GetRequestGameMessageExpirationTimestampMillis(ConversationMessageResponse message) =>
        (long)(message.CreationTime * TimeUtils.SecondInMillis) + Config.ClubsRequestGameCooldownMillis;
}
