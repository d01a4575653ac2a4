using Lexaloo.Backend;

namespace Lexaloo.Tests;

/// <summary>Each purchase happens once: no step costs the same twice.</summary>
internal sealed class PaidOnce(RestlessGuest guest) : IPromise
{
    private long _lastEntry;

    public int Patience => 0;

    public string? FindBreach()
    {
        long? twice = null;
        guest.Game.Backend.Do(call =>
        {
            // What an earlier step has bought may arrive in this one, too.
            twice = call.Data.Number(
                $"""
                select -count from ledger
                where product = {Wallet.Coins} and count < 0 and source not like {OtherDevice.Source
                    + "%"} and id > {_lastEntry}
                group by count having count(*) > 1
                """
            );
            _lastEntry = call.Data.Number($"select max(id) from ledger") ?? 0;
        });
        // What was bought without a line may arrive together.
        return guest.HasGoodLine && twice is not null ? $"A step has cost {twice} coins more than once." : null;
    }
}
