/*
 * Decides from two times per player, last seen and left, whether somebody is online or active.
 * Times come in with fetched games or by direct calls, and pass through Record, which lets a
 * player's last time only grow. After taking in times, the public methods dispatch
 * UsersPresenceInfoUpdatedEvent. The limits are read from the settings at each question.
 */
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Time;

namespace Lexaloo.Game;

/// <summary>Who is there, and who was lately.</summary>
public sealed class PresenceManager : InjectableBaseWithModel<PresenceManagerModel>
{
    // By so much the clocks of those who tell the times may differ.
    private const int ClockDifferenceSeconds = 5;

    private readonly IProtoDatabase _rows;
    private readonly LoginManager _login;

    public PresenceManager(IProtoDatabase rows, LoginManager login)
    {
        (_rows, _login) = (rows, login);
        Init();
    }

    /// <summary>
    /// Having left outweighs all else, even for the player who is logged in. With a threshold of 5
    /// minutes, somebody seen 299 seconds ago is online, and at 300 no longer.
    /// </summary>
    public bool IsOnline(HqxId userId) =>
        !HasLeft(userId)
        && WasThereWithin(userId, _rows.GetSetting("OnlineThresholdMinutes") * (long)TimeUtils.MinuteInSeconds);

    /// <summary>
    /// Having left doesn't matter here, only how long ago the player was seen.
    /// </summary>
    public bool IsActive(HqxId userId) =>
        WasThereWithin(userId, _rows.GetSetting("LapsedThresholdWeeks") * (long)TimeUtils.WeekInSeconds);

    /// <summary>
    /// For somebody never seen this is the whole Unix time until now, as the last time counts as 0.
    /// </summary>
    public long ElapsedOnlineSeconds(HqxId userId) => TimeUtils.ServerUnix() - GetLastOnlineTimestamp(userId);

    /// <returns>0 for never.</returns>
    public long GetLastOnlineTimestamp(HqxId userId) =>
        Model.PresenceMap.GetValueOrDefault(userId)?.LastOnlineTimestamp ?? 0;

    public void UpdateLastOnlineTime(HqxId userId, long lastOnlineTimestamp)
    {
        Record(userId, lastOnlineTimestamp);
        GameEventBus.Instance.Dispatch(new UsersPresenceInfoUpdatedEvent([userId]));
    }

    /// <summary>The player has just come, or gone.</summary>
    public void SetOnline(HqxId userId, bool isOnline)
    {
        var now = TimeUtils.ServerUnix();
        // Must come first: it creates the entry that the next line looks up by index.
        Record(userId, now);
        Model.PresenceMap[userId].LeftTimestamp = isOnline ? 0 : now;
        // Record saves only when the time has grown, so the changed LeftTimestamp needs a save of
        // its own.
        Save();
        GameEventBus.Instance.Dispatch(new UsersPresenceInfoUpdatedEvent([userId]));
    }

    public void UpdateUsersPresence(IReadOnlyDictionary<HqxId, long>? presenceTimestamps)
    {
        if (presenceTimestamps is null or { Count: 0 })
            return;
        foreach (var (userId, time) in presenceTimestamps)
            Record(userId, time);
        // One event for all, after the loop, so that subscribers find each new time in place.
        GameEventBus.Instance.Dispatch(new UsersPresenceInfoUpdatedEvent([.. presenceTimestamps.Keys]));
    }

    public void SetPersistenceFilter(Func<HqxId, bool> filter) =>
        Model.PresenceMap.SetPersistenceFilter((id, _) => filter(id));

    public void Prune(IReadOnlySet<HqxId> idsToKeep)
    {
        Model.PresenceMap.Prune(idsToKeep);
        Save();
    }

    protected override void InitializeAfterHydrate() =>
        Events.Add<GamesFetchedEvent>(eventData => UpdateUsersPresence(eventData.GamesResponse.PresenceTimestamps));

    /// <summary>
    /// Somebody who left at 1000 and was last seen at 1005 is still gone; a time of 1006 brings him
    /// back, though LeftTimestamp stays.
    /// </summary>
    private bool HasLeft(HqxId userId) =>
        Model.PresenceMap.GetValueOrDefault(userId) is { LeftTimestamp: > 0 } presence
        && presence.LastOnlineTimestamp <= presence.LeftTimestamp + ClockDifferenceSeconds;

    /// <summary>
    /// The player who is logged in needs no entry.
    /// </summary>
    private bool WasThereWithin(HqxId userId, long seconds) =>
        userId == _login.HqxId || Model.PresenceMap.ContainsKey(userId) && ElapsedOnlineSeconds(userId) < seconds;

    private void Record(HqxId userId, long time)
    {
        // The entry is created even when the time is then dropped as too old.
        var presence = Model.PresenceMap.GetOrAddEntry(userId);
        if (time <= presence.LastOnlineTimestamp)
            return;
        presence.LastOnlineTimestamp = time;
        Save();
    }
}
