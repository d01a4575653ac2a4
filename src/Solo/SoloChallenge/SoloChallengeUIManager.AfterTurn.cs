/*
 * Offers solo games as cells after a turn elsewhere, in a free and a paid kind for mini ladders
 * and for flash challenges. KindOf gives each kind two callbacks, and both look up the goal
 * through Find when they are asked. MakeCell then turns the goal found into the texts of the cell.
 * Nothing is cached, so a cell follows the state of the sequence and its game.
 */
namespace Lexaloo.Solo;

// What is offered after a turn in another game.
public sealed partial class SoloChallengeUIManager : IAfterTurnFeature
{
    public IEnumerable<AfterTurnCellKind> AfterTurnCells =>
        [
            KindOf(AfterTurnCellType.SoloChallengePlay, SoloChallengeSequenceType.MiniLadder, costsTickets: false),
            KindOf(AfterTurnCellType.SoloChallengePayEnergy, SoloChallengeSequenceType.MiniLadder, costsTickets: true),
            KindOf(AfterTurnCellType.FlashSoloChallengePlay, SoloChallengeSequenceType.Flash, costsTickets: false),
            KindOf(AfterTurnCellType.FlashSoloChallengePayEnergy, SoloChallengeSequenceType.Flash, costsTickets: true),
        ];

    /// <summary>Goes on with the sequence's game, or begins the next.</summary>
    /// <param name="fromTaxonomy">Where the player asked for it.</param>
    public async Task<GameModel?> PlayNext(SoloChallengeSequence sequence, string fromTaxonomy)
    {
        if (_solo.GetActiveGameForSequence(sequence) is { } game)
        {
            await CheckSupportedGameAndShow(game);
            return game;
        }
        return GetNextGoalWithChallengeToSurface(sequence) is var (challenge, goal)
            ? await CreateGameAfterEnergySpend(goal.Index, fromTaxonomy, challenge)
            : null;
    }

    /// <returns>In tickets; none when there is no goal to play for.</returns>
    public int? GetNextGoalWithChallengeEnergyCost(SoloChallengeSequence? sequence) =>
        GetNextGoalWithChallengeToSurface(sequence) is var (challenge, goal)
            ? _solo.GetEnergyCostForGoal(goal.Index, challenge)
            : null;

    /// <summary>
    /// The kind is shown if Find has a goal, and its list then holds one cell. The list asks again,
    /// so it comes out empty if the goal has gone in between.
    /// </summary>
    private AfterTurnCellKind KindOf(AfterTurnCellType type, SoloChallengeSequenceType sequences, bool costsTickets)
    {
        return new(
            type,
            AfterTurnSection.Pve,
            () => Find() is not null,
            _ => Find() is { } next ? [MakeCell(type, next)] : []
        );

        // Free and paid kinds test the same condition for opposite answers, so at most one of a
        // pair fits at a time. With a cost of 2 and no running game the paid kind fits; once the
        // game runs, the free one does, as going on costs nothing. All the conditions joined by &&
        // must hold, or the result is null.
        SoloChallengeWithBotGoal? Find() =>
            (sequences == SoloChallengeSequenceType.MiniLadder || _solo.IsFlashSoloChallengeAvailable())
            && _solo.GetEarliestActiveSequenceForType(sequences) is { IsMasteryCompleted: false } sequence
            && GetNextGoalWithChallengeToSurface(sequence) is var (challenge, goal)
            && costsTickets
                == (_solo.GetEnergyCostForGoal(goal.Index, challenge) > 0 && !_solo.HasActiveGameForSequence(sequence))
                ? new(challenge, goal)
                : null;
    }

    private AfterTurnCellModel MakeCell(AfterTurnCellType type, SoloChallengeWithBotGoal next)
    {
        var sequence = next.Challenge.ParentSequence;
        return new(
            type,
            SoloChallengeTexts.Find(sequence, SoloChallengeThemeHelper.GetBotNameKeyForGoal(next.Goal)),
            LocMain.Text("k3_solo_series_button_play")
        )
        {
            // A running game shows its score, so the player sees that he goes on with it;
            // otherwise the event's name stands there.
            Subtitle = _solo.GetActiveGameForSequence(sequence) is { } game
                ? LocMain.Text("gamelist_vs", game.LocalPlayerScore, game.OpponentScore)
                : SoloChallengeTexts.Find(sequence, SoloChallengeThemeHelper.GetEventNameKey()),
        };
    }
}
