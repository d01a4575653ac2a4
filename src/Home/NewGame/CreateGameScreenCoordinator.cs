using Lexaloo.Solo;

namespace Lexaloo.Home;

/// <summary>Decides which ways to a new game the player is offered, and in which order.</summary>
public sealed class CreateGameScreenCoordinator : InjectableBase, IGamesListFeature
{
    private static readonly string[] DefaultCardOrdering = ["discover", "sochal", "tvt", "play_friends", "prac_mode"];

    private readonly ExvoManager _experiments;
    private readonly OpenPracticePartnersManager _partners;
    private readonly DiscoverManager _suggestions;
    private readonly SettingsManager _settings;
    private readonly Func<SoloChallengeManager?> _solo;
    private readonly bool _isFirstEdition;

    public CreateGameScreenCoordinator(
        ExvoManager experiments,
        OpenPracticePartnersManager partners,
        DiscoverManager suggestions,
        SettingsManager settings,
        Func<SoloChallengeManager?> solo,
        AppInfo app
    )
    {
        (_solo, _isFirstEdition) = (solo, app.Sku == LexaSKU.Lexa1);
        (_experiments, _partners, _suggestions, _settings) = (experiments, partners, suggestions, settings);
        Init(experiments, partners, suggestions, settings);
    }

    public GamesListSectionType SectionType => GamesListSectionType.CreateGame;

    /// <summary>The first edition has the way to a new game in the list too.</summary>
    public IReadOnlyList<object> Items => _isFirstEdition ? [this] : [];

    private IEnumerable<string> CardOrdering =>
        _experiments
            .GetOptimization(ExvoOptimizations.CreateGameImprovements)
            ?.GetJSONVariable<string[]>("card_ordering")
        ?? DefaultCardOrdering;

    /// <summary>Only those that have something to offer now.</summary>
    public IReadOnlyList<CreateGameSectionModel> GetSections() =>
        IsInitialized.Value ? [.. CardOrdering.Distinct().Select(FindSection).OfType<CreateGameSectionModel>()] : [];

    private CreateGameSectionModel? FindSection(string card) =>
        card switch
        {
            "discover"
                when _settings.SettingCurrentlyEnabled(SettingsListItem.Discover)
                    && _suggestions.Items is { Count: > 0 } items => new(CreateGameSectionType.Discover, items),
            "prac_mode" when _partners.ShowOnCreateGamesList => new(
                CreateGameSectionType.OpenPracticePartners,
                [_partners]
            ),
            "sochal" when _solo()?.EarliestActiveMiniLaddersSequence is { } sequence => new(
                CreateGameSectionType.SoloChallenge,
                [sequence]
            ),
            _ => null,
        };
}
