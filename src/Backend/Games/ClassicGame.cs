using Lexaloo.Simulation;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

internal sealed class ClassicGame : GameKind
{
    public override GameType Type => GameType.Classic;

    public override bool Is(string createType, GameDataModel data) => true;
}
