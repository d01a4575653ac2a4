using Lexaloo.Board;

namespace Lexaloo.Home;

/// <summary>What the back end says of the cards after a move; asked anew each time.</summary>
public sealed class AfterTurnConfigModel(ExvoManager experiments)
{
    /// <summary>For kinds that nobody has put in order.</summary>
    public const int UnusedCellOrder = 99;

    public bool IsEnabled => Read("enabled", false);

    public bool ShowOnFirstMove => Read("show_on_first_move", false);

    /// <summary>Not while a game waits for the player.</summary>
    public bool OnlyShowOnNoTurn => Read("only_show_on_no_turn", false);

    public int TotalCells => Enum.GetValues<AfterTurnSection>().Sum(GetLength);

    /// <summary>Games come first whose streak ends soon, and not those that wait longest.</summary>
    public bool SortsByStreakExpiration =>
        Optimization?.GetOrDefaultVariable("pvp_sorting_method", "") == "streak_expiration";

    /// <summary>In this order the kinds take their places.</summary>
    public IReadOnlyList<AfterTurnCellType> CellPriority => ReadTypes("cell_priority");

    /// <summary>How often a game is passed over before it is held back; below 1 none is.</summary>
    public int IgnoreThreshold => Read("ignore_threshold", 0);

    public int DeprioritizationCooldownSeconds => Read("deprioritization_cooldown_seconds", 0);

    private ExvoResult? Optimization => experiments.GetOptimization(ExvoOptimizations.ATUX);

    /// <summary>The most cards that the section has.</summary>
    public int GetLength(AfterTurnSection section) =>
        Read(
            section switch
            {
                AfterTurnSection.Pvp => "pvp_section_length",
                AfterTurnSection.CreateGame => "create_game_section_length",
                AfterTurnSection.Pve => "pve_section_length",
                _ => "action_section_length",
            },
            0
        );

    /// <summary>Where the cards of a kind are shown, the smallest first.</summary>
    public IReadOnlyDictionary<AfterTurnCellType, int> GetCellOrder()
    {
        var order = Enum.GetValues<AfterTurnCellType>().ToDictionary(type => type, _ => UnusedCellOrder);
        foreach (var (place, type) in ReadTypes("global_card_order").Index())
            order[type] = place;
        return order;
    }

    /// <summary>Kinds that this app doesn't know are passed over.</summary>
    private List<AfterTurnCellType> ReadTypes(string variable)
    {
        var types = new List<AfterTurnCellType>();
        foreach (var name in Optimization?.GetJSONVariable<string[]>(variable) ?? [])
            if (Enum.TryParse<AfterTurnCellType>(name, out var type))
                types.Add(type);
        return types;
    }

    private T Read<T>(string variable, T missing)
        where T : struct => Optimization is { } found ? found.GetOrDefaultVariable(variable, missing) : missing;
}
