using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Board;

// What helps the player.
internal sealed partial class PlayedBoard
{
    private const string StoredAccounts = "brisko_accounts_v2_7";

    private static readonly PowerupType[] Kinds =
    [
        PowerupType.WordClue,
        PowerupType.WordRadar,
        PowerupType.SwapPlus,
        PowerupType.HindSight,
    ];

    public int Coins => _app.Get<EconomyManager>().CoinBalance;

    public int Uses(PowerupType type) => _app.Get<PowerupManager>().GetRemainingUses(type);

    public bool HasOfEach(int uses) => Kinds.All(kind => Uses(kind) == uses);

    /// <summary>How often something was counted.</summary>
    public int Counted(string kingdom, string phylum) =>
        _told.Counts.Count(one => one.Taxonomy.Kingdom == kingdom && one.Taxonomy.Phylum == phylum);

    /// <summary>What was counted of helpers meanwhile, each with its fields in order, the value last.</summary>
    public List<string> CountedWhile(Action action)
    {
        var before = _told.Counts.Count();
        action();
        return
        [
            .. from one in _told.Counts.Skip(before)
            let fields = one.Taxonomy
            where one.Name is "currency" or "iap_quick_hits" or "timed_boost" or "powerup_prompt"
            select $"{fields.Kingdom}|{fields.Phylum}|{fields.Clazz}|{fields.Family}|{fields.Genus}|{one.Value}",
        ];
    }

    /// <summary>What was counted as given away in a turn with two swaps, each letter with a comma.</summary>
    public (string? First, string? Second) SwappedLetters =>
        (
            from one in _told.Counts
            where one.Taxonomy.Phylum == "swap_plus_supercharge_normal"
            select (one.Taxonomy.Family, one.Taxonomy.Genus)
        ).Single();

    /// <summary>Everybody who is logged in has three of each, and 100 coins.</summary>
    /// <param name="areKnown">He has been told what each of them does.</param>
    public void GetHelpers(bool areKnown = true)
    {
        _app.Get<WordClueManager>();
        _app.Get<WordRadarManager>();
        _app.Get<HindSightManager>();
        _app.Get<WordStrengthManager>();
        _app.Play();
        _app.Until(() => HasOfEach(3) && Coins == 100);
        HelperUIManager[] introductions =
        [
            _app.Get<WordClueUIManager>(),
            _app.Get<WordRadarUIManager>(),
            _app.Get<SwapPlusUIManager>(),
            _app.Get<HindSightUIManager>(),
        ];
        foreach (var introduction in areKnown ? introductions : [])
            introduction.ShowFtueTooltip();
        OpenForHelpers();
    }

    /// <summary>Of the points that the player makes with a move.</summary>
    public void SetAverage(float points) =>
        _app.Get<PlayerStatsManager>().GetOrAddStatsModel(_app.Get<LoginManager>().HqxId).Stats = new()
        {
            AverageMoveScore = points,
        };

    /// <summary>Whether the helper would help the player now.</summary>
    public bool Reminds<T>()
        where T : HelperUIManager => _app.Wait(_app.Get<T>().Popups.Last().ShouldShow());

    /// <summary>Whether its hint still waits for the player.</summary>
    public bool Introduces<T>()
        where T : HelperUIManager => _app.Get<T>().CanShowFtue;

    public void Remind<T>()
        where T : HelperUIManager
    {
        _app.Get<T>().Popups.Last().Show();
        Settle();
    }

    /// <summary>As before the first time.</summary>
    public void Explain<T>()
        where T : HelperUIManager
    {
        _app.Get<T>().ShowFtueTooltip();
        Settle();
    }

    /// <summary>As if the player had made some in other games.</summary>
    public void CountMoves<T>(int moves)
        where T : HelperUIManager
    {
        for (; moves > 0; moves--)
            _app.Get<T>().OnEvent(new SimulationChangedEvent(Simulation, SimulationUpdateReason.PlayerMadeMove));
    }

    /// <summary>As if the back end had told the app so. Only for what nobody has asked for yet.</summary>
    public void Tune(ExvoOptimization experiment, string variable, string value)
    {
        var experiments = _app.Get<ExvoManager>();
        _app.Until(() => experiments.CurrentState.Value == ExvoManager.State.NetworkDataAvailable);
        ((IDictionary<string, string>)experiments.GetOptimization(experiment)!.Variables!)[variable] = value;
    }

    /// <summary>Also waits for the search, on which they depend.</summary>
    public void OpenForHelpers()
    {
        Open();
        UntilIdle();
        _app.Until(() => _app.Get<WordRadarManager>().WordRadarModel is not null);
        Settle();
    }

