using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Services;

namespace Lexaloo.Tests;

public sealed class YearReportTest : IDisposable
{
    private readonly LocalBackend _backend;
    private readonly Phone _phone;
    private readonly ManualTime _time = new();

    public YearReportTest()
    {
        _backend = LocalBackend.Start(new BackendOptions { Clock = _time, Content = TestContent.Backend });
        _phone = new Phone(_backend);
    }

    public void Dispose()
    {
        _phone.Dispose();
        _backend.Dispose();
    }

    /// <summary>It shows from the middle of December on, when the player may still play his best word.</summary>
    [Fact]
    public async Task The_year_is_asked_for_again_when_it_is_over()
    {
        var player = await _phone.Play();
        _backend.Do(call =>
            call.Data.Run($"insert into solo_games (game, player, sequence, goal) values (7, {player}, 1, 1)")
        );
        var start = _time.GetUtcNow();
        var end = new DateTimeOffset(start.Year + 1, 1, 1, 0, 0, 0, default);
        var moves = 0u;
        foreach (var (now, expiry) in new[] { (end.AddDays(-12), end), (end.AddDays(1), end.AddMonths(1)) })
        {
            _time.Advance(now - _time.GetUtcNow());
            await _phone.Return();
            var played = now.AddDays(-2).ToUnixTimeSeconds();
            _backend.Do(call =>
            {
                for (var move = 0; move < 10; move++)
                    call.Data.Run(
                        $"insert into plays values ({player}, 1002, 7, {played}, 20, {"QUIZ"}, 3, 1, 0, 2, 0, {""})"
                    );
            });
            var answer = await _phone.Await(
                _phone.Client.RequestString("hqx/stats/aggregated_stats?granularity=year", WebMethod.Get, (string?)null)
            );
            var report = ProtoWordAggregatedStatsResponse.Parser.ParseFrom(answer.Response!.Bytes);
            moves += 10;
            Assert.Equal(expiry, DateTimeOffset.FromUnixTimeSeconds((long)report.Expiry));
            Assert.Equal((moves, moves), (report.Stats.TotalMoves, report.Stats.TotalSoloSeriesMoves));
        }
    }
}
