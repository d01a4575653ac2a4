using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Wire;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests.App;

public sealed class ConfigManagerTest : IDisposable, IEventSubscriber<ConfigUpdatedEvent>
{
    private readonly TestApp _app;
    private string _answer = """{"OptimizationWarmLaunchFetchStalenessInterval":60,"MaxActiveGamesForCreate":"30"}""";
    private int _status = 503;
    private EventHandle<ConfigUpdatedEvent>? _subscription;
    private ConfigModel? _announced;

    public ConfigManagerTest()
    {
        _app = new TestApp(static _ => { }, Answer);
        GameEventBus.Instance.Subscribe(this, ref _subscription);
    }

    void IEventSubscriber<ConfigUpdatedEvent>.OnEvent(ConfigUpdatedEvent eventData) =>
        _announced = eventData.Configuration;

    public void Dispose()
    {
        GameEventBus.Instance.Unsubscribe(ref _subscription);
        _app.Dispose();
    }

    [Fact]
    public void Settings_hold_until_the_back_end_answers()
    {
        var config = _app.Get<ConfigManager>();
        Assert.Equal(3600, config.CurrentConfiguration.OptimizationWarmLaunchFetchStalenessInterval);
        Assert.Null(_app.Wait(config.FetchConfig()));
        Assert.False(config.UpdatedFromServer.Value);
        Assert.Null(_announced);

        _status = 200;
        _app.Wait(config.FetchConfig());
        Assert.True(config.UpdatedFromServer.Value);
        Assert.Same(config.CurrentConfiguration, _announced);
        Assert.Equal(60, _announced!.OptimizationWarmLaunchFetchStalenessInterval);
        Assert.Equal(30, _announced.MaxActiveGamesForCreate);
    }

    /// <summary>Such as the words of the day, of which it knows some in advance.</summary>
    [Fact]
    public void A_game_that_stays_open_for_days_asks_anew_when_the_player_comes_back()
    {
        _status = 200;
        var config = _app.Get<ConfigManager>();
        _app.Wait(config.FetchConfig());
        var first = _announced;
        GameEventBus.Instance.Dispatch(new WarmLaunchedEvent());
        _app.Run(1);
        Assert.Same(first, _announced);
        _app.Skip(TimeSpan.FromDays(2));
        GameEventBus.Instance.Dispatch(new WarmLaunchedEvent());
        _app.Until(() => _announced != first);
    }

    [Fact]
    public void An_answer_that_is_none_changes_nothing()
    {
        using var expected = new RecordedLog();
        (_status, _answer) = (200, "<html>");
        var config = _app.Get<ConfigManager>();
        Assert.Null(_app.Wait(config.FetchConfig()));
        Assert.Equal(3600, config.CurrentConfiguration.OptimizationWarmLaunchFetchStalenessInterval);
    }

    [Fact]
    public void Values_come_from_the_document_or_else_from_the_settings()
    {
        var database = new ProtoDatabase(new ProtoDatabaseSerializer(RecordTypes.All));
        using var file = new MemoryStream();
        new ProtoDatabaseSerializer(RecordTypes.All).Serialize(
            file,
            [
                new ProtoSetting { Id = "CoinProducts", StringValue = "radar, swap ,clue" },
                new ProtoSetting { Id = "ClubsMaxMembersPerLevel", StringValue = """{"1":20}""" },
                new ProtoSetting { Id = "PowerUpTimeOutForSafeGuard", StringValue = "1.5" },
                new ProtoSetting { Id = "CustomerSupportUrl", StringValue = "help" },
                new ProtoSetting { Id = "GuildsShouldFetchInvitesOnHublet", StringValue = "1" },
            ]
        );
        file.Position = 0;
        Assert.True(database.Load(file, "settings"));

        var settings = new ConfigModel(database);
        Assert.Equal(["radar", "swap", "clue"], settings.CoinProducts);
        Assert.Equal(20, settings.ClubsMaxMembersPerLevel!["1"]);
        Assert.Equal(1.5f, settings.PowerUpTimeOutSafeguard);
        Assert.True(settings.GuildsShouldFetchInvitesOnHublet);
        Assert.Empty(settings.PracticePartnerBotIds);
        Assert.Equal(0, settings.PrestitialDefaultRetryLoadLimit);

        var tuned = new ConfigModel(database, new ConfigResponse { PowerUpTimeOutForSafeGuard = 2 });
        Assert.Equal(2, tuned.PowerUpTimeOutSafeguard);
        Assert.Equal("help", tuned.CustomerSupportUrl);
        Assert.False(tuned.GuildsShouldFetchInvitesOnHublet);
        Assert.Equal(3, tuned.PrestitialDefaultRetryLoadLimit);
    }

    private Task Answer(HttpContext http)
    {
        http.Response.StatusCode = _status;
        return http.Response.WriteAsync(_answer);
    }
}
