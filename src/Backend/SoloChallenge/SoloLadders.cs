/*
 * Lists the solo sequences that the calendar finds for a span of time, or their ladders, as
 * challenges for a player. The type given to the constructor decides: SoloSeriesSequence gives one
 * answer for each sequence, another type one for each ladder in it.
 */
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>The sequences of solo ladders, or the ladders in them.</summary>
internal sealed class SoloLadders(ChallengeType type) : ChallengeKind
{
    public override ChallengeType Type => type;

    public override IEnumerable<ChallengeResponse> Find(
        Call call,
        HqxId player,
        DateTimeOffset since,
        DateTimeOffset until
    ) =>
        SoloCalendar
            .Find(call, since, until)
            .SelectMany(sequence =>
                type == ChallengeType.SoloSeriesSequence
                    ? [SoloShown.SequenceOf(call, player, sequence)]
                    : sequence.Ladders.Select((_, ladder) => SoloShown.LadderOf(call, player, sequence, ladder))
            );
}
