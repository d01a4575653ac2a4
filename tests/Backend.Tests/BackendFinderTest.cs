using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Lexaloo.Backend;
using Lexaloo.Tests.Services;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json;

namespace Lexaloo.Tests;

public sealed class BackendFinderTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>Whoever opens the game right after he has closed it meets the last one's back end.</summary>
    [Fact]
    public async Task One_that_has_ended_since_it_answered_is_none()
    {
        var process = int.MaxValue;
        using var finder = new BackendFinder(_folder, Launch, new EndlessPatience());
        await using var backend = await LoopbackServer.Start(Answer, port: new Uri(finder.Address.Url).Port);
        Assert.Equal(BackendProblem.None, await finder.Find(isFirst: false, TestContext.Current.CancellationToken));
        Assert.Equal(Environment.ProcessId, process);

        Process? Launch()
        {
            process = Environment.ProcessId;
            return null;
        }

        Task Answer(HttpContext http)
        {
            var proof = Health.Proof(finder.Address.Secret, http.Request.Query["challenge"]!);
            return http.Response.WriteAsync(
                JsonConvert.SerializeObject(new HealthReport(BackendBuild.Id, process, proof))
            );
        }
    }

    /// <summary>On a busy machine, or when it has much to read.</summary>
    [Fact]
    public async Task One_that_takes_long_to_begin_is_waited_for_and_not_started_again()
    {
        var launches = 0;
        using var finder = new BackendFinder(_folder, Launch, new FastClock());
        for (var search = 0; search < 3; search++)
            Assert.Equal(
                BackendProblem.Starting,
                await finder.Find(isFirst: search == 0, TestContext.Current.CancellationToken)
            );
        Assert.Equal(1, launches);

        Process Launch()
        {
            launches++;
            return Process.GetCurrentProcess();
        }
    }

    [Fact]
    public void A_port_that_another_program_has_taken_meanwhile_is_given_up_unless_the_back_end_runs()
    {
        var known = Find();
        Assert.Equal(known, Find());
        using var stranger = new TcpListener(IPAddress.Loopback, known.LinePort);
        stranger.Start();
        using (BackendProcess.TryTake(_folder))
            Assert.Equal(known, Find());
        var chosen = Find();
        Assert.NotEqual(known.LinePort, chosen.LinePort);
        Assert.Equal(chosen, BackendAddress.Of(_folder));

        BackendAddress Find()
        {
            using var finder = new BackendFinder(_folder, static () => null, TimeProvider.System);
            return finder.Address;
        }
    }

    /// <summary>Waits like the system's clock, but never too long.</summary>
    private sealed class EndlessPatience : TimeProvider
    {
        public override long GetTimestamp() => 0;
    }
}
