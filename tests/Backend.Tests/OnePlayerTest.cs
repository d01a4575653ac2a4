using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;

namespace Lexaloo.Tests;

/// <summary>Ann plays at a back end whose clock the test turns.</summary>
public abstract class OnePlayerTest : IAsyncLifetime
{
    private protected readonly ManualTime _time = new();
    private protected readonly LocalBackend _backend;
    private protected readonly Phone _phone;
    private protected HqxId _ann;

    /// <param name="start">For what there isn't on all days.</param>
    protected OnePlayerTest(DateTimeOffset? start = null)
    {
        _time.Advance((start ?? _time.GetUtcNow()) - _time.GetUtcNow());
        _backend = LocalBackend.Start(new BackendOptions { Clock = _time, Content = TestContent.Backend });
        _phone = new Phone(_backend);
    }

    public virtual async ValueTask InitializeAsync() => _ann = new HqxId(await _phone.Play());

    public ValueTask DisposeAsync()
    {
        _phone.Dispose();
        _backend.Dispose();
        return ValueTask.CompletedTask;
    }

    /// <summary>What she says to the offer of another move.</summary>
    /// <param name="way">By which she pays, if not with coins.</param>
    private protected Task<(int Status, dynamic Answer)> AnswerOffer(
        long game,
        int uses,
        int delay,
        string? way = null
    ) =>
        _phone.Ask(
            WebMethod.Put,
            $"hqx/games/{game}",
            new
            {
                game_data = new
                {
                    num_of_desperate_buy_uses = uses,
                    cost = new { type = way },
                    extra_rules = new[] { new { MoveCountGameOverRule = new { game_over_delay = delay } } },
                },
            }
        );
}
