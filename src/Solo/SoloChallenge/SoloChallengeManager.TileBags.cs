using Lexaloo.Common.Objects;

namespace Lexaloo.Solo;

// Some ladders are played with tiles of their own.
public sealed partial class SoloChallengeManager
{
    private Task _repair = Task.CompletedTask;

    /// <summary>Asks for the ladder's tiles in running games that have begun without them.</summary>
    public async Task RepairSoloChallengeTileBagGames()
    {
        await _games.HasFetchedGamesSinceColdLaunch.WhenValueIsTrueAsync();
        foreach (var game in _games.AllGames.Where(NeedsTileBag).ToList())
        {
            var bag = SoloChallengeUtils.CreateOverrideTileBagRuleFromChallengeModel(
                GetSoloChallengeSequenceForGame(game)?.SequenceChallengeModel,
                game.GameData.GameLang.Value
            );
            if (bag is null)
                continue;
            var repaired = game.GameData.CustomDeepCopy();
            (repaired.ExtraRules ??= []).Add(new() { OverrideTileBagRule = bag });
            await _games.UpdateGameData(game, repaired);
        }
    }

    /// <summary>Games of an older version keep the usual ones.</summary>
    private bool NeedsTileBag(GameModel game) =>
        game is { IsGameOver: false, IsSoloSeries: true }
        && !(game.GameData.GameVersion < _config.CurrentConfiguration.SoloChallengeTileBagDistributionVersion)
        && game.GameData.ExtraRules?.Exists(static rule => rule.OverrideTileBagRule is not null) != true;

    private void RepairTileBags()
    {
        if (_repair.IsCompleted)
            (_repair = RepairSoloChallengeTileBagGames()).DoNotAwait(Log<SoloChallengeManager>.Instance);
    }
}
