/*
 * Holds the default profile frames of the ladder, an empty array until set.
 */
using Brisko.ProtoDB;

namespace Lexaloo.App;

[ProtoClass(141)]
public sealed class ProtoSoloChallengeConfig : ProtoData
{
    [ProtoMember(1)]
    public string[] DefaultLadderProfileFrames { get; set; } = [];
}
