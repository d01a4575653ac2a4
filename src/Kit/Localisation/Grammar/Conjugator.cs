namespace Brisko.Content.QLocalization;

/// <summary>Joins a word and what replaces the placeholder behind it, contracting the word with an article there.</summary>
/// <param name="useSpace">Whether a space stands between them.</param>
public delegate string Conjugator(string antecedent, string replacement, bool useSpace);