    /// <summary>A poor word from the tiles of a good one.</summary>
    public void LayIn()
    {
        Lay("I", 7, 7);
        Lay("N", 8, 7);
    }

    /// <summary>It may have to be bought first, and the back end takes its time.</summary>
    public void Use(string helper, TileColorStatus lights)
    {
        Stage.Tap(helper);
        _app.Until(() => SquaresWith(lights).Count > 0);
        Settle();
    }

    /// <summary>Something happens in the instant in which a helper is being paid.</summary>
    public void WhilePaying(Action happens) =>
        _app.Answers.Lost = request =>
        {
            if (request.RequestId == "post_coin_transactions")
                happens();
            return Loss.Nothing;
        };

    /// <summary>The helper is paid, but the game never hears of it.</summary>
    public void LoseReceipts() =>
        _app.Answers.Lost = static request =>
            request.RequestId == "post_coin_transactions" ? Loss.Answer : Loss.Nothing;

    /// <summary>The player logs in where he has never played. The board stays behind.</summary>
    public void SwitchDevice()
    {
        _app.Until(() => !_app.Get<EconomyManager>().HasSomethingToSend);
        var sent = _app.Get<RemoteStorageManager>().SendNow();
        _app.Until(() => sent.IsCompleted);
        var account = _app.Preferences.GetString(StoredAccounts, "");
        _app = _app.Restart(onNewDevice: true);
        _app.Preferences.SetString(StoredAccounts, account);
        _app.Get<EconomyManager>();
        _app.Get<WordRadarUIManager>();
        _app.Play();
    }

    public bool CanLookBack => _app.Get<HindSightManager>().HasMoreMoves;

    /// <summary>Shows a better word than the last one.</summary>
    /// <returns>The word.</returns>
    public string LookBack()
    {
        var manager = _app.Get<HindSightManager>();
        _app.Until(() => CanLookBack);
        Stage.Tap("HindSightButton");
        _app.Until(() => manager.IsHindSightVisible);
        Settle();
        return string.Concat(
            Stage.Find("BetterWord").Children.Select(static tile => tile.Get<HindSightTileViewModel>()!.Letter)
        );
    }

    /// <summary>As the rows name it.</summary>
    public bool IsDue(string popup) => _app.Wait(Popup(popup).ShouldShow());

    public void Show(string popup)
    {
        Popup(popup).Show();
        Settle();
    }

    private static PopupConfig Popup(string key) =>
        ModelRoot
            .Instance!.Managers.OfType<IPopupSource>()
            .SelectMany(static source => source.Popups)
            .Single(popup => popup.Key == key);

    /// <summary>The helper costs nothing for some time.</summary>
    /// <param name="prize">A package.</param>
    public void Win(string prize, PowerupType helper)
    {
        var player = _app.Get<LoginManager>().HqxId;
        _app.Backend.Do(call => call.Feature<Wallet>().Give(call, player, prize, prize));
        _app.Get<EconomyManager>().FetchCurrentUserInventory(FetchInventoryReason.ColdLaunch);
        _app.Until(() => _app.Get<PowerupManager>().IsTimedPowerupActive(helper));
        Settle();
    }

    /// <summary>Those that are new after a swap.</summary>
    public int CountGlowingTiles() =>
        Screen.TileRackViewModel!.Object.Below<TileViewModel>().Count(static tile => tile.SwapPlusGlow!.Alpha > 0);

    /// <summary>The player's move arrives from another device.</summary>
    public void PlayElsewhere() =>
        AcceptedMoves.Accept(Game, _bot.PlayTurn(Replay(), Game.LocalPlayer!.HqxId, new Random(1)));

    /// <summary>Before the next frame.</summary>
    public void Pass(int seconds) => _app.Clock.Advance(TimeSpan.FromSeconds(seconds));

    /// <summary>The player does so in the settings of his device, and comes back to the game.</summary>
    public void TurnClock(TimeSpan by)
    {
        ModelRoot.Instance!.HandleApplicationPause(true);
        TimeUtil.Clock = new TurnedClock(_app.Clock, by);
        Settle();
        ModelRoot.Instance.HandleApplicationPause(false);
        Settle();
    }

    public void Spend(PowerupType type)
    {
        while (Uses(type) > 0)
            _app.Wait(_app.Get<PowerupManager>().UsePowerupFromInventory(type));
    }

    /// <summary>Their numbers, counted row by row.</summary>
    public List<int> SquaresWith(TileColorStatus status) =>
        [
            .. from square in Screen.Board!.BoardTileViewModels.Index()
            where square.Item.TileColorStatus == status
            select square.Index,
        ];
}
