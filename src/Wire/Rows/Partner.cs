namespace Lexaloo.Wire;

/// <summary>A practice partner: a player like others, but for who moves for him.</summary>
public sealed class Partner : IBackendRow
{
    public const int FirstId = 1001;
    public const int LastId = 1099;

    public long Id { get; set; }

    public string Name { get; set; } = "";

    /// <summary>A sticker and the colour behind it, as in "owl-DCCBFA".</summary>
    public string Portrait { get; set; } = "";

    /// <summary>Below 10, by which clients know whom to offer a new player.</summary>
    public int Level { get; set; }

    /// <summary>Whether everybody sees that it is a practice partner.</summary>
    public bool IsOpen { get; set; }

    /// <summary>Whether players may pick him. Else only a feature brings him to a game.</summary>
    public bool IsOffered { get; set; } = true;

    /// <summary>Why players may like him. Clients say of all but the open ones that they play back quickly.</summary>
    public SourceType Reason { get; set; } = SourceType.PlaysBackQuickly;

    /// <summary>The subset of the English words that he knows. 0 for all words.</summary>
    public int WordList { get; set; }

    /// <summary>The points that his moves come near to; 0 for none.</summary>
    public int Target { get; set; }

    /// <summary>Of all possible moves, in hundredths by their points, he considers those from here on.</summary>
    public int Lowest { get; set; }

    /// <summary>And those up to here. Who considers all and likes nothing best plays the best move.</summary>
    public int Highest { get; set; } = 100;

    /// <summary>How much he likes to lay many tiles; below 0 he likes few.</summary>
    public float Tiles { get; set; }

    /// <summary>How much he likes many points.</summary>
    public float Points { get; set; }

    /// <summary>How much he likes moves that make several words.</summary>
    public float Words { get; set; }

    /// <summary>In languages without subsets he prefers common words.</summary>
    public bool KnowsFewWords => WordList >= 2;

    /// <summary>Even a beginner is to win against him now and then. Who comes unasked isn't to be hopeless for anybody.</summary>
    public bool IsEasy => Level <= 4 || !IsOffered;

    string IBackendRow.RowId => $"{Id}";

    string? IBackendRow.Problem =>
        !IsPartner(Id) ? $"the partner {Name} needs an id from {FirstId} to {LastId}"
        : Name.Length == 0 || Portrait.Length == 0 ? $"the partner {Id} has no name or no face"
        : null;

    /// <summary>Accounts of people have higher numbers.</summary>
    public static bool IsPartner(long id) => id is >= FirstId and <= LastId;
}
