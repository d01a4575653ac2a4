using Lexaloo.Backend;

namespace Lexaloo.Tests;

/// <summary>Each purchase happens once: no step costs twice.</summary>
internal sealed class PaidOnce(RestlessGuest guest) : IPromise
{
    private long _payments;

    public int Patience => 0;

    public string? FindBreach()
    {
        var before = _payments;
        guest.Game.Backend.Do(call =>
            _payments = call.Data.Number(
                $"""
                select count(*) from ledger
                where product = {Wallet.Coins} and count < 0 and source not like {OtherDevice.Source + "%"}
                """
            ) ?? 0
        );
        // What was bought without a line may arrive together.
        return guest.HasGoodLine && _payments > before + 1 ? $"A step has cost {_payments - before} times." : null;
    }
}
