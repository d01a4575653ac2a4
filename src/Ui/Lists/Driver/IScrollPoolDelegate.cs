namespace Lexaloo.Ui;

/// <summary>Whose entries a long list shows. The interfaces beside this one may tell more of them.</summary>
public interface IScrollPoolDelegate
{
    int GetCellCount();

    /// <summary>What has changed isn't shown yet, as if a finger held the list.</summary>
    bool KeepsStill => false;
}
