using Brisko.Plenk.Services.Hublet;

namespace Lexaloo.Tests.Services;

public class HubletLogTest
{
    [Fact]
    public void The_players_token_is_never_logged()
    {
        using var log = new RecordedLog();
        using var game = new HubletFixture();
        game.Client.SetHandler("chat", _ => throw new InvalidOperationException("on purpose"));
        game.Login();
        var peer = game.Accept();

        // A server that quotes what it was sent, wherever it can.
        foreach (
            var line in (string[])
                [
                    "what is {0}?",
                    "session gid:{0}",
                    "ipub type:chat msg:{0}",
                    "ipub type:{0} msg:",
                    """isys error:{"errorCode":500,"errorMessage":"{0}"}""",
                    """isys error:{"errorCode":1100,"errorMessage":"{0}"}""",
                ]
        )
            peer.Send($"{line.Replace("{0}", $"nat|47|app7|{HubletFixture.Token}")}\n");
        game.Main.RunUntil(peer.IsLeft);
        game.Main.RunUntil(() => log.Texts.Any(text => text.Contains("Unhandled hublet message")));

        Assert.Contains(log.Texts, text => text.Contains("Invalid auth credentials, manual retry necessary."));
        Assert.Equal(6, log.Texts.Count(text => text.Contains("nat|47|app7|[Redacted]")));
        Assert.DoesNotContain(log.Messages, message => $"{message}".Contains(HubletFixture.Token));
    }

    [Fact]
    public void Each_version_of_the_client_is_counted_once()
    {
        var service = new SilentTrackService();

        HubletClientv2.LogVersion(service, "9.9.9");
        HubletClientv2.LogVersion(service, "9.9.9");

        var counted = Assert.Single(service.Events);
        Assert.Equal(("count.hublet_client_version", "9.9.9"), (counted.EventName, counted.Data["kingdom"]));
    }
}
