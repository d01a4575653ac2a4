/*
 * Moves one ability icon across the board in two cases: after a move whose points an ability has
 * changed, and when the player is about to move with a newly won ability. ShowBonus is the first
 * way in and TakeState the second, and both end in Fly. They share one icon and one sequence, so
 * there is only ever one flight, and a new one ends the one before.
 */
using System.Collections;
using System.Numerics;

namespace Lexaloo.Solo;

/// <summary>Shows on the board which ability has changed a player's points, and that a new one is in the wallet now.</summary>
public sealed class AbilityFlightsViewModel : BoardPartViewModel, IMoveBonusView
{
    private const float FlySeconds = 1;

    // After the player has looked at the board.
    private const float SecondsBeforeWallet = 2;

    /// <summary>
    /// The latest flight. It is kept after its end, until the next one replaces it.
    /// </summary>
    private Sequence? _flight;

    /// <summary>Hidden but for its way.</summary>
    [Set, RequireField]
    public LegendaryLadderAbilityViewModel Flying { get; set; } = null!;

    [Set, RequireField]
    public Group FlyingGroup { get; set; } = null!;

    /// <summary>The points of the last word.</summary>
    [Set, RequireField]
    public Box LastScore { get; set; } = null!;

    [Set, RequireField]
    public Box PlayersFace { get; set; } = null!;

    [Set, RequireField]
    public Box OpponentsFace { get; set; } = null!;

    [Set, RequireField]
    public Box Wallet { get; set; } = null!;

    /// <summary>There a new one lies over nothing that the player looks at.</summary>
    [Set, RequireField]
    public Box Helpers { get; set; } = null!;

    private static LegendaryLadderManager Ladder => ModelRoot.LegendaryLadderManager;

    /// <summary>
    /// Ends at once without a simulation or an ability to show. Only the first bonus of the move is
    /// looked at, so a move with several still makes one flight.
    /// </summary>
    public IEnumerator ShowBonus(bool isOpponents)
    {
        if (
            Simulation is not { } simulation
            || Ladder.GetBonusesOfLastMove(simulation).Select(static bonus => bonus.Ability).FirstOrDefault()
                is not { } ability
        )
            yield break;
        // The caller waits for the whole flight. For the opponent the icon leaves the player's
        // wallet, otherwise the points of the last word.
        yield return isOpponents
            ? Fly(ability, Wallet, OpponentsFace, "legendaryLadderAbilityToOpponent", soundAt: 0, stay: 0.4f)
            : Fly(ability, LastScore, PlayersFace, "legendaryLadderAbilityToPlayer", soundAt: 0.2f, stay: 0.4f);
    }

    protected override void TakeState(GameboardUIStateChangedEvent change)
    {
        // TakeFirst is asked last, when the board is at rest, the player hasn't moved and there is
        // an ability to show. Asked earlier, it could answer for a moment in which nothing flies.
        if (
            change.IsAtRest
            && Game is { LocalPlayerDidMove: false } game
            && Ladder.AccumulatedAbilities is [.., var newest]
            && ModelRoot.LegendaryLadderUIManager.TakeFirst(OncePerGame.NewAbility, game)
        )
            StartRoutine(ShowInWallet(newest));
    }

    protected override void OnDestroyed()
    {
        // The sequence moves objects of this board, so it must not outlive it.
        _flight?.Kill();
        base.OnDestroyed();
    }

    private static Vector3 MiddleOf(Box box) => box.ToWorld(new(box.Area.Center, 0));

    private IEnumerator ShowInWallet(LegendaryLadderAbility ability)
    {
        yield return Wait.Seconds(SecondsBeforeWallet);
        yield return Fly(ability, Helpers, Wallet, "legendaryLadderAbilityToWallet", soundAt: 0, stay: 1);
    }

    /// <param name="stay">So many seconds it can be looked at first.</param>
    private Sequence Fly(LegendaryLadderAbility ability, Box from, Box target, string sound, float soundAt, float stay)
    {
        // The earlier flight has to be completed before the icon is set up. Its last step switches
        // off the same icon and would otherwise hide the new flight.
        _flight?.Kill(complete: true);
        Flying.Initialize(this, [ability]);
        var icon = Flying.Object;
        icon.Active = true;
        icon.Place.Position = MiddleOf(from);
        icon.Place.LocalScale = new(0.5f);
        FlyingGroup.Alpha = 1;
        // With a stay of 1 the end is at 2 seconds: the icon moves from 1 to 2, shrinks from 1.6
        // and fades from 1.7. The target swells from 1.85 to 2.05 and is back to its size at 2.25,
        // and only then is the icon switched off.
        var end = stay + FlySeconds;
        return _flight = new Sequence()
            .CallAt(soundAt, () => ModelRoot.SoundSystem.OnAudioEvent(sound))
            .Insert(0, icon.Place.ScaleTo(1.5f, 0.4f).Ease(Ease.OutElastic))
            .Insert(stay, icon.Place.MoveTo(MiddleOf(target), FlySeconds).Ease(Ease.InSine))
            .Insert(end - 0.4f, icon.Place.ScaleTo(0.5f, 0.4f).Ease(Ease.InQuint))
            .Insert(end - 0.3f, FlyingGroup.FadeTo(0, 0.3f).Ease(Ease.InCubic))
            .Insert(end - 0.15f, target.ScaleTo(1.25f, 0.2f).Ease(Ease.InOutSine))
            .Insert(end + 0.05f, target.ScaleTo(1, 0.2f).Ease(Ease.InOutSine))
            .WhenComplete(() => icon.Active = false);
    }
}
