/*
 * Recognises short games by how their create type begins, whatever its case, leaving out the solo
 * type, and gives them a day of patience unless the settings name another number of seconds.
 */
using Lexaloo.Simulation;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A game on the small board, which goes on each day.</summary>
internal sealed class ShortGame : GameKind
{
    public const string Prefix = "Fast";

    public override GameType Type => GameType.FastPlay;

    public override bool Is(string createType, GameDataModel data) =>
        createType.StartsWith(Prefix, StringComparison.OrdinalIgnoreCase) && createType != SoloGame.CreateType;

    public override TimeSpan? PatienceOf(Call call, StoredGame game) =>
        TimeSpan.FromSeconds(call.Setting("FastGameDurationSeconds", 86_400));
}
