using Lexaloo.App;
using Lexaloo.Simulation;

namespace Lexaloo.Game;

/// <summary>What players may do in a mode of the game. How it shows itself around the board says <c>BoardMode</c>.</summary>
/// <param name="Settings">The mode whose settings of helpers count here.</param>
/// <param name="Upgrades">
/// How switches and packages name the mode where players can have more of what a helper has shown.
/// </param>
public sealed record GameMode(GameType Settings, (string Switch, string Package)? Upgrades = null)
{
    private static readonly (string, string) WithPeople = ("pvp", "classic");
    private static readonly (string, string) OnLadders = ("sochal", "sochal");

    private static readonly Dictionary<GameType, GameMode> All = new()
    {
        [GameType.Classic] = new(GameType.Classic, WithPeople)
        {
            FreeHelpers = [PowerupType.WordClue, PowerupType.WordRadar, PowerupType.SwapPlus, PowerupType.HindSight],
            IntroducesHelpers = true,
            HasSwapPlus = true,
            HasHindSight = true,
            HasWordMeter = true,
            HasStickers = true,
        },
        [GameType.FastPlay] = new(GameType.FastPlay)
        {
            FreeHelpers = [PowerupType.WordClue],
            IntroducesHelpers = true,
            HasSwapPlus = true,
            HasHindSight = true,
            HasStickers = true,
        },
        [GameType.VadevIdeve] = new(GameType.Classic, WithPeople)
        {
            HasSwapPlus = true,
            AlwaysSwapsTwice = true,
            IsEndedByBackend = true,
            HasWordMeter = true,
            HasStickers = true,
        },
        [GameType.SoloSeries] = new(GameType.SoloSeries, OnLadders)
        {
            FreeHelpers = [PowerupType.WordClue, PowerupType.WordRadar, PowerupType.SwapPlus],
            HasSwapPlus = true,
            HasWordMeter = true,
            HasRematch = false,
        },
        [GameType.LegendaryLadder] = new(GameType.SoloSeries, OnLadders)
        {
            FreeHelpers = [PowerupType.WordClue, PowerupType.WordRadar, PowerupType.SwapPlus],
            HasSwapPlus = true,
            HasWordMeter = true,
            HasRematch = false,
        },
        [GameType.DailyChallenge] = new(GameType.DailyChallenge, ("dwp", "dwp"))
        {
            TakesOneWord = true,
            FreeHelpers = [PowerupType.WordClue, PowerupType.WordRadar],
            HasWordMeter = true,
        },
        [GameType.OneWord] = new(GameType.OneWord, WithPeople)
        {
            TakesOneWord = true,
            FreeHelpers = [PowerupType.WordClue, PowerupType.WordRadar],
        },
        [GameType.Onboarding] = new(GameType.Onboarding)
        {
            IntroducesHelpers = true,
            HasWordMeter = true,
            HasStickers = true,
        },
    };

    /// <summary>They cost nothing for a while after a prize.</summary>
    public IReadOnlyList<PowerupType> FreeHelpers { get; private init; } = [];

    /// <summary>Hints tell of helpers when they could be of use.</summary>
    public bool IntroducesHelpers { get; private init; }

    public bool HasSwapPlus { get; private init; }

    /// <summary>Whatever the switches say.</summary>
    public bool AlwaysSwapsTwice { get; private init; }

    public bool HasHindSight { get; private init; }
    public bool HasWordMeter { get; private init; }
    public bool HasStickers { get; private init; }

    /// <summary>The board is left after one word.</summary>
    public bool TakesOneWord { get; private init; }

    /// <summary>It adds to the last move what nobody else knows, so no client can tell who has won.</summary>
    public bool IsEndedByBackend { get; private init; }

    /// <summary>The same two can play again.</summary>
    public bool HasRematch { get; private init; } = true;

    public static GameMode Of(GameType type) => All.GetValueOrDefault(type) ?? new(type);

    /// <param name="helper">As the switches begin, like "wc_plus".</param>
    public bool OffersMore(ExvoResult? experiment, string helper) =>
        Upgrades is { Switch: var mode } && experiment.IsOn($"{helper}_enable_plus_{mode}");

    /// <param name="helper">As the packages begin, like "lxo3_vision_plus".</param>
    /// <returns>None for modes without such an upgrade.</returns>
    public string? NamePackage(string helper) => Upgrades is { Package: var mode } ? $"{helper}_{mode}" : null;
}
