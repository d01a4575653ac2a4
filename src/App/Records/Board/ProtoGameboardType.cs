using Brisko.ProtoDB;
using Lexaloo.Simulation;

namespace Lexaloo.App;

/// <summary>The screen on which a kind of game is played.</summary>
[ProtoClass(132)]
public sealed class ProtoGameboardType : ProtoPrefab
{
    [ProtoMember(40)]
    public GameType GameType { get; set; }

    [ProtoMember(41)]
    public bool ShouldPreloadOnStart { get; set; }
}
