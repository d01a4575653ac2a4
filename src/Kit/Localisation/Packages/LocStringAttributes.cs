using System.Numerics;

namespace Brisko.Content.QLocalization;

/// <summary>The grammatical labels of a text, packed in one word as packages store them. What is absent is 0.</summary>
public readonly record struct LocStringAttributes(int Word)
{
    internal const int GenderMask = 0x7;
    internal const int ArticleMask = 0x18;
    internal const int CaseMask = 0x1E0;
    internal const int PluralMask = 0xE00;

    /// <summary>Selectors without a meaning of their own: they only have to be the same.</summary>
    internal const int ExtraMask = 0x3FC000;

    private const int NameFlag = 0x1000;
    private const int PossessiveFlag = 0x2000;
    private const int ObjectFlag = 0x400000;
    private const int SilentFlag = 0x800000;

    public Gender? Gender
    {
        get => (Gender?)Get(GenderMask);
        init => Word = With(GenderMask, (int?)value);
    }

    public Article? Article
    {
        get => (Article?)Get(ArticleMask);
        init => Word = With(ArticleMask, (int?)value);
    }

    public Case? Case
    {
        get => (Case?)Get(CaseMask);
        init => Word = With(CaseMask, (int?)value);
    }

    public Plural? Plural
    {
        get => (Plural?)Get(PluralMask);
        init => Word = With(PluralMask, (int?)value);
    }

    public bool IsName
    {
        get => (Word & NameFlag) != 0;
        init => Word = With(NameFlag, value ? 1 : 0);
    }

    public bool IsPossessive
    {
        get => (Word & PossessiveFlag) != 0;
        init => Word = With(PossessiveFlag, value ? 1 : 0);
    }

    /// <summary>Whether the text itself is the form for one thing with an indefinite article.</summary>
    public bool IsObject
    {
        get => (Word & ObjectFlag) != 0;
        init => Word = With(ObjectFlag, value ? 1 : 0);
    }

    /// <summary>Whether the text is left out of the message; it only decides the form of the rest.</summary>
    public bool IsSilent
    {
        get => (Word & SilentFlag) != 0;
        init => Word = With(SilentFlag, value ? 1 : 0);
    }

    /// <summary>These labels, overwritten by those that the other has.</summary>
    public LocStringAttributes Merge(LocStringAttributes other)
    {
        var word = Word;
        foreach (var mask in (ReadOnlySpan<int>)[GenderMask, ArticleMask, CaseMask, PluralMask])
        {
            if ((other.Word & mask) != 0)
                word = (word & ~mask) | (other.Word & mask);
        }
        return new(word | (other.Word & (NameFlag | PossessiveFlag | ObjectFlag | SilentFlag)));
    }

    private int? Get(int mask) => (Word & mask) == 0 ? null : (Word & mask) >> BitOperations.TrailingZeroCount(mask);

    private int With(int mask, int? value) =>
        (Word & ~mask) | (((value ?? 0) << BitOperations.TrailingZeroCount(mask)) & mask);
}
