using System.Text;
using Brisko.Core.Net;
using Lexaloo.Simulation.Moves;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>
/// Finds buttons that pay, lose, join, leave or use something up, and take a click before anybody can have read them.
/// </summary>
internal sealed class HastyClicks
{
    private static readonly string[] CostlyRequests =
    [
        "coin_transactions",
        "coin_products/purchase",
        "energy/purchase",
        "casual_games/power_up",
        "use_power_up",
        "guilds_daily_puzzle/games/use_powerup",
        "guilds_daily_puzzle/games/desperate_buy",
        "dedid_adozav/paid_entry",
        "dedid_adozav/desperate_buy",
        "legendary_ladder/start_run",
        "collections/unlock_item",
        "collections/convert_tokens",
        "users/expire_collection_tokens",
        "guild/join",
        "guild/remove",
        "guild/request_action",
        "networkaccount/block",
        "pages/delete",
    ];

    /// <summary>In the move with which a player resigns.</summary>
    private static readonly byte[] Resigned = Encoding.UTF8.GetBytes($"\"from_x\":{(int)MoveTypeCode.Resign},");

    /// <summary>What a click asks for is stored first, and may go out only after the next click.</summary>
    private const double LongestStoring = 1;

    private readonly TestStage _stage;
    private readonly HashSet<string> _asked = [];

    private (string Path, bool IsCostly, double Time)? _lastInput;
    private double _lastCostly = double.NegativeInfinity;
    private int _frames;

    public HastyClicks(TestStage stage)
    {
        _stage = stage;
        stage.Passed += Count;
    }

    /// <summary>
    /// Only what goes out with the click, or in the frame after it, was asked for by it. What goes out again was asked for
    /// earlier.
    /// </summary>
    public void Look(WebMethod method, string url, ReadOnlySpan<byte> sent, string? key)
    {
        var isRepeated = key is not null && !_asked.Add(key);
        if (
            method != WebMethod.Get
            && !isRepeated
            && _stage.LastInput is { IsCostly: false } tap
            && (_stage.LastInput != _lastInput || _frames < 2)
            && tap.Time - _lastCostly > LongestStoring
            && (
                Array.Exists(CostlyRequests, request => url.Contains($"/{request}", StringComparison.Ordinal))
                || url.EndsWith("/moves", StringComparison.Ordinal) && sent.IndexOf(Resigned) >= 0
            )
        )
            HostLog.Error($"{tap.Path} lacks a Costly: a click on it asks at once for {url}.");
    }

    private void Count()
    {
        (_lastInput, _frames) = (_stage.LastInput, _stage.LastInput == _lastInput ? _frames + 1 : 0);
        if (_lastInput is { IsCostly: true } tap)
            _lastCostly = tap.Time;
    }
}
