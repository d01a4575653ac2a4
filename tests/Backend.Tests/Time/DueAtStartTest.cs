using Lexaloo.Backend;

namespace Lexaloo.Tests;

/// <summary>What has come due while no back end ran is done as soon as one runs again.</summary>
public sealed class DueAtStartTest
{
    [Fact]
    public async Task It_knows_the_address_that_clients_are_told()
    {
        var due = new Due();
        using var backend = LocalBackend.Start(
            new BackendOptions
            {
                Clock = new ImpatientClock(),
                Content = TestContent.Backend,
                MakeFeatures = () => [.. Features.Make(), due],
            }
        );
        Assert.Equal(backend.Address, await due.Address);
    }

    private sealed class Due : IBackendFeature
    {
        private const string Name = "test.due";
        private readonly TaskCompletionSource<string> _address = new(
            TaskCreationOptions.RunContinuationsAsynchronously
        );

        public Task<string> Address => _address.Task;

        public void Map(Routes routes) => routes.Due(Name, call => _address.SetResult(call.Address));

        public void Begin(Call call) => call.Later(call.Now, Name, new { });
    }

    /// <summary>Who doesn't want to wait is called at once.</summary>
    private sealed class ImpatientClock : TimeProvider
    {
        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
            new Timer(() => callback(state));

        private sealed class Timer(Action ring) : ITimer
        {
            public bool Change(TimeSpan dueTime, TimeSpan period)
            {
                if (dueTime == TimeSpan.Zero)
                    _ = Task.Run(ring);
                return true;
            }

            public void Dispose() { }

            public ValueTask DisposeAsync() => ValueTask.CompletedTask;
        }
    }
}
