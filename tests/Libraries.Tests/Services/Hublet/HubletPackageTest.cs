using Brisko.Core;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Hublet;
using Brisko.Plenk.Services.Track;

namespace Lexaloo.Tests.Services;

public class HubletPackageTest
{
    [Fact]
    public void The_first_player_who_logs_in_is_connected_and_later_tokens_start_nothing()
    {
        var main = new MainThread();
        using var server = new HubletServer();
        var builder = new Plenk.Builder(new PlenkSettings("7", "77", "1.2.3"));
        builder.Register<PlenkDependencyServicesHublet>();
        builder.Set<ThreadDispatcherBase>(main);
        builder.Set<TrackServiceBase>(new SilentTrackService());
        builder.Set(new HubletSettings.Builder { Host = "127.0.0.1", Port = server.Port }.Build()!);
        using var kit = builder.Build(validateDependencyUnions: true);
        var session = new ServiceSession(null, new Vrid(42), Snid.IrvoGameAccount, new Snuid("42"), null);

        kit.Get<ServiceClientBase>().SetSession(session);
        main.RunFrame();
        Assert.Null(server.NextPeer());
        session.SetToken("token", DateTime.MaxValue);

        HubletServer.Peer? peer = null;
        string? line = null;
        main.RunUntil(() => (peer ??= server.NextPeer()) != null);
        main.RunUntil(() => (line = peer!.NextLine()) != null);
        Assert.Equal("5 session access_token:nat|47|7|token cid:3", line);

        var client = kit.Get<HubletClientBase>();
        client.Disconnect();
        var changes = 0;
        client.StateChanged += (_, _) => changes++;
        session.SetToken("another", DateTime.MaxValue);
        Assert.Equal(0, changes);
    }
}
