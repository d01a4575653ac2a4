using Brisko.Core.QLogger;

namespace Lexaloo.Backend;

/// <summary>What is to happen later, also after a restart. It happens before anything is answered that comes after it.</summary>
internal sealed class Schedule : IBackendFeature, IDisposable
{
    // The machine may sleep, or its clock be set, while a timer runs.
    private static readonly TimeSpan LongestWait = TimeSpan.FromHours(1);
    private static readonly TimeSpan PauseAfterFailure = TimeSpan.FromHours(1);
    private static readonly TimeSpan PauseWithoutDisk = TimeSpan.FromMinutes(1);

    private LocalBackend _backend = null!;
    private ITimer _timer = null!;
    private long _next;
    private long _lastLook;

    public IReadOnlyList<string> Schema =>
        [
            """
                create table later (id integer primary key, time integer not null, name text not null, data blob not null);
                create index later_by_time on later (time);
                """,
            "alter table later add added integer not null default 0",
        ];

    private long Now => _backend.Clock.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>From now on it looks at the clock.</summary>
    public void Begin(LocalBackend backend, Action whenDue)
    {
        _backend = backend;
        _lastLook = backend.Data.Number($"select max(added) from later") ?? 0;
        _timer = backend.Clock.CreateTimer(_ => whenDue(), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        // Not before it is there: what is due looks for it.
        _timer.Change(TimeSpan.Zero, Timeout.InfiniteTimeSpan);
    }

    public void Add(Call call, DateTimeOffset time, string name, object data)
    {
        var (due, now) = (time.ToUnixTimeMilliseconds(), call.Now.ToUnixTimeMilliseconds());
        call.Data.Run(
            $"insert into later (time, name, data, added) values ({due}, {name}, {BackendJson.Write(data)}, {now})"
        );
        Expect(due);
    }

    /// <summary>What has waited for its time doesn't wait any longer.</summary>
    public void Hasten(Call call, string name)
    {
        var now = call.Now.ToUnixTimeMilliseconds();
        call.Data.Run($"update later set time = {now} where name = {name} and time > {now}");
        Expect(now);
    }

    /// <summary>For whoever has the turn.</summary>
    public void RunDue()
    {
        try
        {
            if (Now < _lastLook)
                FollowClockBack();
            _lastLook = Now;
            if (_lastLook >= _next)
            {
                while (First() is var (id, time, name, data))
                    Run(id, time, name, data);
                FindNext();
            }
        }
        catch (DatabaseException e)
        {
            // A full disk doesn't take the pause either.
            Log<Schedule>.Error(e, "What is due can't be done, and is tried again in a minute.");
            _next = Now + (long)PauseWithoutDisk.TotalMilliseconds;
        }
        Arm();
    }

    public void Dispose() => _timer.Dispose();

    /// <summary>Whoever waits for seconds mustn't wait for a day because somebody has set the clock.</summary>
    private void FollowClockBack()
    {
        var now = Now;
        _backend.Data.Run($"update later set time = time - (added - {now}), added = {now} where added > {now}");
        FindNext();
    }

    private void Expect(long due)
    {
        if (due >= _next)
            return;
        _next = due;
        Arm();
    }

    private void FindNext() => _next = _backend.Data.Number($"select min(time) from later") ?? long.MaxValue;

    private (long Id, long Time, string Name, byte[] Data)? First() =>
        _backend.Data.All(
            $"select id, time, name, data from later where time <= {Now} order by time, id limit 1",
            row => (row.GetInt64(0), row.GetInt64(1), row.GetString(2), (byte[])row[3])
        )
            is [var first]
            ? first
            : null;

    private void Run(long id, long time, string name, byte[] data)
    {
        try
        {
            _backend
                .DoNow(Question.Of(data), call =>
                {
                    call.Data.Run($"delete from later where id = {id}");
                    call.Due = DateTimeOffset.FromUnixTimeMilliseconds(time);
                    _backend.Routes.Tasks[name](call);
                    return Reply.Done;
                })
                .Call.Finish();
        }
        catch (Exception e)
        {
            Log<Schedule>.Error(e, "{0} failed, and is tried again in an hour.", name);
            var later = Now + (long)PauseAfterFailure.TotalMilliseconds;
            _backend.Data.Run($"update later set time = {later} where id = {id}");
        }
    }

    private void Arm()
    {
        var wait = Math.Clamp(_next - Now, 0, (long)LongestWait.TotalMilliseconds);
        _timer.Change(TimeSpan.FromMilliseconds(wait), Timeout.InfiniteTimeSpan);
    }
}
