/*
 * Plays a rewarded scene as a clock of whole seconds. Play raises the count of passed seconds,
 * from which the word, the time left and the promise all follow, and reports quartiles and finally
 * the reward to the creative. The surface's name decides what is promised.
 */
using System.Collections;

namespace Lexaloo.Store;

/// <summary>The mascot lays a word, letter by letter, and then the player has earned something.</summary>
public sealed class AdSceneViewModel : AdCreativeViewModel
{
    private const int Seconds = Scenes.Seconds;
    private const int Quartiles = 4;

    /// <summary>Where a scene gives something else than coins, by the ends of its texts' keys.</summary>
    private static readonly Dictionary<string, string> Promises = new()
    {
        [nameof(WatchToEarnSurfacingPoint.WatchToEarnPowerups)] = "clue",
        [nameof(WatchToEarnSurfacingPoint.SoloChallengeEnergy)] = "ticket",
        [nameof(WatchToEarnSurfacingPoint.CasualGameEvent)] = "wheels",
        [nameof(WatchToEarnSurfacingPoint.SoloChallengeDesperateBuy)] = "move",
        [nameof(WatchToEarnSurfacingPoint.GuildLeaderboard)] = "trophies",
        [nameof(WatchToEarnSurfacingPoint.DailyChallenge)] = "boards",
        [nameof(WatchToEarnSurfacingPoint.WordStrengthMeter)] = "meter",
    };

    private bool _isResting;
    /// <summary>
    /// Seconds played, without those at rest. At exactly half the time a title of five letters
    /// shows two, because the division rounds down.
    /// </summary>
    private int _passed;

    public string SecondsLeft => IsOver ? "" : $"{Seconds - _passed}";

    /// <summary>
    /// Without the cast the division would be whole, and the value would stay 1 until the end.
    /// </summary>
    public float TimeLeft => 1 - (float)_passed / Seconds;

    public bool IsOver => _passed >= Seconds;

    /// <summary>What is laid already.</summary>
    public string Word => Title[..(Title.Length * _passed / Seconds)];

    /// <summary>
    /// A surface that Promises doesn't list counts as one for coins.
    /// </summary>
    public bool BringsCoins => !Promises.ContainsKey(Creative.SurfaceName);

    public string Promise =>
        Promises.TryGetValue(Creative.SurfaceName, out var thing)
            ? LocMain.Text(IsOver ? $"ad_scene_{thing}_earned" : $"ad_scene_{thing}")
            : LocMain.Text(
                IsOver ? "ad_scene_earned" : "ad_scene_promise",
                ModelRoot.WatchToEarnUIManager.GetCoinRewardAmount(OfferedAt)
            );

    private WatchToEarnSurfacingPoint OfferedAt =>
        Enum.TryParse<WatchToEarnSurfacingPoint>(Creative.SurfaceName, out var place) ? place : default;

    /// <summary>
    /// Only stops the clock; unlike in the base, the object stays active.
    /// </summary>
    public override void Rest(bool isResting) => _isResting = isResting;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        StartRoutine(Play());
    }

    private IEnumerator Play()
    {
        Creative.PassQuartile(0);
        while (!IsOver)
        {
            yield return Wait.Seconds(1);
            if (_isResting)
                continue;
            // Compared with the value after the step, so each quartile is reported once. If a
            // scene took 20 seconds, the fifth would lead from 0 to 1.
            var quartile = _passed * Quartiles / Seconds;
            _passed++;
            if (_passed * Quartiles / Seconds is var next && next > quartile)
                Creative.PassQuartile(next);
            NotifyEverything();
        }
        // Reached only when all seconds have passed, after the last quartile has been reported.
        Creative.Earn();
    }
}
