namespace Brisko.Plenk.Services.Common;

/// <summary>What became of something that a service was asked to do.</summary>
public enum Verdict
{
    /// <summary>Nobody knows: there was no answer, or one that says nothing about it.</summary>
    Open,
    Taken,

    /// <summary>It didn't happen, and the same request would be refused again.</summary>
    Refused,

    /// <summary>The same, and whoever wanted it knows why already.</summary>
    Explained,
}
