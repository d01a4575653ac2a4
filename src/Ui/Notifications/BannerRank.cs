namespace Lexaloo.Ui;

/// <summary>Which of several banners comes first. Of those that the player also finds elsewhere only a few come in a row.</summary>
public enum BannerRank
{
    /// <summary>Answers what the player has just done, so it comes at once.</summary>
    Answer,

    /// <summary>Comes in any case.</summary>
    Now,

    /// <summary>What people did meanwhile, and the player finds at their faces. Comes once nothing else lies there.</summary>
    WhileAway,

    /// <summary>Something that he has won, and that waits where it belongs.</summary>
    Won,

    /// <summary>How far he is.</summary>
    Progress,
}
