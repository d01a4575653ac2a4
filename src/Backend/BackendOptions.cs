namespace Lexaloo.Backend;

public sealed record BackendOptions
{
    /// <summary>Where the data file lies. None keeps everything in memory.</summary>
    public string? Folder { get; init; }

    /// <summary>0 for a free one.</summary>
    public int Port { get; init; }

    /// <summary>Of the real-time connection; 0 for a free one.</summary>
    public int LinePort { get; init; }

    /// <summary>By which clients know that it is theirs.</summary>
    public string Secret { get; init; } = "";

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    public BackendContent Content { get; init; } = BackendContent.None;

    /// <summary>Takes the letters that would go out by e-mail.</summary>
    public Action<Letter> Post { get; init; } = _ => { };

    /// <summary>Hears that the code in a letter was right.</summary>
    internal Action LetterUsed { get; init; } = static () => { };

    /// <summary>Hears that an address belongs to its player no more.</summary>
    internal Action<string> AddressLeft { get; init; } = static _ => { };

    /// <summary>Whether purchases count that somebody has made up. Whoever buys could choose success.</summary>
    internal bool TakesSimulatedPurchases { get; init; }

    /// <summary>Whether practice partners win trophies too. Whoever looks only once doesn't see them yet.</summary>
    internal bool PartnersPlay { get; init; } = true;

    /// <summary>Tests add some of their own.</summary>
    internal Func<IEnumerable<IBackendFeature>> MakeFeatures { get; init; } = Features.Make;

    /// <summary>Hears of each process that asks whether the back end is there.</summary>
    internal Action<int> ClientSeen { get; init; } = _ => { };

    /// <summary>What happens by chance happens again with the same one.</summary>
    public int Seed { get; init; }
}
