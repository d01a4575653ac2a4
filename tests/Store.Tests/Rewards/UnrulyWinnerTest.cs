using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Store;

/// <summary>
/// Opens boxes on a bad line, with fingers that tap at random, a second device that claims the same, and sudden ends.
/// </summary>
public sealed class UnrulyWinnerTest : IDisposable
{
    private static readonly int Shows = int.Parse(Environment.GetEnvironmentVariable("SHOWS") ?? "12");

    private static readonly string[] Boxes =
    [
        "mystery_box_week_bronze",
        "mystery_box_week_gold",
        "mystery_box_week_platinum",
    ];

    private readonly RecordedLog _log = new();
    private readonly Random _chance = new(1);
    private TestApp _app = new(static table =>
        table.AddAllBelowFeatures().AddFeaturesBeside<GameboardViewModel>().AddStore()
    );
    private HqxId _player;

    public UnrulyWinnerTest() => Begin();

    private EconomyManager Economy => _app.Get<EconomyManager>();

    private DialogManager Dialogs => _app.Get<DialogManager>();

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void Every_box_gives_once_what_it_shows()
    {
        for (var i = 0; i < Shows; i++)
        {
            var id = Win(Boxes[_chance.Next(Boxes.Length)]);
            if (
                _app.Get<MysteryBoxManager>().GetUnclaimedMysteryBoxes().FirstOrDefault(one => one.Id == id)
                is not { } box
            )
                continue;
            var worst = _chance.Next(3) == 0 ? 3 : 1;
            _app.Connection.NextCut = _ => (Cut)_chance.Next(worst);
            var shown = Play(_app.Get<RewardsUIManager>().ClaimMysteryBoxAndSurfaceRewards(box), id);
            _app.Connection.NextCut = static _ => Cut.None;
            if (shown is not null)
                Assert.Equal(GivenFor(id), shown.ToDictionary(one => one.ProductIdentifier, one => one.GrantedCount));
        }
        AssertBalanced();
    }

    /// <summary>Ends when nothing more comes of the box, by itself either.</summary>
    /// <returns>What the last page said, if the player came so far.</returns>
    private IReadOnlyList<MysteryBoxNormalReward>? Play(Task show, long id)
    {
        IReadOnlyList<MysteryBoxNormalReward>? shown = null;
        var end = _chance.Next(40) == 0 ? _chance.Next(300) : int.MaxValue;
        for (var frame = 0; !show.IsCompleted || IsOnItsWay(id) || Dialogs.HasDialogs; frame++)
        {
            if (frame == end)
            {
                _app = _app.Restart();
                Begin();
                show = Task.CompletedTask;
            }
            _app.Run(0.02);
            Thread.Yield();
            var dialog = Dialogs.DialogStack.GetDialog<RewardsDialogViewModel>();
            if (dialog?.CurrentConfig is RewardContentSummaryModel summary)
                shown = summary.Rewards;
            switch (_chance.Next(400))
            {
                case < 100 when dialog is { ShowNext: true } or { ShowOk: true }:
                    dialog.GoToNext();
                    break;
                case < 110 when dialog is { ShowSkipAll: true }:
                    dialog.SkipAll();
                    break;
                case 111:
                    _app.Backend.Do(call => call.Feature<Wallet>().Claim(call, _player, id));
                    break;
                case 112 or 113:
                    _app.Get<BackButtonManager>().BackButtonStack.OnBackButton();
                    break;
            }
        }
        return shown;
    }

    private bool IsOnItsWay(long id) => _app.Get<RewardsUIManager>().IsOnItsWay(id);

    /// <summary>Without a style's end, which has a dialog of its own.</summary>
    private Dictionary<string, int> GivenFor(long id)
    {
        Dictionary<string, int> given = [];
        _app.Backend.Do(call =>
            given = call.Feature<Wallet>()
                .Claim(call, _player, id)!
                .Value.Granted.Counts.Where(line => line.Key != EconomyManager.ProductIdTilesetCompleted)
                .ToDictionary(line => line.Key, line => int.Parse(line.Value))
        );
        return given;
    }

    private long Win(string package)
    {
        long id = 0;
        _app.Backend.Do(call =>
            id = call.Feature<Wallet>().AddClaimable(call, _player, package, $"{Guid.NewGuid()}", new())
        );
        _app.Wait(Economy.FetchCurrentUserInventory().ContinueWith(_ => true));
        return id;
    }

    private void Begin()
    {
        _ = (_app.Get<RewardsUIManager>(), _app.Get<ExternalAssetManager>());
        _player = _app.Play();
        _app.Until(() => Economy.HasFetchedPackages.Value && Economy.CoinBalance >= 100);
    }

    /// <summary>Waits until client and back end agree, and asks the ledger.</summary>
    private void AssertBalanced()
    {
        var coins = 0;
        _app.Backend.Do(call =>
        {
            coins = call.Feature<Wallet>().Count(call, _player, Wallet.Coins);
            // One box may hold the same thing twice.
            Assert.Empty(
                call.Data.All(
                    $"select source from ledger where count > 0 group by source having count(distinct time) > 1",
                    static row => row.GetString(0)
                )
            );
        });
        _app.Wait(Economy.FetchCurrentUserInventory().ContinueWith(_ => true));
        _app.Until(() => Economy.CoinBalance == coins);
    }
}
