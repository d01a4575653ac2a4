namespace Lexaloo.Game;

/// <summary>Knows which features a new player has already.</summary>
public interface IFeatureProgressionManager
{
    bool IsFeatureUnlocked(MilestoneFeatureNames feature);
}
