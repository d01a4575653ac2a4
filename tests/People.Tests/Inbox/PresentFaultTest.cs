using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Inbox;

/// <summary>
/// New players claim their first present on one device or the other, over a bad line, while game and back end are killed.
/// </summary>
public sealed class PresentFaultTest : IDisposable
{
    private const string Present = "news_welcome";

    private readonly RecordedLog _log = new(most: 20);
    private readonly Random _chance = new(4);
    private readonly FaultyDevices _devices = new(
        static table =>
            table
                .AddAllBelowFeatures()
                .AddFeaturesBeside<GameboardViewModel>()
                .AddStore()
                .AddFeaturesBeside<UIScreenInboxViewModel>(),
        seed: 9,
        static app =>
        {
            var (inbox, screen) = (app.Get<InboxManager>(), app.Get<InboxScreenUIManager>());
            _ = app.Get<IncentivizedDeeplinkUIManager>();
            var economy = app.Get<EconomyManager>();
            app.Play();
            app.Until(() =>
                economy.HasFetchedPackages.Value && inbox.MessagesUpdated.Value && screen.IsInitialized.Value
            );
        }
    );

    private TestApp App => _devices.App;

    private InboxMessageModel? Card =>
        App.Get<InboxScreenUIManager>().SortedMessages.FirstOrDefault(static one => one.Data.CtaReward == Present);

    public void Dispose()
    {
        _devices.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void Each_has_it_once_and_its_card_goes_on_both_devices() => Play(players: 4);

    /// <summary>Takes some minutes.</summary>
    [Fact(Explicit = true)]
    public void So_do_300_players() => Play(players: 300);

    private void Play(int players)
    {
        _devices.Play();
        for (; players > 0; players--)
        {
            BeginOnTwoDevices();
            Assert.NotNull(Card);
            for (var step = _chance.Next(2, 8); step > 0; step--)
                Claim();
            AssertHadOnce();
        }
        Assert.NotEqual(0, _devices.Line.Faults);
    }

    private void BeginOnTwoDevices()
    {
        _devices.AddDevice();
        _devices.Play();
        _devices.AddDeviceOfPlayer();
    }

    private void Claim()
    {
        if (Card is { } card)
            _ = App.Get<IncentivizedDeeplinkUIManager>()
                .HandleDeeplink(new() { LxGrantID = Present, LxInboxMessageID = card.Id }, static () => { });
        App.Run(seconds: _chance.NextDouble() * 0.2);
        _devices.Suffer(_chance.Next(5));
    }

    private void AssertHadOnce()
    {
        var badness = _devices.Line.Badness;
        _devices.Line.Badness = 0;
        App.Until(() =>
        {
            // Whoever still sees the card takes the present now.
            if (Card is not null)
                Claim();
            App.Run(seconds: 1);
            return Card is null;
        });
        for (var device = 0; device < 2; device++)
        {
            _devices.Switch();
            Assert.Null(Card);
            var (economy, player) = (App.Get<EconomyManager>(), App.Get<LoginManager>().HqxId);
            CurrentUserInventoryResponse told = null!;
            var given = 0L;
            App.Until(() =>
            {
                App.Run(seconds: 0.1);
                _devices.Backend.Do(call =>
                {
                    told = call.Feature<Wallet>().Read(call, player);
                    given = call.Data.Number(
                        $"select count(*) from gifts where player = {player.Value} and package = {Present}"
                    ) ?? 0;
                });
                return economy.Model.InventoryVersion == told.InventoryVersion;
            });
            Assert.Equal((1L, told.Coins), (given, economy.CoinBalance));
        }
        _devices.Line.Badness = badness;
    }
}
