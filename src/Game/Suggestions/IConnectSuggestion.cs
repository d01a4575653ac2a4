namespace Lexaloo.Game;

/// <summary>Offers to connect a social network, as a card among the suggested players.</summary>
public interface IConnectSuggestion
{
    bool CanLogin { get; }

    /// <summary>Else the card comes first.</summary>
    bool IsLastCellInDiscoverCarousel { get; }
}
