/*
 * Registers the functions by which conditions in rows ask about experiments and the app's SKU.
 * Each asks when it is evaluated, not when it is registered, so a newly fetched variant counts at
 * the next evaluation. The functions ignore their arguments, and a missing experiment counts as
 * off.
 */
using Brisko.ProtoDB.Expressions;
using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>What the conditions in rows can ask about this game and its player.</summary>
public sealed class LexaProtoExpressionEvalContext : ProtoExpressionEvalContext
{
    public LexaProtoExpressionEvalContext(AppInfo app, IExvoManager experiments)
        : base(parentContext: null)
    {
        Add("IsGuildsEnabled", () => IsOn(ExvoOptimizations.Guilds, "enabled"));
        Add("IsEventsTabEnabled", () => IsOn(ExvoOptimizations.EventsSurfacingTests, "event_tab_enabled"));
        Add("IsIraEnabled", () => IsOn(ExvoOptimizations.IraHomeScreen, "enabled"));
        Add("IsLexa1", () => app.Sku == LexaSKU.Lexa1);
        Add("IsGameModesInEventsTabEnabled", () => IsOn(ExvoOptimizations.RN5ThTab, "game_modes_in_tab"));

        void Add(string name, Func<bool> ask) => FunctionTable.RegisterFunction(name, (_, _) => ask()).ReturnsBool();

        bool IsOn(ExvoOptimization experiment, string variable) => experiments.IsOn(experiment, variable);
    }
}
